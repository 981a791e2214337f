#pragma once

#include "runtime/gestures/Gesture.h"

#include <functional>
#include <vector>

/// The taps on the parts of a view that lies under a pan: a swipe over a part never taps it.
class WaitingTaps {
public:
    ~WaitingTaps() { clear(); }

    void add(const rt::DisplayObject::Ptr& target, std::function<void()> action);
    /// Ends the taps. Those added afterwards wait for the same pan.
    void clear();

    /// Also for taps that are added later.
    void requireGestureToFail(const rt::Gesture::Ptr& pan);
    void removeRequireGestureToFail(const rt::Gesture::Ptr& pan);

private:
    std::vector<rt::Gesture::Ptr> _taps;
    std::weak_ptr<rt::Gesture> _pan;
    rt::Lifetime _life;
};
