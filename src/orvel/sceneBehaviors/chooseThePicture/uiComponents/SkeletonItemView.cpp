/*
 * Sets up one square option with its picture and tick, and plays its animation and sound together.
 * The row that owns it decides when it plays, grows or starts afresh.
 */
#include "orvel/sceneBehaviors/chooseThePicture/uiComponents/SkeletonItemView.h"

#include "plumo/UIHelper.h"

namespace orvel::chooseThePicture {

constexpr double TICK_INSET = 60;

void SkeletonItemView::onInit() {
    OptionBlock::onInit();
    // Taken before the picture and tick are added, so neither can change the touch area or the
    // middle.
    _block = getBounds(this);
    isKey = _component->isKey;
    showsPress = false;
    setPicture(_component->imagePath);
    const auto tick = mSceneHelperPlugin->createSceneCommonComponentItem_correct_img();
    tick->setPosition(_block.width() - TICK_INSET, _block.width() - TICK_INSET);
    setTick(tick);
}

void SkeletonItemView::playSkeletonMovieAndSound() {
    const SoundObject::Ptr sound = soundOf(_component->soundPath);
    oneSound().take(_life, [this, sound] {
        picture()->stop();
        if (sound) sound->stop();
    });
    picture()->play(1);
    if (sound) sound->play();
}

void SkeletonItemView::changePivot() {
    const double middle = plumo::UIHelper::half(_block.width());
    setPivotX(middle);
    setPivotY(middle);
    // Makes up for the moved pivot while the scale is 1. A second call without reset() would shift
    // the view.
    setPosition(x() + middle, y() + middle);
}

void SkeletonItemView::reset() {
    setPivotX(0);
    setPivotY(0);
    setScale(1);
    showNormal();
    setTouchable(true);
}

}  // namespace orvel::chooseThePicture
