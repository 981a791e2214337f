/*
 * Stacks four looks as children, of which show() leaves one visible, while full() switches the
 * silent mark without touching the others. The mark also shields a box from reset(), but empty(),
 * highlight() and wrong() hide it.
 */
#include "orvel/sceneBehaviors/segmentTheWord/uiComponents/AnswerBox.h"

#include "plumo/UIHelper.h"

namespace orvel::segmentTheWord {

constexpr double MARK_Y = 100;

void AnswerBox::onInit() {
    PageView::onInit();
    const auto add = [this](const QString& name) {
        const auto look = mViewAssetsBundlePlugin->createComponentItemByName("ResourceLib", name);
        addChild(look);
        return look;
    };
    mLooks = {add("Slience"), add("WhiteBorder"), add("BlueBorder"), add("RedBorder")};
    mLooks.slience->setY(MARK_Y);
    setTouchable(false);
    empty();
}

// The blue look keeps its width, since MergeBox, which stretches, has an empty highlight().
void AnswerBox::stretchTo(double width) {
    mLooks.white->setWidth(width);
    mLooks.redBorder->setWidth(width);
    mLooks.slience->setX(plumo::UIHelper::half(width - mLooks.slience->width()));
}

bool AnswerBox::covers(QPointF global) const {
    return mLooks.white->getBounds().contains(globalToLocal(global));
}

void AnswerBox::show(const rt::DisplayObject::Ptr& look) {
    for (const auto& child : children())
        child->setVisible(child == look);
}

void AnswerBox::reset() {
    if (!mLooks.slience->visible()) empty();
}

void AnswerBox::removeHighlight() {
    // Only a blue box turns white; a red one stays red.
    if (mLooks.blueBorder->visible()) empty();
}

}  // namespace orvel::segmentTheWord
