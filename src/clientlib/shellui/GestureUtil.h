#pragma once

#include "runtime/gestures/Gesture.h"

namespace shellui {

class GestureUtil {
public:
    /// For Gesture::shouldRecognizeSimultaneously of a gesture that goes on beside no other.
    static bool gesturesShouldRecognizeSimultaneouslyCallback(const rt::Gesture&,
                                                              const rt::Gesture&) {
        return false;
    }
};

}  // namespace shellui
