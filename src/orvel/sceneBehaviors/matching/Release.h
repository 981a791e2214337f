#pragma once

#include "runtime/display/Touch.h"

namespace orvel::matching {

/// Calls whenever a finger that came down on the view is lifted.
inline void onRelease(const rt::DisplayObject::Ptr& view, const rt::Lifetime& life,
                      std::function<void()> call) {
    view->on(rt::events::TOUCH, life, [view = view.get(), call](rt::TouchEvent& event) {
        if (event.touch(*view, rt::TouchPhase::Ended)) call();
    });
}

}  // namespace orvel::matching
