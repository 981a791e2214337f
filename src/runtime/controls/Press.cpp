/*
 * Follows one finger from its touch down until it taps or is lost, and lets a control that starts
 * a drag take a finger away from others. Such a claim uses the ordinary way of touches:
 * claimFinger() sends the finger's target a Cancelled copy of the touch. followFinger() then
 * reports Lost for a press held by that finger.
 */
#include "runtime/controls/Press.h"

#include "runtime/display/Screen.h"

namespace rt {

namespace {

bool isNear(const Touch& touch, const DisplayObject& object) {
    constexpr double far = Press::strayDistance;
    return object.getBounds(object.base()).adjusted(-far, -far, far, far).contains(touch.global);
}

}  // namespace

Press::Change Press::follow(const TouchEvent& event, const DisplayObject& object) {
    for (const Touch& touch : event.touchesOn(object)) {
        const Change change = followFinger(touch, object);
        if (change != Change::None) return change;
    }
    return Change::None;
}

Press::Change Press::followFinger(const Touch& touch, const DisplayObject& object) {
    // Another finger is passed over while one is down, but the same one coming down again starts
    // the press anew.
    if (touch.phase == TouchPhase::Began && (!_isDown || touch.id == _finger)) {
        _isDown = true;
        _finger = touch.id;
        return Change::Began;
    }
    if (!_isDown || touch.id != _finger) return Change::None;

    const bool isLost = touch.phase == TouchPhase::Cancelled || !isNear(touch, object);
    const bool isTapped = touch.phase == TouchPhase::Ended && !isLost;
    _isDown = !isLost && !isTapped;
    if (isLost) return Change::Lost;
    return isTapped ? Change::Tapped : Change::None;
}

bool claimFinger(const Touch& touch, const DisplayObject::Ptr& owner) {
    const auto gestures = Screen::current().touchObserver;
    // The gestures are asked before anything is sent, so a refusal leaves the touch as it was.
    if (gestures && !gestures->letGo(touch.id)) return false;
    Touch taken = touch;
    taken.phase = TouchPhase::Cancelled;
    TouchEvent event({taken});
    event.data = owner;
    touch.target->dispatchEvent(event);
    return true;
}

bool isClaimOf(const TouchEvent& event, const DisplayObject& owner) {
    return event.data.as<DisplayObject>().get() == &owner;
}

}  // namespace rt
