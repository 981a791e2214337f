#pragma once

#include "runtime/base/Lifetime.h"

#include <functional>

namespace rt {

/// Calls with the seconds of every frame, for as long as the lifetime lasts and it answers true.
/// Unlike a timer it stands still with the frames.
void eachFrame(Lifetime::Token life, std::function<bool(double seconds)> goesOn);

/// Calls once, after so many seconds of frames.
void afterFrames(Lifetime::Token life, double seconds, std::function<void()> call);

}  // namespace rt
