#pragma once

#include "runtime/gestures/GestureArena.h"

/// Keeps fingers beside the screen away from the gestures: one that leaves the screen is lifted
/// there, and one that comes down beside it does not count.
class AppNativeInputAdapter : public rt::GestureArena {
public:
    void fingerChanged(const rt::Touch& touch) override;
};
