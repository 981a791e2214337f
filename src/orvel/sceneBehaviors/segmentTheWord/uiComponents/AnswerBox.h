#pragma once

#include "orvel/sceneBehaviors/common/PageView.h"
#include "orvel/sceneBehaviors/segmentTheWord/uiComponents/IBox.h"

namespace orvel::segmentTheWord {

/// The looks of one box.
struct TextureVo {
    rt::DisplayObject::Ptr slience, white, blueBorder, redBorder;
};

/// The box for one letter. A mark below it says that the letter is silent.
class AnswerBox : public PageView, public IBox {
public:
    using Ptr = std::shared_ptr<AnswerBox>;

    /// On the stage; also while it is hidden.
    bool covers(QPointF global) const;

    /// Empty, unless it has the mark.
    void reset() override;
    void highlight() override { show(mLooks.blueBorder); }
    void removeHighlight();
    void wrong() override { show(mLooks.redBorder); }
    void full(bool areSilent) override { mLooks.slience->setVisible(areSilent); }
    void empty() override { show(mLooks.white); }

protected:
    void onInit() override;
    void stretchTo(double width);

    TextureVo mLooks;

private:
    void show(const rt::DisplayObject::Ptr& look);
};

}  // namespace orvel::segmentTheWord
