#pragma once

#include "orvel/motion/Twinkler.h"

namespace orvel {

/// Blinking. A page does it through PageSteps::blink(), which a reset ends.
struct TwinkleUtil {
    /// Hidden at 0.6 s, shown at 1.0, hidden at 1.3, shown at 1.7, and over at 2.6.
    static constexpr Twinkler::Timing USUAL{0.6, 1, 2, 0.3, 0.4};

    static Twinkler::Ptr twinkling(std::function<void(bool isShown)> onTwinklingUpdate,
                                   std::function<void()> onComplete = {},
                                   const Twinkler::Timing& timing = USUAL);
    /// Null is passed over.
    static void stopTwinkling(const Twinkler::Ptr& twinkler);
};

}  // namespace orvel
