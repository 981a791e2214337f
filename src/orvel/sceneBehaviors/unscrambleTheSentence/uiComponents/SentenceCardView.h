#pragma once

#include "orvel/sceneBehaviors/common/PageView.h"
#include "orvel/sceneBehaviors/unscrambleTheSentence/uiComponents/MultipleFrameContainer.h"

namespace orvel::unscrambleTheSentence {

/// A word on a card that is as wide as the word needs.
class SentenceCardView : public PageView {
public:
    using Ptr = std::shared_ptr<SentenceCardView>;

    /// Its slot.
    rt::Sprite* originContainer = nullptr;

    const QString& text() const { return _field->text(); }
    void setText(const QString& html);
    /// The middle of its upper edge, on the stage.
    QPointF centerPoint() const;
    void goHome();

    void showNormal() { show(NORMAL); }
    void showChosen() { show(CHOSEN); }
    void showWrong() { show(WRONG); }
    void showRight() { show(RIGHT); }

    void onCreateComplete() override;

private:
    enum Frame { NORMAL, CHOSEN, WRONG, RIGHT };
    void show(Frame frame);

    std::shared_ptr<MultipleFrameContainer> _frames;
    rt::TextField::Ptr _field;
};

}  // namespace orvel::unscrambleTheSentence
