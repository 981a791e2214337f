#pragma once

#include "runtime/base/Clock.h"

namespace objutil {

/// Calls on a timer of 0 ms, so in its turn among all other timers. What the function holds lives
/// until then.
inline void onNextTurn(std::function<void()> call) {
    static const rt::Lifetime forever;
    rt::clock().after(0, forever, std::move(call));
}

}  // namespace objutil
