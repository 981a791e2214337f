/*
 * Turns the touch events of watched objects into grab, drag, tap, drop and cancel calls for one
 * held finger. onTouch() picks the touch that changed, grab() fills _hold, follow() moves the
 * object and reports, and end() empties _hold before its handler runs. Since a handler may call
 * letGo(), held() is asked again once one has returned.
 */
#include "runtime/gestures/FingerFollower.h"

#include "runtime/display/HandCursor.h"
#include "runtime/display/Sprite.h"
#include "runtime/gestures/Gesture.h"

#include <QLineF>

namespace rt {

void FingerFollower::watch(const DisplayObject::Ptr& object) {
    object->addEventListener(events::TOUCH, _listener);
    object->addEventListener(events::CHOOSE_CURSOR, _hand);
}

void FingerFollower::unwatch(DisplayObject& object) {
    object.removeEventListener(events::TOUCH, _listener);
    object.removeEventListener(events::CHOOSE_CURSOR, _hand);
    if (held().get() == &object) letGo();
}

// Null also when _hold is set but its object has been destroyed or disposed, so such an object
// does not block the next grab.
DisplayObject::Ptr FingerFollower::held() const {
    const DisplayObject::Ptr object = _hold ? _hold->object.lock() : nullptr;
    return object && !object->isDisposed() ? object : nullptr;
}

void FingerFollower::onTouch(const TouchEvent& event) {
    const auto object = shared(static_cast<DisplayObject*>(event.currentTarget()));
    const auto changed = std::find_if(event.touches.begin(), event.touches.end(), [](auto& touch) {
        return touch.phase != TouchPhase::Stationary;
    });
    if (changed == event.touches.end()) return;
    const Touch& touch = *changed;

    if (touch.phase == TouchPhase::Began) {
        // Another finger cannot take over while the held one is still among the touches of the
        // event.
        const bool isTaken =
            held() && std::any_of(event.touches.begin(), event.touches.end(),
                                  [&](auto& one) { return one.id == _hold->finger; });
        if (!isTaken) grab(object, touch);
        return;
    }
    if (held() != object || touch.id != _hold->finger) return;
    if (touch.phase == TouchPhase::Cancelled) return end(touch, onCancel);

    // A handler called by follow() may destroy the follower. The token is a local, so it can be
    // asked before a member is read again.
    const Lifetime::Token life = _life.token();
    follow(touch);
    if (touch.phase != TouchPhase::Ended || life.expired() || !held()) return;
    end(touch, _hold->isDrag || !onTap ? onDrop : onTap);
}

void FingerFollower::grab(const DisplayObject::Ptr& object, const Touch& touch) {
    if (mayGrab && !mayGrab({object, touch.global, touch.global})) return;
    _hold = Hold{touch.id, object, touch.global};
    // With the finger at 110 and the object at 100 the offset is -10; follow() adds it to the
    // finger's place, so the object does not jump.
    if (const Sprite* parent = object->parent())
        _hold->offset = parent->localToGlobal({object->x(), object->y()}) - touch.global;
    tell(onGrab, touch);
}

void FingerFollower::follow(const Touch& touch) {
    const DisplayObject::Ptr object = held();
    if (!_hold->isDrag) {
        const double strayed = QLineF(_hold->start, touch.global).length();
        // fingerSlop() counts device pixels, the distance stage units: 40 pixels at a pixel scale
        // of 2 allow 20 units.
        if (strayed <= slop.value_or(fingerSlop() / object->pixelScale())) return;
        _hold->isDrag = true;
        tell(onDragStart, touch);
        if (!held()) return;
    }
    if (carries && object->parent()) {
        const QPointF place = object->parent()->globalToLocal(touch.global + _hold->offset);
        object->setPosition(place);
    }
    tell(onMove, touch);
}

void FingerFollower::end(const Touch& touch, const Handler& handler) {
    // Filled before letGo(), after which held() is null.
    const Grip grip{held(), _hold->start, touch.global, _hold->isDrag};
    letGo();
    // Calls a copy, which stays valid if the handler replaces itself or destroys the follower.
    if (handler) Handler{handler}(grip);
}

void FingerFollower::tell(const Handler& handler, const Touch& touch) const {
    if (handler) handler({held(), _hold->start, touch.global, _hold->isDrag});
}

}  // namespace rt
