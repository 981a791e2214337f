/*
 * Turns an armature's movements into a row of tasks and plays a range of them, from _index to
 * _toIndex. play() starts a task and the frame clock; the end of each task starts the next or, at
 * the end of the range, pauses the clock. _task is null at rest, while _index still tells where
 * the story stands. Effects run beside the tasks, started by frame labels and stopped when a task
 * with a sound begins.
 */
#include "orvel/sceneBehaviors/storyTimeV2/storyTimePlayer/STSkeletonAnimaPlayer.h"

#include "clientlib/utils/ResUtil.h"
#include "orvel/sceneBehaviors/common/utils/SkeletonUtil.h"
#include "orvel/utils/StringUtil.h"
#include "runtime/base/Error.h"
#include "runtime/display/EachFrame.h"
#include "runtime/display/HandCursor.h"

namespace orvel::storyTimeV2 {

using Player = STSkeletonAnimaPlayer;

/// As in "snd_2".
constexpr int EFFECT_NUMBER_AT = 4;

Player::STSkeletonAnimaPlayer(rt::Armature::Ptr armature, const Sounds& dialogSounds,
                              Sounds effectSounds, QString stoppedPose)
    : _armature(std::move(armature)),
      _stoppedPose(std::move(stoppedPose)),
      _effects(std::move(effectSounds)) {
    if (!_armature) throw rt::Error("data can't be none!");
    _movements = _armature->animation().movementList();
    if (_stoppedPose.isEmpty())
        _stoppedPose = _movements.contains(FRAME_COVER_NAME) ? FRAME_COVER_NAME : FRAME_END_NAME;
    _armature->display()->setScale(1.0 / ResUtil::scaleFactor());
    clearSkeletonAnimationFadinTime(_armature.get());
    findTaggedBones();
    makeTasks(dialogSounds);
    _armature->display()->on(rt::events::TOUCH, _life,
                             [this](rt::TouchEvent& event) { onTouch(event); });
    _armature->on(rt::Armature::FRAME_EVENT, _life,
                  [this](rt::Event& event) { playEffect(event.data.text()); });
}

// Bones and pictures are matched by name, as onTouch does later. A bone without a slot is left out
// because updateAllVisibleControlBonesVisible uses the slot unchecked.
void Player::findTaggedBones() {
    for (const auto& bone : _armature->bones()) {
        const auto tag = STSkeletonUtil::buildSTBoneMetaData(bone.get());
        if (!tag || !bone->slot()) continue;
        _taggedBones.push_back(*tag);
        for (const rt::DisplayObject::Ptr& picture : _armature->display()->children()) {
            if (picture->name() != bone->name()) continue;
            picture->setTouchable(tag->touchable);
            if (tag->touchable) rt::useHandCursor(*picture, _life);
        }
    }
}

// With four movements and "end" last, end is 3 and the first three become tasks. If "end" is
// missing or stands first, all of them do. A sentence takes the next sound in order, or none once
// they run out.
void Player::makeTasks(const Sounds& dialogSounds) {
    const qsizetype end = _movements.lastIndexOf(FRAME_END_NAME);
    auto nextSound = dialogSounds.begin();
    for (const QString& name : end > 0 ? _movements.first(end) : _movements) {
        const bool isSpoken = STSkeletonUtil::isFullValidDialogScentenceName(name);
        const bool hasSound = isSpoken && nextSound != dialogSounds.end();
        // Task numbers equal positions in _movements, so a dialog range found there can go
        // straight to play().
        _tasks.emplace_back(*_armature, name, int(_tasks.size()), isSpoken,
                            hasSound ? *nextSound++ : nullptr, [this] { stopEffect(); });
    }
}

// Listeners and clock end first, so nothing calls in during the teardown. The current task is
// dropped before _tasks is cleared, because _task points into it, and the tasks go before the
// armature they refer to.
void Player::dispose() {
    _life.end();
    _running.reset();
    dropTask();
    stopEffect();
    _taggedBones.clear();
    _tasks.clear();
    _armature->dispose();
    EventDispatcher::dispose();
}

bool Player::isDialogAnimationPlaying() const {
    return _task && _task->isDialogAnimation() && _task->isPlaying();
}

// With five tasks, play(7) plays only task 4, and play(3, 1) plays only task 3.
void Player::play(int fromIndex, int toIndex) {
    if (_tasks.empty()) return;
    fromIndex = std::clamp(fromIndex, 0, lastIndex());
    _toIndex = toIndex < 0 ? lastIndex() : std::clamp(toIndex, fromIndex, lastIndex());
    startTask(fromIndex);
    resume();
}

// A paused task goes on, now to the end of the story even if its range was shorter. At rest the
// next movement follows, which after stop() is number 0. On the last one, it is played again only
// if no movements were left out of the tasks.
void Player::resumePlay() {
    if (isPlaying()) return;
    const bool hasEndFrame = qsizetype(_tasks.size()) < _movements.size();
    if (_task) {
        _toIndex = lastIndex();
        resume();
    } else if (hasNext()) {
        play(_index + 1);
    } else if (!hasEndFrame) {
        play(_index);
    }
}

void Player::playNextDialog() {
    if (!hasNext()) return;
    const int number = STSkeletonUtil::getNexDialogNum(_index, _movements);
    if (number > 0) playDialog(STSkeletonUtil::DIALOG_CHAR + QString::number(number));
}

// A range from 3 to 6 plays movements 3, 4 and 5. A reference that is not found plays nothing.
void Player::playDialog(const QString& reference) {
    // The last movement of a dialog is the pose on which it rests.
    if (const auto range = STSkeletonUtil::getDialogAndSentenceRange(reference, _movements))
        play(range->first, range->last - 1);
}

void Player::resume() {
    if (isPlaying()) return;
    if (_task) _task->resume();
    if (_effect) _effect->resume();
    rt::eachFrame(_running.emplace().token(), [this](double seconds) {
        if (_task) _task->advanceTime(seconds);
        return true;
    });
    dispatchEventWith(PLAY_STATE_CHANGED);
}

void Player::pause() {
    if (!isPlaying()) return;
    _running.reset();
    if (_task) _task->pause();
    if (_effect) _effect->pause();
    dispatchEventWith(PLAY_STATE_CHANGED);
}

// The index is cleared before pause() so that listeners to the state change already see -1.
// _isComplete keeps its value until the next task starts.
void Player::stop(const QString& frameName) {
    _index = _toIndex = -1;
    dropTask();
    stopEffect();
    pause();
    showFirstFrame(*_armature, frameName.isEmpty() ? _stoppedPose : frameName);
}

void Player::updateAllVisibleControlBonesVisible(bool visible) {
    for (const STBoneMetaData& tag : _taggedBones)
        if (tag.visible) tag.bone->slot()->setVisible(visible);
}

void Player::startTask(int index) {
    dropTask();
    _isComplete = false;
    _index = index;
    _task = &_tasks[size_t(index)];
    _task->play([this] { onTaskComplete(); });
    dispatchEventWith(PLAY_INDEX_CHANGED);
}

void Player::dropTask() {
    if (Task* task = std::exchange(_task, nullptr)) task->stop();
}

// _task is cleared first because the finished task has already stopped itself.
void Player::onTaskComplete() {
    Task* finished = std::exchange(_task, nullptr);
    if (_index < _toIndex) {
        startTask(_index + 1);
    } else {
        finished->dialogAnimationStop();
        pause();
    }
    // startTask may have moved _index on. With three tasks, the end of task 1 starts task 2 and
    // reports completion here at once; the end of task 2 reports it again.
    if (_index != lastIndex()) return;
    stopEffect();
    _isComplete = true;
    dispatchEventWith(PLAY_COMPLETED);
}

void Player::onTouch(const rt::TouchEvent& event) {
    const rt::Sprite& figure = *_armature->display();
    const auto touch = event.touch(figure);
    if (!touch || touch->phase != rt::TouchPhase::Ended || touch->target->parent() != &figure)
        return;
    for (const STBoneMetaData& tag : _taggedBones)
        if (tag.touchable && tag.bone->name() == touch->target->name())
            return playDialog(tag.touchableParams);
}

// The label "snd_2" gives 2 and so _effects[1]. The range is tested before the cast to an index,
// and an unknown label or an empty entry leaves the current effect running.
void Player::playEffect(const QString& label) {
    const double number = StringUtil::parseCharsUintPartValue(label, EFFECT_NUMBER_AT);
    const bool isKnown = number >= 1 && number <= double(_effects.size());
    if (!isKnown || !_effects[size_t(number) - 1] || isDialogAnimationPlaying()) return;
    stopEffect();
    _effect = _effects[size_t(number) - 1];
    _effect->on(SoundObject::SOUND_END, _effectLife, [this] { stopEffect(); });
    _effect->play();
}

// The SOUND_END listener is dropped before stop(), so stopping an effect cannot lead back here
// through it.
void Player::stopEffect() {
    _effectLife.restart();
    if (const SoundObject::Ptr effect = std::exchange(_effect, nullptr)) effect->stop();
}

}  // namespace orvel::storyTimeV2
