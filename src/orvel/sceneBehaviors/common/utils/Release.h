#pragma once

#include "clientlib/shellui/Controls.h"
#include "runtime/display/HandCursor.h"

namespace orvel {

/// Calls, with the touch or without, whenever a finger that came down on the part is lifted, unless
/// it has scrolled. The mouse is a hand over the part.
template <class Call>
void onRelease(rt::DisplayObject& part, const rt::Lifetime& life, Call call) {
    rt::useHandCursor(part, life);
    shellui::onTouch(part, rt::TouchPhase::Ended, life, std::move(call));
}

}  // namespace orvel
