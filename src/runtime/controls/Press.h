#pragma once

#include "runtime/display/Touch.h"

namespace rt {

/// A finger on something that can be tapped. Small fingers slide: one may stray a little off the
/// object before the press is lost.
class Press {
public:
    static constexpr double strayDistance = 50;
    enum class Change { None, Began, Lost, Tapped };

    bool isDown() const { return _isDown; }
    /// What the event did to the press.
    Change follow(const TouchEvent& event, const DisplayObject& object);
    /// The finger counts no more until it comes down again.
    void drop() { _isDown = false; }

private:
    Change followFinger(const Touch& touch, const DisplayObject& object);

    bool _isDown = false;
    int _finger = 0;
};

/// Takes a finger from all else that follows it, since a drag began: the button under it and the
/// scrollers around it see its touch cancelled, and gestures fail. One that has begun keeps the
/// finger: the answer is false.
bool claimFinger(const Touch& touch, const DisplayObject::Ptr& owner);
/// The owner hears of its own claim too, and should pass it over.
bool isClaimOf(const TouchEvent& event, const DisplayObject& owner);

}  // namespace rt
