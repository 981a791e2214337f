#pragma once

#include "runtime/base/Value.h"
#include "runtime/display/Juggler.h"

#include <QString>

#include <functional>
#include <memory>
#include <vector>

namespace rt {

/// The share of the way covered after a share of the time, both from 0 to 1.
using Transition = double (*)(double);

/// "linear", "easeIn", "easeOut", "easeInOut", "easeOutIn", and the same four with "Back",
/// "Elastic" and "Bounce" appended; also "easeOutQuart". Null for an unknown name.
Transition transitionByName(const QString& name);

/// Moves numeric properties of an object from their present values to new ones.
///
///     auto tween = std::make_shared<Tween>(panel, 0.3, "easeOut");
///     tween->animate("alpha", 0);
///     tween->onComplete = _life.bind([this] { close(); });
///     Screen::current().juggler().add(tween);
///
/// It ends when its object is disposed, without further calls.
class Tween : public Animatable, public std::enable_shared_from_this<Tween> {
public:
    /// Throws ArgumentError for an unknown transition.
    Tween(std::shared_ptr<SharedObject> target, double seconds,
          const QString& transition = "linear");

    /// Throws ArgumentError when the target has no such property.
    void animate(const QString& property, double end);
    void moveTo(double x, double y);
    void scaleTo(double scale);
    void fadeTo(double alpha);

    /// Sets "transition", "delay", "repeatCount", "repeatDelay", "reverse", "roundToInt",
    /// "onStart", "onUpdate", "onRepeat", "onComplete" or the arguments of one of the four
    /// ("onCompleteArgs") from a value; false for any other name.
    bool set(const QString& setting, const Value& value);
    void setTransition(const QString& transition);

    double delay = 0;        // seconds before the start
    int repeatCount = 1;     // 0: without end
    double repeatDelay = 0;  // seconds
    bool reverse = false;    // every second run goes back
    bool roundToInt = false;
    std::function<void()> onStart, onUpdate, onRepeat, onComplete;

    const std::shared_ptr<SharedObject>& target() const { return _target; }
    double progress() const { return _progress; }

    void advanceTime(double seconds) override;
    bool isFinished() const override { return _isFinished; }
    /// Ends it where it is, without calling onComplete.
    void stop() { _isFinished = true; }

private:
    struct Course {
        NumberProperty property;
        double start;
        double end;
    };
    void step(double time);
    bool isTargetGone() const;

    std::shared_ptr<SharedObject> _target;
    double _seconds;
    Transition _transition;
    std::vector<Course> _courses;
    double _time = 0;  // of the present run; negative during a delay
    double _progress = 0;
    int _run = 0;
    bool _isStarted = false;
    bool _isFinished = false;
    Value::Arguments _startArgs, _updateArgs, _repeatArgs, _completeArgs;
};

/// A call after some time on the frame clock; it stands still with the frames.
class DelayedCall : public Animatable {
public:
    DelayedCall(std::function<void()> call, double seconds, int repeatCount = 1)
        : _call(std::move(call)), _seconds(seconds), _left(repeatCount), _isEndless(!repeatCount) {}
    void advanceTime(double seconds) override;
    bool isFinished() const override { return !_isEndless && _left <= 0; }

private:
    std::function<void()> _call;
    double _seconds;
    double _time = 0;
    int _left;
    bool _isEndless;
};

}  // namespace rt
