/*
 * Moves numeric properties along a curve as frame time is fed in. A curve is found by name in a
 * table, and most entries are put together from a few basic shapes by mirrored and joined.
 * advanceTime() keeps the clock, with the delay, the repeats and the end, while step() turns the
 * time within a run into property values. Callbacks run in the middle of this and may stop the
 * tween, so its state is checked again after them. DelayedCall counts frame time in the same way
 * for a plain function.
 */
#include "runtime/display/Tween.h"

#include "runtime/base/Error.h"
#include "runtime/display/DisplayObject.h"

#include <cmath>
#include <numbers>

namespace rt {

namespace {

double linear(double t) {
    return t;
}
double in(double t) {
    return t * t * t;
}
double inQuart(double t) {
    return t * t * t * t;
}
// Runs backwards first: at 0.5 it gives about -0.088, so a property leaves its start in the wrong
// direction before it turns.
double inBack(double t) {
    constexpr double overshoot = 1.70158;
    return t * t * ((overshoot + 1) * t - overshoot);
}
double outElastic(double t) {
    // At 1 the formula gives about 1.0005; returning the ends as they are lets the property land
    // exactly on its end value.
    if (t == 0 || t == 1) return t;
    constexpr double period = 0.3;
    return std::pow(2, -10 * t) * std::sin((t - period / 4) * 2 * std::numbers::pi / period) + 1;
}
// Four parabolas that meet at 1, the floor of the bounce. Each turns back at the time top / part,
// where its value is height: the second one falls to 0.75 at about 0.545.
double outBounce(double t) {
    constexpr double strength = 7.5625;
    constexpr double part = 2.75;
    const auto arc = [&](double top, double height) {
        const double distance = t - top / part;
        return strength * distance * distance + height;
    };
    if (t < 1 / part) return arc(0, 0);
    if (t < 2 / part) return arc(1.5, 0.75);
    if (t < 2.5 / part) return arc(2.25, 0.9375);
    return arc(2.625, 0.984375);
}

/// A curve that starts like `f` ends, and the other way round.
template <Transition f>
double mirrored(double t) {
    // With `in`, 0.2 gives 1 - 0.8 * 0.8 * 0.8 = 0.488.
    return 1 - f(1 - t);
}
/// The first half of the way by one curve, the second by another.
template <Transition first, Transition second>
double joined(double t) {
    // Both halves are squeezed to half the time and half the way, and they meet at 0.5. joined<in,
    // out> gives 0.0625 at 0.25 and 0.9375 at 0.75.
    return t < 0.5 ? first(t * 2) / 2 : second(t * 2 - 1) / 2 + 0.5;
}

struct NamedTransition {
    const char* name;
    Transition function;
};

constexpr Transition out = mirrored<in>;
constexpr Transition outBack = mirrored<inBack>;
constexpr Transition inElastic = mirrored<outElastic>;
constexpr Transition inBounce = mirrored<outBounce>;

const NamedTransition transitions[] = {
    {"linear", linear},
    {"easeIn", in},
    {"easeOut", out},
    {"easeInOut", joined<in, out>},
    {"easeOutIn", joined<out, in>},
    {"easeOutQuart", mirrored<inQuart>},
    {"easeInBack", inBack},
    {"easeOutBack", outBack},
    {"easeInOutBack", joined<inBack, outBack>},
    {"easeOutInBack", joined<outBack, inBack>},
    {"easeInElastic", inElastic},
    {"easeOutElastic", outElastic},
    {"easeInOutElastic", joined<inElastic, outElastic>},
    {"easeOutInElastic", joined<outElastic, inElastic>},
    {"easeInBounce", inBounce},
    {"easeOutBounce", outBounce},
    {"easeInOutBounce", joined<inBounce, outBounce>},
    {"easeOutInBounce", joined<outBounce, inBounce>},
};

}  // namespace

Transition transitionByName(const QString& name) {
    for (const NamedTransition& transition : transitions)
        if (name == transition.name) return transition.function;
    return nullptr;
}

// The least duration keeps step() from dividing by zero; a tween of 0 seconds reaches its end
// value in its first frame of ordinary length.
Tween::Tween(std::shared_ptr<SharedObject> target, double seconds, const QString& transition)
    : _target(std::move(target)), _seconds(std::max(seconds, 0.0001)) {
    if (!_target) throw ArgumentError("a tween needs a target");
    setTransition(transition);
}

void Tween::setTransition(const QString& transition) {
    _transition = transitionByName(transition);
    if (!_transition) throw ArgumentError("unknown transition: " + transition);
}

void Tween::animate(const QString& property, double end) {
    NumberProperty found = _target->numberProperty(property);
    if (!found) throw ArgumentError("the target has no property " + property);
    // The 0 only holds the place: the start value is read when the tween starts, so properties
    // have to be added before that.
    _courses.push_back({std::move(found), 0, end});
}

void Tween::moveTo(double x, double y) {
    animate("x", x);
    animate("y", y);
}

void Tween::scaleTo(double scale) {
    animate("scaleX", scale);
    animate("scaleY", scale);
}

void Tween::fadeTo(double alpha) {
    animate("alpha", alpha);
}

bool Tween::set(const QString& setting, const Value& value) {
    struct Callback {
        const char* name;
        std::function<void()> Tween::*function;
        Value::Arguments Tween::*arguments;
    };
    // Pairs each callback with its argument list, so that "onStart" sets the function and
    // "onStartArgs" what it is called with, in either order.
    static const Callback callbacks[] = {
        {"onStart", &Tween::onStart, &Tween::_startArgs},
        {"onUpdate", &Tween::onUpdate, &Tween::_updateArgs},
        {"onRepeat", &Tween::onRepeat, &Tween::_repeatArgs},
        {"onComplete", &Tween::onComplete, &Tween::_completeArgs},
    };
    for (const Callback& callback : callbacks) {
        if (setting == callback.name) {
            // The arguments may be set after the function.
            this->*callback.function = [this, value, arguments = callback.arguments] {
                value.call(this->*arguments);
            };
            return true;
        }
        if (setting == QString(callback.name) + "Args") {
            this->*callback.arguments = value.items();
            return true;
        }
    }
    if (setting == "transition")
        setTransition(value.toText());
    else if (setting == "delay")
        delay = value.toNumber();
    else if (setting == "repeatCount")
        repeatCount = value.toInt();
    else if (setting == "repeatDelay")
        repeatDelay = value.toNumber();
    else if (setting == "reverse")
        reverse = value.toFlag();
    else if (setting == "roundToInt")
        roundToInt = value.toFlag();
    else
        return false;
    return true;
}

// A target that is no display object never counts as gone.
bool Tween::isTargetGone() const {
    const auto* object = dynamic_cast<const DisplayObject*>(_target.get());
    return object && object->isDisposed();
}

void Tween::advanceTime(double seconds) {
    if (_isFinished) return;
    // A callback may drop the last outside pointer to this tween; this one keeps it alive until
    // the function returns.
    const auto self = weak_from_this().lock();
    if (isTargetGone()) {
        _isFinished = true;
        return;
    }
    // Taken up in the first frame, not in the constructor, because the delay is set after
    // construction.
    if (!_isStarted && _time == 0) _time = -delay;
    _time += seconds;
    // Sums of frame times miss the whole by a trace.
    constexpr double trace = 1e-9;
    if (std::abs(_time) < trace) _time = 0;
    // Ten frames of 0.1 add up to slightly less than 1; without this a tween of one second would
    // need an eleventh.
    if (std::abs(_time - _seconds) < trace) _time = _seconds;
    // One frame can end a run and begin the next. With runs of 1 second and the time at 0.9, a
    // frame of 0.3 completes the run and leaves the next at 0.2.
    while (!_isFinished && _time >= 0) {
        if (!_isStarted) {
            _isStarted = true;
            // Read only after the delay, so the tween sets out from wherever the property is by
            // then.
            for (Course& course : _courses)
                course.start = course.property.get();
            if (onStart) onStart();
        }
        const double rest = _time - _seconds;
        step(std::min(_time, _seconds));
        if (rest < 0 || _isFinished) return;

        ++_run;
        if (repeatCount != 0 && _run >= repeatCount) {
            _isFinished = true;
            // Calls a copy, since the callback may assign onComplete anew while it runs.
            if (const auto complete = onComplete) complete();
            return;
        }
        if (onRepeat) onRepeat();
        _time = rest - repeatDelay;
        // After a frame of 5 seconds a tween of 1 second begins its next run afresh instead of
        // racing through the missed ones.
        if (rest >= _seconds) _time = -repeatDelay;  // a long pause is not made up for
        if (_time <= 0) return;
    }
}

void Tween::step(double time) {
    // Runs count from 0, so the second, fourth and so on go back. The curve gets the reversed
    // progress and the values are retraced exactly, not eased anew.
    const bool goesBack = reverse && _run % 2 == 1;
    _progress = goesBack ? 1 - time / _seconds : time / _seconds;
    const double share = _transition(_progress);
    for (const Course& course : _courses) {
        // The share leaves the range 0 to 1 on the "Back" and "Elastic" curves, and the value then
        // passes its start or end.
        const double value = course.start + (course.end - course.start) * share;
        course.property.set(roundToInt ? std::round(value) : value);
    }
    if (onUpdate) onUpdate();
}

void DelayedCall::advanceTime(double seconds) {
    _time += seconds;
    while (_time >= _seconds && !isFinished()) {
        // Keeps the remainder, so calls don't drift: every 0.5 seconds, a frame of 1.2 makes two
        // calls, if as many are left, and carries 0.2 over.
        _time -= _seconds;
        --_left;
        const auto call = _call;
        call();
        // Without an interval the time never drops below it, and an endless call would never leave
        // the loop. So it is called once a frame.
        if (_seconds <= 0) break;
    }
}

}  // namespace rt
