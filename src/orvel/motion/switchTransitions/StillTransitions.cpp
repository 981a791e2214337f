/*
 * Changes the alpha or the scale of two views while they keep their place. Both kinds note the
 * views' state when the play begins, derive each update from those notes, and write them back at
 * the stop. The popup also moves the pivots to the middle in between, so its notes cover position
 * and pivot too.
 */
#include "orvel/motion/switchTransitions/StillTransitions.h"

#include "plumo/UIHelper.h"
#include "runtime/base/Error.h"

#include <cmath>

namespace orvel {

namespace {

// Position and pivot change together so that the view does not jump; this counts on a pivot of 0
// beforehand. At x 10, 200 wide and scale 2, the pivot becomes 50 and x becomes 110, which leaves
// the left edge at 110 - 50 * 2 = 10.
void centrePivot(rt::DisplayObject& view) {
    const double x = plumo::UIHelper::half(view.width());
    const double y = plumo::UIHelper::half(view.height());
    view.setPivotX(x / view.scaleX());
    view.setPivotY(y / view.scaleY());
    view.setPosition(view.x() + x, view.y() + y);
}

}  // namespace

void FadeSwitchTransition::setProperties(const SwitchTransitionProps& props) {
    const double floor = props.aimAlphaRatio.value_or(_floor);
    if (floor < 0 || floor > 1) throw rt::ArgumentError("input is illegal");
    SwitchTransition::setProperties(props);
    _floor = floor;
}

void FadeSwitchTransition::onTweenPlay() {
    _currentAlpha = currentTarget->alpha();
    _nextAlpha = nextTarget->alpha();
}

void FadeSwitchTransition::onTweenUpdate(double progress) {
    // With a floor of 0.2 and both alphas 1, a progress of 0.25 gives the current view 0.8 and the
    // next one 0.4.
    currentTarget->setAlpha(std::lerp(_floor, 1, _currentAlpha * (1 - progress)));
    nextTarget->setAlpha(std::lerp(_floor, 1, _nextAlpha * progress));
}

void FadeSwitchTransition::onTweenStop() {
    currentTarget->setAlpha(_currentAlpha);
    nextTarget->setAlpha(_nextAlpha);
}

PopupSwitchTransition::Pose PopupSwitchTransition::Pose::of(const rt::DisplayObject& view) {
    return {{view.x(), view.y()}, {view.pivotX(), view.pivotY()}, {view.scaleX(), view.scaleY()}};
}

void PopupSwitchTransition::Pose::applyTo(rt::DisplayObject& view) const {
    view.setPosition(position);
    view.setPivotX(pivot.x());
    view.setPivotY(pivot.y());
    scale(view, 1);
}

void PopupSwitchTransition::Pose::scale(rt::DisplayObject& view, double share) const {
    view.setScaleX(scales.x() * share);
    view.setScaleY(scales.y() * share);
}

void PopupSwitchTransition::setProperties(const SwitchTransitionProps& props) {
    const double floor = props.aimScaleRatio.value_or(_floor);
    if (floor < 0) throw rt::ArgumentError("input is illeagl");
    SwitchTransition::setProperties(props);
    _floor = floor;
}

void PopupSwitchTransition::onTweenPlay() {
    // The poses must be taken before the pivots are centred, or the stop would restore the shifted
    // values.
    _currentPose = Pose::of(*currentTarget);
    _nextPose = Pose::of(*nextTarget);
    centrePivot(*currentTarget);
    centrePivot(*nextTarget);
}

void PopupSwitchTransition::onTweenUpdate(double progress) {
    // The share falls from 1 to the floor at half time and rises again: with a floor of 0.2,
    // progress 0.25 and 0.75 both give 0.6. The view whose half it is not gets scale 0 and so is
    // hidden.
    const double share = std::lerp(_floor, 1, std::abs(2 * progress - 1));
    const bool isFirstHalf = progress <= 0.5;
    _currentPose.scale(*currentTarget, isFirstHalf ? share : 0);
    _nextPose.scale(*nextTarget, isFirstHalf ? 0 : share);
}

void PopupSwitchTransition::onTweenStop() {
    _currentPose.applyTo(*currentTarget);
    _nextPose.applyTo(*nextTarget);
}

}  // namespace orvel
