#pragma once

#include "runtime/display/HandCursor.h"
#include "runtime/display/Touch.h"

namespace orvel {

/// Calls, with the touch or without, whenever a finger that came down on the part is lifted. The
/// mouse is a hand over the part.
template <class Call>
void onRelease(rt::DisplayObject& part, const rt::Lifetime& life, Call call) {
    rt::useHandCursor(part, life);
    part.on(rt::events::TOUCH, life, [&part, call = std::move(call)](rt::TouchEvent& event) {
        const auto touch = event.touch(part, rt::TouchPhase::Ended);
        if (!touch) return;
        if constexpr (std::is_invocable_v<Call>)
            call();
        else
            call(*touch);
    });
}

}  // namespace orvel
