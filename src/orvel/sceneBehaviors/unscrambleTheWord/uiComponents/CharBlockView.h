#pragma once

#include "orvel/sceneBehaviors/common/PageView.h"
#include "orvel/utils/CommonBlock.h"

namespace orvel::unscrambleTheWord {

class CharBoxView;

/// One letter on a block.
class CharBlockView : public PageView {
public:
    using Ptr = std::shared_ptr<CharBlockView>;

    /// Where it sits, or sat last while it is held; and the first box that it ever had.
    CharBoxView *curBox = nullptr, *originBox = nullptr;

    const QString& alphabet() const { return _text->text(); }
    /// Once, after init().
    void build(QChar letter, int size);

    void setNormal() { _bg->setCurrentFrame(CommonBlock::NORMAL); }
    void setChosen() { _bg->setCurrentFrame(CommonBlock::CHOSEN); }
    void setRight() { _bg->setCurrentFrame(CommonBlock::RIGHT); }
    void setWrong() { _bg->setCurrentFrame(CommonBlock::WRONG); }

private:
    rt::TextField::Ptr _text;
    rt::MovieClip::Ptr _bg;
};

}  // namespace orvel::unscrambleTheWord
