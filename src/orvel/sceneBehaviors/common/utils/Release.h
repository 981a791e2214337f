#pragma once

#include "clientlib/shellui/Controls.h"
#include "runtime/display/HandCursor.h"
#include "runtime/display/LastTap.h"

namespace orvel {

/// Calls, with the touch or without, whenever a finger that came down on the part is lifted, unless
/// it has scrolled; the second half of a double tap does not count. The mouse is a hand over the
/// part. With a condition, both only while it holds.
template <class Call>
void onRelease(rt::DisplayObject& part, const rt::Lifetime& life, Call call,
               const std::function<bool()>& condition = {}) {
    rt::useHandCursor(part, life, condition);
    const auto released = [call = std::move(call), condition](const rt::Touch& touch) {
        if (condition && !condition()) return;
        rt::LastTap::current().changeMeaning();
        if constexpr (std::is_invocable_v<Call>)
            call();
        else
            call(touch);
    };
    shellui::onTouch(part, rt::TouchPhase::Ended, life, released);
}

}  // namespace orvel
