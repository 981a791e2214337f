/*
 * Plays a transition between two display objects and reports its start, stop and completion, first
 * to a virtual hook and then to a callback. The current properties live in _props: the same name
 * adjusts the transition in place, another name replaces it. Temporary properties wait for the
 * next play(), which applies them, and completed() puts the saved ones back.
 */
#include "orvel/plugins/transition/SwitchTransitionPlugin.h"

#include "orvel/motion/switchTransitions/SlideTransitions.h"
#include "orvel/motion/switchTransitions/StillTransitions.h"
#include "runtime/base/Error.h"

namespace orvel {

using Transitions = SwitchTransitionPlugin;

void Transitions::registerDefaultTransitions() {
    registerTransition(SwitchTransionType::NONE, TransitionClass::of<NoneSwitchTransition>());
    registerTransition(SwitchTransionType::FADE, TransitionClass::of<FadeSwitchTransition>());
    registerTransition(SwitchTransionType::SLIDE, TransitionClass::of<SlideSwitchTransition>());
    registerTransition(SwitchTransionType::COVER, TransitionClass::of<CoverSwitchTransition>());
    registerTransition(SwitchTransionType::REVEAL, TransitionClass::of<RevealSwitchTransition>());
    registerTransition(SwitchTransionType::POPUP, TransitionClass::of<PopupSwitchTransition>());
}

Transitions::TransitionClass Transitions::getTransitionCls(const QString& name) {
    // The function is emptied before it is called, so the defaults are registered once even if the
    // call leads to another look-up.
    if (const auto registerDefaults = std::exchange(registerDefaultTransitionsFunc, nullptr))
        registerDefaults();
    // An unknown name gives an empty class here; replaceTransition() turns the missing instance
    // into an error.
    return _kinds.contains(name) ? _kinds.at(name) : TransitionClass();
}

void Transitions::updateCurrentSwitchTransitionProperties(const SwitchTransitionProps& props) {
    // While "x" is current, properties that name "x" or have no name change only its values.
    if (props.name && *props.name != switchTransitionName()) return replaceTransition(props);
    if (!_transition) return;
    // The transition is updated first: if setProperties() throws, _props keeps its old state.
    _transition->setProperties(_props.with(props));
    _props = _props.with(props);
}

void Transitions::replaceTransition(const SwitchTransitionProps& props) {
    // The new instance is made and checked before anything is changed, so an unknown name leaves
    // the former transition in use.
    const SwitchTransition::Ptr next = getTransitionInstance(*props.name);
    if (!next) throw rt::Error("There is no SwitchTransition by Name: " + *props.name);
    next->setProperties(props);
    next->onTweenPlayCallback = _life.bind([this] { played(); });
    next->onTweenStopCallback = _life.bind([this] { stopped(); });
    next->onTweenCompleteCallback = _life.bind([this] { completed(); });
    _props = props;
    // The new transition is in place before the former is stopped, so whatever that stop calls
    // already finds the new one.
    if (const SwitchTransition::Ptr former = std::exchange(_transition, next)) {
        former->stop();
        former->dispose();
    }
}

void Transitions::useTempSwitchTransition(const SwitchTransitionProps& props,
                                          bool overrideCurProps) {
    if (props.name.value_or("").isEmpty()) throw rt::Error("Here we need a name in properties!");
    // Only the first request saves. With A current, asking for B and then C before a play leaves A
    // in _saved and C in _temporary; saving again during the play of B would store B as the state
    // to return to.
    if (!_saved) _saved = _props;
    _temporary = overrideCurProps ? _props.with(props) : props;
}

void Transitions::play(const rt::DisplayObject::Ptr& currentTarget,
                       const rt::DisplayObject::Ptr& nextTarget, int currentTargetIndex,
                       int nextTargetIndex) {
    // Taking the request out makes it count for one play, and lets completed() tell whether
    // another has come since.
    if (const auto temporary = std::exchange(_temporary, {}))
        updateCurrentSwitchTransitionProperties(*temporary);
    if (!_transition) {
        played();
        return completed();
    }
    // The earlier run is stopped while it still has its own targets; the new ones are set after
    // that.
    _transition->stop();
    _transition->currentTarget = currentTarget;
    _transition->nextTarget = nextTarget;
    _transition->currentTargetIndex = currentTargetIndex;
    _transition->nextTargetIndex = nextTargetIndex;
    _transition->play();
}

void Transitions::stop() {
    // Without a transition the stop is still reported to the hook and the callback.
    _transition ? _transition->stop() : stopped();
}

void Transitions::played() {
    onSwitchTransitionTweenPlay();
    // The callback is copied first, so it may replace or clear the member while it runs.
    if (const auto callback = onSwitchTransitionTweenPlayCallback) callback();
}

void Transitions::stopped() {
    onSwitchTransitionTweenStop();
    if (const auto callback = onSwitchTransitionTweenStopCallback) callback();
}

// The saved properties return before the hook and the callback, so a play() started from there
// begins with them. If C was requested while B played, A is applied now but also stays in _saved,
// and is taken out when C completes.
void Transitions::completed() {
    // A request that came during this play still needs them after its own.
    if (const auto saved = _temporary ? _saved : std::exchange(_saved, {}))
        updateCurrentSwitchTransitionProperties(*saved);
    onSwitchTransitionTweenComplete();
    if (const auto callback = onSwitchTransitionTweenCompleteCallback) callback();
}

void Transitions::onDestroy() {
    // The callbacks are cleared before dispose(), so nothing that it sets off can reach their
    // owners.
    onSwitchTransitionTweenPlayCallback = onSwitchTransitionTweenStopCallback =
        onSwitchTransitionTweenCompleteCallback = nullptr;
    if (_transition) std::exchange(_transition, nullptr)->dispose();
    OrvelPlugin::onDestroy();
}

}  // namespace orvel
