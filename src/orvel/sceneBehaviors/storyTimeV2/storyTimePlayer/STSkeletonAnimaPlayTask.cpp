/*
 * Ties one movement to its sound: _run lasts from play() to stop(), and _isPlaying tells running
 * from paused within it. Time reaches the armature through advanceTime(), and the COMPLETE event
 * stops the task before it calls back.
 */
#include "orvel/sceneBehaviors/storyTimeV2/storyTimePlayer/STSkeletonAnimaPlayTask.h"

#include "orvel/sceneBehaviors/common/utils/SkeletonUtil.h"

namespace orvel::storyTimeV2 {

using Task = STSkeletonAnimaPlayTask;

Task::STSkeletonAnimaPlayTask(rt::Armature& armature, QString name, int index, bool isDialog,
                              SoundObject::Ptr sound, Call stopEffect)
    : _armature(armature),
      _name(std::move(name)),
      _index(index),
      _isDialog(isDialog),
      _sound(std::move(sound)),
      _stopEffect(std::move(stopEffect)) {}

void Task::play(Call onComplete) {
    stop();
    _isPlaying = true;
    _armature.on(rt::Armature::COMPLETE, _run.emplace(), [this, onComplete] {
        // Stopped first, since onComplete may start another task on the same armature, which a
        // later stop() would halt.
        stop();
        onComplete();
    });
    // A movement without a sound lets a running effect go on.
    if (_sound && _stopEffect) _stopEffect();
    if (_sound) _sound->play();
    _armature.animation().gotoAndPlay(_name, 0);
}

void Task::pause() {
    if (std::exchange(_isPlaying, false) && _sound) _sound->pause();
}

void Task::resume() {
    if (!std::exchange(_isPlaying, true) && _sound) _sound->resume();
}

void Task::stop() {
    if (!_run) return;
    _run.reset();
    _isPlaying = false;
    _armature.animation().stop();
    if (_sound) _sound->stop();
}

// A sentence named "a" rests on the first frame of "a_end"; other movements stay where they
// stopped.
void Task::dialogAnimationStop() {
    if (_isDialog) showFirstFrame(_armature, _name + DIALOG_END_SUFFIX);
}

void Task::advanceTime(double seconds) {
    if (_isPlaying) _armature.advanceTime(seconds);
}

}  // namespace orvel::storyTimeV2
