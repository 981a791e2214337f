#pragma once

#include "runtime/base/Clock.h"

#include <functional>

namespace shellui {

/// Calls that are due later and can be cancelled together.
class TimeoutManager {
public:
    /// The delay is in milliseconds. An empty function is ignored.
    void createTimeout(std::function<void()> closure, qint64 delay) {
        if (closure) rt::clock().after(delay, _life, std::move(closure));
    }
    void clearAll() { _life.restart(); }

private:
    rt::Lifetime _life;
};

}  // namespace shellui
