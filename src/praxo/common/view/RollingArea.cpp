/*
 * Rolls the content to a target frame by frame, at a speed taken from the clock. rollTo() stores
 * target and distance, holds the touch lock and has advanceRoll() called in each frame until the
 * goal is within one step. stopRoll() ends the frames, the lock and the callback together.
 */
#include "praxo/common/view/RollingArea.h"

#include "runtime/base/Clock.h"
#include "runtime/display/EachFrame.h"

namespace praxo {

namespace {

constexpr double ROLL_TIME = 1024;     // ms
constexpr qint64 LONGEST_FRAME = 100;  // ms
constexpr double LEAST_STEP = 7;

}  // namespace

void RollingArea::rollTo(double position, std::function<void()> done) {
    stopRoll();
    stopScrolling();
    _target = position;
    _distance = std::abs(position - verticalPosition());
    _done = std::move(done);
    if (!keepsTimestamp) _timestamp = rt::clock().runTime();
    _lock = rt::TouchLock(rt::shared(this));
    rt::eachFrame(_rollLife.token(), [this](double) {
        if (isDisposed()) return false;
        // The shared pointer keeps the area alive during the step, even if the callback lets go of
        // it.
        rt::deliver([this] { rt::shared(this)->advanceRoll(); });
        return true;
    });
}

void RollingArea::rollToShow(double top, double bottom) {
    if (top < verticalPosition()) return rollTo(top);
    if (bottom > verticalPosition() + height()) rollTo(bottom - height());
}

void RollingArea::stopRoll() {
    _rollLife.restart();
    _lock.release();
    _done = nullptr;
}

void RollingArea::jumpToTop() {
    stopRoll();
    scrollToTop();
}

double RollingArea::nextStep() {
    const qint64 now = rt::clock().runTime();
    const qint64 since = _timestamp.value_or(now);
    // A late frame counts for 100 ms at most, and the timestamp moves on by just that much. After
    // 250 ms the other 150 are left for the next frames.
    const qint64 elapsed = std::min(now - since, LONGEST_FRAME);
    _timestamp = since + elapsed;
    // Over a distance of 300, 16 ms give 4.69, rounded down to 4 and raised to the least step of
    // 7.
    return std::max(LEAST_STEP, std::floor(double(elapsed) * _distance / ROLL_TIME));
}

void RollingArea::advanceRoll() {
    const double goal = std::clamp(_target, 0.0, maxVerticalPosition());
    const double way = goal - verticalPosition();
    double step = nextStep();
    // With a back step of 50 and a clock step of 20, the content goes up by 50 while at least 70
    // remain, then by the clock.
    if (backStep > 0 && -way - step >= backStep) step = backStep;
    if (std::abs(way) > step) return scrollTo(0, verticalPosition() + std::copysign(step, way));

    scrollTo(0, goal);
    // Taken out first because stopRoll() clears it, and called last so that it may start a new
    // roll.
    const auto done = std::move(_done);
    stopRoll();
    if (done) done();
}

}  // namespace praxo
