/*
 * Plays a row of twinkles on the frame clock and keeps used timers in a pool. The state is the
 * elapsed time and the number of switches made, from which the next switch is worked out. Stopping
 * or finishing sets _isOver, and advanceTime then does nothing until reset.
 */
#include "orvel/motion/Twinkler.h"

#include "runtime/base/Error.h"

namespace orvel {
namespace {

constexpr double SHORTEST = 0.001;

std::vector<Twinkler::Ptr> sPool;

}  // namespace

Twinkler::Ptr Twinkler::fromPool(const Timing& timing) {
    // One that the frame clock or a page still holds would be stopped or moved in its next use.
    const auto free = std::find_if(sPool.rbegin(), sPool.rend(),
                                   [](const Ptr& pooled) { return pooled.use_count() == 1; });
    if (free == sPool.rend()) {
        const auto twinkler = std::make_shared<Twinkler>();
        twinkler->reset(timing);
        return twinkler;
    }
    // A copy, since erase removes the entry that the iterator points to.
    const Ptr twinkler = *free;
    std::erase(sPool, twinkler);
    twinkler->reset(timing);
    return twinkler;
}

void Twinkler::toPool(const Ptr& twinkler) {
    twinkler->onStart = twinkler->onComplete = {};
    twinkler->onTwinklingUpdate = {};
    sPool.push_back(twinkler);
}

Twinkler& Twinkler::reset(Timing timing) {
    timing.twinklingTimes = std::max(timing.twinklingTimes, 1);
    *this = Twinkler();
    _timing = timing;
    return *this;
}

void Twinkler::setTiming(const Timing& timing) {
    if (timing.twinklingTimes < 1) throw rt::ArgumentError("must bigger than 0");
    _timing = timing;
}

double Twinkler::totalTime() const {
    const auto& [delay, afterDelay, times, duration, interval] = _timing;
    // Kept above zero, or a timer with all times at 0 would count as complete before its first
    // frame.
    return std::max(SHORTEST, delay + duration * times + interval * (times - 1) + afterDelay);
}

// With delay 1, duration 0.3 and interval 0.1 the switches fall at 1, 1.1, 1.4 and 1.5.
double Twinkler::nextSwitch() const {
    const double period = _timing.twinklingDuratioin + _timing.twinklingInterval;
    return _timing.delay + _switches / 2 * period + _switches % 2 * _timing.twinklingInterval;
}

bool Twinkler::isSwitchDue() const {
    // Without afterDelay the last switch falls on the total time, which _time cannot exceed, so
    // completion makes it due.
    return _switches < 2 * _timing.twinklingTimes && (_time > nextSwitch() || isComplete());
}

void Twinkler::advanceTime(double seconds) {
    if (seconds <= 0 || _isOver) return;
    const bool begins = _time == 0;
    _time = std::min(_time + seconds, totalTime());
    if (begins && onStart) onStart();

    while (!_isOver && isSwitchDue()) {
        const bool isDefault = _switches++ % 2 == 1;
        // Called through a copy, as the callback may hand the timer to toPool, which clears the
        // member.
        if (const auto update = onTwinklingUpdate) update(isDefault);
    }
    if (_isOver || !isComplete()) return;
    _isOver = true;
    if (const auto done = onComplete) done();
}

}  // namespace orvel
