#pragma once

#include "shell/lists/Panels.h"

#include <utility>

/// The spinner of one screen. A screen that closes before its answer has come calls end(), which
/// leaves another screen's spinner alone.
class Waiting {
public:
    void begin() {
        _isOn = true;
        Panels::showWaiting();
    }
    void end() {
        if (std::exchange(_isOn, false)) Panels::closeWaiting();
    }
    /// Somebody else will close it.
    void handOver() { _isOn = false; }

private:
    bool _isOn = false;
};
