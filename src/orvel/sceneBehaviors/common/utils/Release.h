#pragma once

#include "runtime/display/Touch.h"

namespace orvel {

/// Calls, with the touch or without, whenever a finger that came down on the part is lifted.
template <class Call>
void onRelease(rt::DisplayObject& part, const rt::Lifetime& life, Call call) {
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
