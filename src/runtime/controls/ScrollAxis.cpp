/*
 * Moves a position along one direction in modes that follow on one another. grab(), drag() and
 * release() serve the finger; release() then picks a throw, a spring or a glide, and advance()
 * carries that on by the milliseconds given until moveTo() brings it to rest. The modes share
 * _position and _velocity, so a throw that crosses an elastic end hands its speed to the spring.
 * At rest the position lies between 0 and _maximum, while a held or springing view may be beyond.
 */
#include "runtime/controls/ScrollAxis.h"

#include "runtime/display/Tween.h"

#include <algorithm>
#include <cmath>

namespace rt {

namespace {

// Of its speed a thrown view keeps this share after each millisecond.
constexpr double friction = 0.998;
// The spring never swings over; in its time what is left of the way falls by this power of e.
constexpr double springDecay = 4.2;
constexpr double slowestThrow = 0.02;
constexpr double slowestFlick = 0.25;
// The finger's speed is taken over its last moments; one that rested before it let go throws
// nothing.
constexpr qint64 trailTime = 100;
constexpr qint64 restTime = 50;

}  // namespace

double ScrollAxis::limited(double position) const {
    return std::clamp(position, 0.0, _maximum);
}

// Turns where the finger would have the view into where it is shown. With a view of 400 and an
// elasticity of 0.55, 100 beyond an end show as about 48.
double ScrollAxis::stretched(double position) const {
    const double excess = position - limited(position);
    if (!stretches()) return limited(position);
    // Gives way less and less, and never by more than the view's own length.
    const double give =
        _viewLength * (1 - 1 / (std::abs(excess) * feel.elasticity / _viewLength + 1));
    return limited(position) + std::copysign(give, excess);
}

// The inverse of stretched(): the 48 shown beyond an end become 100 again. The cap of 0.99 keeps
// the divisor from reaching 0.
double ScrollAxis::unstretched(double position) const {
    const double excess = position - limited(position);
    if (!stretches()) return limited(position);
    const double share = std::min(std::abs(excess) / _viewLength, 0.99);
    const double pull = _viewLength / feel.elasticity * (1 / (1 - share) - 1);
    return limited(position) + std::copysign(pull, excess);
}

void ScrollAxis::setRange(double maximum, double viewLength) {
    _maximum = std::max(0.0, maximum);
    _viewLength = viewLength;
    // A held or thrown view isn't touched here; drag() and advanceThrow() apply the new range with
    // their next step.
    if (_mode == Mode::Resting) _position = limited(_position);
    if (_mode == Mode::Gliding || _mode == Mode::Springing) _target = limited(_target);
}

double ScrollAxis::speed() const {
    return _mode == Mode::Thrown || _mode == Mode::Springing || _mode == Mode::Gliding
               ? std::abs(_velocity)
               : 0;
}

void ScrollAxis::grab(const Touch& touch, const Touch& start) {
    _mode = Mode::Held;
    _velocity = 0;
    // Chosen so that the position is the grip less the finger: at position 50 with the finger at
    // 300 it is 350, and moving to 280 gives 70. Undoing the stretch first keeps a view caught
    // beyond its end from jumping.
    _grip = touch.finger + unstretched(_position);
    _pageAtGrip = pageStep() > 0 ? std::round(_position / pageStep()) : 0;
    // The first sample is the position the view would have had at the touch down, had it followed
    // since. A finger that went from 300 to 290 thus counts as 10 units forward.
    _trail = {{start.time, _position + touch.finger - start.finger}, {touch.time, _position}};
}

void ScrollAxis::drag(const Touch& touch) {
    if (_mode != Mode::Held) return;
    _position = stretched(_grip - touch.finger);
    std::erase_if(_trail,
                  [&](const Sample& sample) { return touch.time - sample.time > trailTime; });
    _trail.push_back({touch.time, _position});
}

double ScrollAxis::releaseVelocity(qint64 time) const {
    if (_trail.empty() || time - _trail.back().time > restTime) return 0;
    const qint64 duration = _trail.back().time - _trail.front().time;
    return duration > 0 ? (_trail.back().position - _trail.front().position) / double(duration) : 0;
}

void ScrollAxis::release(qint64 time) {
    if (_mode != Mode::Held) return;
    _velocity = releaseVelocity(time);
    _mode = Mode::Thrown;
    // Being beyond an end goes before pages and throws, as the view must come back first.
    if (_position != limited(_position)) {
        springBack();
    } else if (snapsToPages && pageStep() > 0) {
        const bool isFlick = std::abs(_velocity) > slowestFlick;
        // A flick counts from the page at the grip. With pages of 400, a forward flick from page 1
        // aims at 800, while a slow release at 450 rounds to page 1 and returns to 400.
        const double page = isFlick ? _pageAtGrip + std::copysign(1, _velocity)
                                    : std::round(_position / pageStep());
        springTo(limited(page * pageStep()), feel.pageTime);
        // A page arrives without showing the one behind it.
        const double most = _springRate * std::abs(_target - _position);
        // At this speed `push` in advanceSpring() is 0; any faster towards the target, and the
        // distance would change its sign.
        _velocity = std::clamp(_velocity, -most, most);
    } else if (feel.throwEase) {
        glideOn();
    }
}

void ScrollAxis::moveTo(double position) {
    _mode = Mode::Resting;
    _velocity = 0;
    _position = limited(position);
}

void ScrollAxis::glideTo(double position, double duration) {
    // advanceGlide() divides by the duration, so none at all means a jump.
    if (duration <= 0) return moveTo(position);
    _mode = Mode::Gliding;
    _start = _position;
    _target = limited(position);
    _elapsed = 0;
    _duration = duration;
    _ease = transitionByName("easeOut");
}

/// As far and as long as friction would let it. What reaches an end is left to friction, which
/// knows how to stretch there.
void ScrollAxis::glideOn() {
    const double speed = std::abs(_velocity);
    if (speed <= slowestThrow) return;
    // The way and the time in which friction slows the view to slowestThrow: from 1 unit a
    // millisecond, about 490 units in about 1950 ms.
    const double way = (speed - slowestThrow) / -std::log(friction);
    const double target = _position + std::copysign(way, _velocity);
    if (target != limited(target)) return;
    glideTo(target, std::log(slowestThrow / speed) / std::log(friction));
    // Must follow glideTo(), which has set an ease of its own.
    _ease = feel.throwEase;
}

void ScrollAxis::stop() {
    _mode = Mode::Resting;
    _velocity = 0;
    if (_position != limited(_position)) springBack();
}

void ScrollAxis::springTo(double target, double time) {
    // 300 ms give a rate of 0.014, and the lower limit of 1 ms keeps the division from 0.
    _springRate = springDecay / std::max(time, 1.0);
    _mode = Mode::Springing;
    _target = target;
}

void ScrollAxis::advance(double time) {
    if (_mode == Mode::Thrown)
        advanceThrow(time);
    else if (_mode == Mode::Springing)
        advanceSpring(time);
    else if (_mode == Mode::Gliding)
        advanceGlide(time);
}

void ScrollAxis::advanceThrow(double time) {
    const double kept = std::pow(friction, time);
    // The way is summed up over the fading speed, not taken as speed times time, so frames of
    // uneven length lead to the same place.
    _position += _velocity * (1 - kept) / -std::log(friction);
    _velocity *= kept;
    const bool isPastEnd = _position != limited(_position);
    if (isPastEnd && isElastic)
        springBack();
    else if (isPastEnd || std::abs(_velocity) < slowestThrow)
        moveTo(_position);
}

void ScrollAxis::advanceSpring(double time) {
    const double distance = _position - _target;
    // Solves a critically damped spring exactly for the step, so a long frame can't make it
    // unstable.
    const double push = _velocity + _springRate * distance;
    const double left = std::exp(-_springRate * time);
    _position = _target + (distance + push * time) * left;
    _velocity = (push - _springRate * (distance + push * time)) * left;
    // Both must be small: a view that passes its target at speed isn't there yet.
    if (std::abs(_position - _target) < 0.5 && std::abs(_velocity) < slowestThrow) moveTo(_target);
}

void ScrollAxis::advanceGlide(double time) {
    const double before = _position;
    _elapsed += time;
    // Capped at exactly 1, which the comparison below relies on to end the glide.
    const double share = std::min(_elapsed / _duration, 1.0);
    _position = _start + (_target - _start) * _ease(share);
    _velocity = time > 0 ? (_position - before) / time : 0;
    if (share == 1) moveTo(_target);
}

}  // namespace rt
