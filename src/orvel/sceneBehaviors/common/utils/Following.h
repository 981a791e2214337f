#pragma once

#include "runtime/display/Screen.h"
#include "runtime/display/Touch.h"

namespace orvel {

/// For a pen in the pupil's hand: calls with the first finger at every touch anywhere on the stage.
/// The view is on the stage now; while it is away nothing is called.
inline void followTouches(rt::DisplayObject& view, const rt::Lifetime& life,
                          std::function<void(const rt::Touch&)> call) {
    if (!view.stage()) return;
    view.stage()->on(rt::events::TOUCH, life,
                     [&view, call = std::move(call)](rt::TouchEvent& event) {
                         if (view.stage() && !event.touches.empty()) call(event.touches.front());
                     });
}

}  // namespace orvel
