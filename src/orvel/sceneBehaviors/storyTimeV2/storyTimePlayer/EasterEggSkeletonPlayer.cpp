/*
 * Drives a figure on its own frame clock, which runs from resume() or the first touch until
 * pause() or reset(). A touch restarts the movement, whose frame events start the sound; the story
 * player is only asked whether a sentence is being spoken.
 */
#include "orvel/sceneBehaviors/storyTimeV2/storyTimePlayer/EasterEggSkeletonPlayer.h"

#include "clientlib/utils/ResUtil.h"
#include "orvel/sceneBehaviors/common/utils/SkeletonUtil.h"
#include "runtime/display/EachFrame.h"
#include "runtime/display/HandCursor.h"

namespace orvel::storyTimeV2 {

using Egg = EasterEggSkeletonPlayer;

// _movement is read from the _armature member, so _armature has to be declared before it. An
// armature without movements gives an empty name.
Egg::EasterEggSkeletonPlayer(rt::Armature::Ptr armature, STSkeletonAnimaPlayer::Ptr story,
                             SoundObject::Ptr sound)
    : _armature(std::move(armature)),
      _story(std::move(story)),
      _sound(std::move(sound)),
      _movement(_armature->animation().movementList().value(0)) {
    // At a scale factor of 2 the figure is drawn at 0.5.
    _armature->display()->setScale(1.0 / ResUtil::scaleFactor());
    clearSkeletonAnimationFadinTime(_armature.get());
    showFirstFrame(*_armature, _movement);
    rt::useHandCursor(*_armature->display(), _life);
    _armature->display()->on(rt::events::TOUCH, _life,
                             [this](rt::TouchEvent& event) { onTouch(event); });
    _armature->on(rt::Armature::FRAME_EVENT, _life, [this] {
        if (_sound && !_story->isDialogAnimationPlaying()) _sound->play();
    });
}

void Egg::onTouch(const rt::TouchEvent& event) {
    const auto touch = event.touch(*_armature->display());
    if (!touch || touch->phase != rt::TouchPhase::Ended) return;
    // Without the clock the movement would not advance.
    resume();
    _armature->animation().gotoAndPlay(_movement);
}

void Egg::resume() {
    if (_running) return;
    // Resetting _running ends this callback; the end of the movement does not.
    rt::eachFrame(_running.emplace().token(), [this](double seconds) {
        _armature->advanceTime(seconds);
        return true;
    });
    if (_sound) _sound->resume();
}

void Egg::pause() {
    if (!_running) return;
    _running.reset();
    if (_sound) _sound->pause();
}

void Egg::reset() {
    pause();
    stopSound();
    showFirstFrame(*_armature, _movement);
}

void Egg::stopSound() {
    if (_sound) _sound->stop();
}

}  // namespace orvel::storyTimeV2
