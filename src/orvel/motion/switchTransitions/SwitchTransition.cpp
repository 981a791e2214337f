/*
 * Runs one transition as a tween on the screen's juggler and hands the eased progress to the hooks
 * of the kind. A play goes through onTweenPlay, the updates and onTweenStop; the tween's end
 * passes through stop() too, so the stop callback comes before the complete callback. The
 * callbacks are copied before they are called, since one of them may dispose the transition and
 * clear them.
 */
#include "orvel/motion/switchTransitions/SwitchTransition.h"

#include "runtime/base/Error.h"
#include "runtime/display/Screen.h"

namespace orvel {

namespace {

rt::Transition curveOf(const Ease& ease) {
    const auto* name = std::get_if<QString>(&ease);
    const rt::Transition curve =
        name ? rt::transitionByName(*name) : std::get<rt::Transition>(ease);
    if (!curve) throw rt::ArgumentError("unknown ease: " + (name ? *name : "null"));
    return curve;
}

}  // namespace

// A common distance in the others outranks an axis distance given here: 800 here for the
// horizontal and a distance of 300 there make 300.
SwitchTransitionProps SwitchTransitionProps::with(const SwitchTransitionProps& others) const {
    const auto either = [](const auto& first, const auto& second) {
        return first ? first : second;
    };
    return {either(others.name, name),
            either(others.duration, duration),
            either(others.ease, ease),
            either(others.direction, direction),
            either(others.distance, distance),
            either(either(others.horizontalDistance, others.distance), horizontalDistance),
            either(either(others.verticalDistance, others.distance), verticalDistance),
            either(others.hasShadow, hasShadow),
            either(others.aimAlphaRatio, aimAlphaRatio),
            either(others.aimScaleRatio, aimScaleRatio)};
}

void SwitchTransition::setProperties(const SwitchTransitionProps& props) {
    name = props.name.value_or(name);
    duration = props.duration.value_or(duration);
    ease = props.ease.value_or(ease);
}

void SwitchTransition::play() {
    stop();
    const auto tween = std::make_shared<rt::Tween>(shared_from_this(), duration);
    // The curve is looked up here, before the views are touched, so an unknown ease throws with
    // nothing to undo. The tween is captured as a plain pointer because it owns this function, and
    // a shared one would keep it alive for good.
    tween->onUpdate = [this, curve = curveOf(ease), tween = tween.get()] {
        setTweenProgress(curve(tween->progress()));
    };
    tween->onComplete = [this] {
        stop();
        if (const auto tell = onTweenCompleteCallback) tell();
    };
    _progress = 0;
    // If this hook throws, the transition does not yet count as running, and a later stop() does
    // nothing.
    onTweenPlay();
    _tween = tween;
    _isRunning = true;
    rt::Screen::current().juggler().add(tween);
    if (const auto tell = onTweenPlayCallback) tell();
}

void SwitchTransition::stop() {
    if (!_isRunning) return;
    // The running flag falls first, so a stop() from within the hook or the callback returns at
    // once.
    leaveClock();
    onTweenStop();
    if (const auto tell = onTweenStopCallback) tell();
}

void SwitchTransition::leaveClock() {
    _isRunning = false;
    if (const auto tween = std::exchange(_tween, {}).lock()) tween->stop();
}

void SwitchTransition::setTweenProgress(double progress) {
    if (std::exchange(_progress, progress) != progress) onTweenUpdate(progress);
}

// Unlike stop(), this neither puts the views back nor tells anyone.
void SwitchTransition::dispose() {
    leaveClock();
    currentTarget = nextTarget = nullptr;
    onTweenPlayCallback = onTweenStopCallback = onTweenCompleteCallback = nullptr;
}

}  // namespace orvel
