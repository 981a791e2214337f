/*
 * Checks each touch against the stage bounds before the gestures see it, and turns a step outside
 * into a lift.
 */
#include "app/AppNativeInputAdapter.h"

#include "runtime/display/Screen.h"

namespace {

/// The edges count.
bool isValidPosition(const rt::Touch& touch) {
    const rt::Stage* stage = touch.target ? touch.target->stage() : nullptr;
    // Without a stage there are no bounds to judge by, so the touch passes.
    if (!stage) return true;
    const QPointF point = touch.global;
    return point.x() >= 0 && point.y() >= 0 && point.x() <= stage->stageWidth() &&
           point.y() <= stage->stageHeight();
}

}  // namespace

void AppNativeInputAdapter::fingerChanged(const rt::Touch& touch) {
    if (isValidPosition(touch)) return GestureArena::fingerChanged(touch);
    if (touch.phase == rt::TouchPhase::Began) return;
    rt::Touch lifted = touch;
    lifted.phase = rt::TouchPhase::Ended;
    // The new point lies outside, so the lift takes the one before it.
    lifted.global = touch.previousGlobal;
    GestureArena::fingerChanged(lifted);
}
