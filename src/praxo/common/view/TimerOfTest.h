#pragma once

#include "clientlib/shellui/SUContainer.h"

#include <limits>

namespace praxo {

/// The clock of a timed test: hh:mm:ss, red when time runs short, with a minus sign in overtime.
class TimerOfTest : public shellui::SUContainer {
public:
    static constexpr int NOT_GIVEN = std::numeric_limits<int>::min();

    void onCreateComplete() override { reset(); }
    void dispose() override;

    /// In seconds. The clock turns red when it shows `warning` or less.
    void setTimeInfo(bool isCountdown = false, int total = NOT_GIVEN, int warning = NOT_GIVEN);
    void start();
    void stop();
    void reset();
    /// The seconds counted so far.
    int totalTime() const { return _elapsed; }

private:
    void tick();
    void show(int seconds);
    void setRed(bool isRed);

    bool _isCountdown = false;
    int _total = NOT_GIVEN;
    int _warning = NOT_GIVEN;
    int _elapsed = 0;
    bool _isRunning = false;
    rt::Lifetime _ticks;
};

}  // namespace praxo
