/*
 * Shows a reward movie with its sound and checks with the frames whether the one that `ends` names
 * is over, then clears up and calls onEnd.
 */
#include "orvel/sceneBehaviors/common/Reward.h"

#include "orvel/plugins/scene/SceneHelperPlugin.h"
#include "runtime/display/EachFrame.h"

namespace orvel {

void Reward::show(rt::Sprite& parent, Ends ends, std::function<void()> onEnd) {
    clear();
    helper->shuffleRewardNamesVec();
    _movie = helper->createSceneCommonComponentItem_reward_movie();
    if (!_movie) return onEnd ? onEnd() : void();
    parent.addChild(_movie);
    _movie->play(1);
    _sound = helper->getRewardSound();
    if (_sound) _sound->play();

    // In a theme without a reward sound, WithSound falls back to the end of the movie.
    const bool waitsForSound = ends == Ends::WithSound && _sound;
    rt::eachFrame(_showing.token(), [this, waitsForSound, onEnd = std::move(onEnd)](double) {
        // A paused sound counts as still going, so a pause does not end the reward.
        if (waitsForSound ? _sound->isPlaying() || _sound->paused() : _movie->isPlaying())
            return true;
        clear();
        if (onEnd) onEnd();
        return false;
    });
}

void Reward::clear(bool soundGoesOn) {
    _showing.restart();
    if (_movie) std::exchange(_movie, nullptr)->removeFromParent(true);
    // A sound that goes on stays in _sound, so a later clear() can still stop it.
    if (_sound && !soundGoesOn) std::exchange(_sound, nullptr)->stop();
}

}  // namespace orvel
