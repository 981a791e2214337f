/*
 * Moves a behaviour through its phases. The public steps each state when they are due and hand
 * their hook and next phase to advance(), which does nothing before init or out of turn.
 */
#include "orvel/plugins/behavior/BehaviorPlugin.h"

namespace orvel {

void BehaviorPlugin::advance(bool isDue, void (BehaviorPlugin::*hook)(), Phase next) {
    if (!isInited() || !isDue) return;
    (this->*hook)();
    // While onEnter() runs, isEntered() still answers false. A hook that throws leaves the phase
    // as it was.
    _phase = next;
}

void BehaviorPlugin::ready() {
    // Leaving, not Away, yet enter() accepts both.
    advance(!isReadyYet(), &BehaviorPlugin::onReady, Phase::Leaving);
}

void BehaviorPlugin::enter() {
    advance(isReadyYet() && !isEntered(), &BehaviorPlugin::onEnter, Phase::Entering);
}

void BehaviorPlugin::enterTransitionDidFinish() {
    advance(_phase == Phase::Entering, &BehaviorPlugin::onEnterTransitionDidFinish, Phase::Shown);
}

void BehaviorPlugin::exit() {
    // Also due from Entering, so a scene may exit before its enter transition has finished.
    advance(isEntered(), &BehaviorPlugin::onExit, Phase::Leaving);
}

void BehaviorPlugin::exitTransitionDidFinish() {
    advance(_phase == Phase::Leaving, &BehaviorPlugin::onExitTransitionDidFinish, Phase::Away);
}

void BehaviorPlugin::reset(const rt::Value& restoreData) {
    if (isInited() && isReadyYet()) onReset(restoreData);
}

void BehaviorPlugin::onInit() {
    OrvelPlugin::onInit();
    findAppPlugins(mRootEntity);
}

void BehaviorPlugin::onDestroy() {
    findAppPlugins(nullptr);
    OrvelPlugin::onDestroy();
}

}  // namespace orvel
