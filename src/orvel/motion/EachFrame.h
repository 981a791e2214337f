#pragma once

#include "runtime/base/Lifetime.h"

#include <functional>

namespace orvel {

/// Calls with the seconds of every frame, for as long as the lifetime lasts and it answers true.
/// Unlike a timer it stands still with the frames.
void eachFrame(rt::Lifetime::Token life, std::function<bool(double seconds)> goesOn);

/// Calls once, after so many seconds of frames.
void afterFrames(rt::Lifetime::Token life, double seconds, std::function<void()> call);

}  // namespace orvel
