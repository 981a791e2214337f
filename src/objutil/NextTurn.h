#pragma once

#include "runtime/base/Clock.h"

namespace objutil {

/// A timer that no lifetime ends. What the function holds lives until it is called.
inline void surelyAfter(qint64 ms, std::function<void()> call) {
    static const rt::Lifetime forever;
    rt::clock().after(ms, forever, std::move(call));
}

/// Calls on a timer of 0 ms, so in its turn among all other timers.
inline void onNextTurn(std::function<void()> call) {
    surelyAfter(0, std::move(call));
}

}  // namespace objutil
