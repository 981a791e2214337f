/*
 * Fits a card's two grounds to its size and turns a lifted finger into CARD_CLICKED. The card does
 * not choose itself: its owner hears the event and calls setChosen(), which uncovers the blue
 * ground by making the white one transparent.
 */
#include "orvel/sceneBehaviors/letUsLearn/uiComponents/CardView.h"

#include "orvel/sceneBehaviors/common/utils/Release.h"

namespace orvel::letUsLearn {
namespace {

constexpr double SHADOW = 7;

}  // namespace

void CardView::onCreateComplete() {
    rt::DisplayObject& white = *getItem("whiteBg");
    for (rt::DisplayObject* ground : {&white, getItem("blueBg").get()}) {
        ground->setWidth(_size.width() + SHADOW);
        ground->setHeight(_size.height() + SHADOW);
    }
    setPivotX(_size.width() / 2);
    setChosen(false);
    onRelease(white, _life, [this, &white](const rt::Touch& touch) {
        // Counts only if the finger is still over the card when it is lifted; both the bounds and
        // the touch are in the card's own coordinates.
        if (white.getBounds(this).contains(touch.location(*this))) dispatchEventWith(CARD_CLICKED);
    });
}

void CardView::setChosen(bool isChosen) {
    getItem("blueBg")->setVisible(isChosen);
    // It still takes the touches.
    getItem("whiteBg")->setAlpha(isChosen ? 0 : 1);
}

}  // namespace orvel::letUsLearn
