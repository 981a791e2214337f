/*
 * Lays a speaker and a still picture of a horn over each other and shows one of them at a time.
 * Right links get the still one; hideBg() and reset() bring the speaker back.
 */
#include "orvel/sceneBehaviors/pointMatching/uiComponents/HornItemView.h"

#include "plumo/UIHelper.h"

namespace orvel::pointMatching {

using plumo::UIHelper;

void HornItemView::onInit() {
    BaseItemView::onInit();
    const SoundView::Ptr view = makeSoundView();
    // Brings the speaker to a width of 60: one that is 120 wide is scaled by 0.5.
    view->setScale(SOUND_WIDTH / view->width());
    view->setTouchable(false);  // the page decides what a tap does
    _speaker.attach(view, {soundOf(data().soundPath)}, &oneSound());
    mStaticHorn = mViewAssetsBundlePlugin->createComponentItemByName("ItemView", "horn");
    addChild(view);
    addChild(mStaticHorn);
    showStill(false);

    // An unseen square serves as the face, so that the item's touch area does not depend on which
    // of the two pictures shows.
    const auto area = std::make_shared<rt::Quad>(SOUND_WIDTH, SOUND_WIDTH);
    area->setAlpha(0);
    setItem(area, pointPlace(UIHelper::half(SOUND_WIDTH - mPointImage->width())));
}

void HornItemView::showStill(bool isStill) {
    mStaticHorn->setVisible(isStill);
    if (_speaker.view()) _speaker.view()->setVisible(!isStill);
}

void HornItemView::showRight() {
    BaseItemView::showRight();
    showStill(true);
}

void HornItemView::hideBg() {
    BaseItemView::hideBg();
    showStill(false);
}

void HornItemView::reset() {
    BaseItemView::reset();
    showStill(false);
}

}  // namespace orvel::pointMatching
