/*
 * Counts seconds up and shows them, or what is left of a total, on six digit clips. start() sets
 * off a tick each second, stop() keeps the count so that start() can resume it, and reset() clears
 * it.
 */
#include "praxo/common/view/TimerOfTest.h"

#include "runtime/base/Clock.h"
#include "runtime/display/Filter.h"
#include "runtime/display/MovieClip.h"

namespace praxo {

namespace {

constexpr int LONGEST = 100 * 3600 - 1;  // what six digits can show
const char* const DIGITS[] = {"num1", "num2", "num3", "num4", "num5", "num6"};
const char* const SIGNS[] = {"numPoint1", "numPoint2", "minusSign"};
// Ten times the red, no green or blue, and alpha as it was.
constexpr rt::ColorMatrix RED = {10, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 1, 0};

}  // namespace

void TimerOfTest::dispose() {
    _ticks.end();
    SUContainer::dispose();
}

void TimerOfTest::setTimeInfo(bool isCountdown, int total, int warning) {
    _isCountdown = isCountdown;
    _total = total;
    _warning = warning;
    if (isCountdown && total > 0) show(total);
}

void TimerOfTest::start() {
    // A second start while running would add a second tick each second.
    if (std::exchange(_isRunning, true)) return;
    rt::clock().every(1000, _ticks, [this] { tick(); });
    if (_isCountdown && _total <= _warning) setRed(true);
}

void TimerOfTest::stop() {
    _isRunning = false;
    _ticks.restart();
}

void TimerOfTest::reset() {
    stop();
    _elapsed = 0;
    // Shows zero even for a countdown, so setTimeInfo() has to come after a reset for the total to
    // appear.
    show(0);
    setRed(false);
    getItem("minusSign")->setVisible(false);
}

void TimerOfTest::tick() {
    ++_elapsed;
    // A total that was not given is negative, and the clock then counts up.
    const bool countsDown = _isCountdown && _total >= 0;
    // With a total of 60, second 59 shows 1, second 60 shows 0 and second 61 shows 1 again, now
    // with the minus sign.
    const int shown = countsDown ? std::abs(_total - _elapsed) : _elapsed;
    if (countsDown && _elapsed > _total) getItem("minusSign")->setVisible(true);
    show(shown);
    // A warning that was not given is the smallest int, which no shown time reaches. Once red, the
    // clock stays red until reset(), also in long overtime.
    if (shown <= _warning) setRed(true);
}

void TimerOfTest::show(int seconds) {
    seconds = std::min(seconds, LONGEST);
    // 3725 seconds give 1, 2 and 5, shown as 01:02:05. Even digits take the tens of a pair, odd
    // ones the units.
    const int pairs[] = {seconds / 3600, seconds / 60 % 60, seconds % 60};
    for (size_t i = 0; i < std::size(DIGITS); ++i) {
        const int pair = pairs[i / 2];
        getItem<rt::MovieClip>(DIGITS[i])->setCurrentFrame(i % 2 == 0 ? pair / 10 : pair % 10);
    }
}

void TimerOfTest::setRed(bool isRed) {
    static const auto red = std::make_shared<rt::ColorMatrixFilter>(RED);
    for (const char* name : DIGITS)
        getItem(name)->setFilter(isRed ? red : nullptr);
    for (const char* name : SIGNS)
        getItem(name)->setFilter(isRed ? red : nullptr);
}

}  // namespace praxo
