/*
 * Counts taps and then replays them. In counting, the thing's animation and the spoken number run
 * side by side, and checkCompletion goes on when both have ended. In the replay they take turns:
 * animation, number, next animation, until the player has no more records. Both ways share say()
 * and onSoundEnd(), and mHasBeenCompleted tells which is under way.
 */
#include "orvel/sceneBehaviors/letUsCount/uiComponents/CountMainView.h"

namespace orvel::letUsCount {
namespace {

using Player = CountOneAnimationPlayer;

constexpr QRectF IMAGE_AREA{21, 21, 870, 470};

}  // namespace

CountMainView::CountMainView() : CountAnimationView(IMAGE_AREA) {}

CountAnimationPlayer::Ptr CountMainView::makePlayer(const rt::Armature::Ptr& main) {
    // Kept here under its own type too, as the returned base type does not offer the replay.
    _player = std::make_shared<Player>(main);
    _player->on(Player::ANIMATION_START, _life, [this] { onAnimationStart(); });
    _player->on(Player::ANIMATION_COMPLETE, _life, [this] {
        mIsAnimationPlaying = false;
        checkCompletion();
    });
    _player->on(Player::RECORDED_ANIMATION_COMPLETE, _life,
                [this] { onRecordedAnimationComplete(); });
    return _player;
}

void CountMainView::onAnimationStart() {
    // Set before say(), so that a number which ends at once cannot complete the count while the
    // thing still moves.
    mIsAnimationPlaying = true;
    say(++mCount);
    // The last count locks the picture, so no tap can go beyond the total.
    setTouchable(mCount < mTotalCount);
    dispatchEventWith(COUNT_NUM_CHANGE_START);
}

void CountMainView::say(int number) {
    mIsSoundPlaying = true;
    // Number 3 takes sound 2. A number beyond the list passes null with the same callback.
    const bool hasSound = number <= int(_sounds.size());
    _voice.play(hasSound ? _sounds[size_t(number - 1)] : nullptr, [this] { onSoundEnd(); });
}

void CountMainView::stopSound() {
    _voice.stop();
    // The flag guards against ending the same number twice.
    if (mIsSoundPlaying) onSoundEnd();
}

void CountMainView::onSoundEnd() {
    mIsSoundPlaying = false;
    mHasBeenCompleted ? replayNext() : checkCompletion();
}

void CountMainView::checkCompletion() {
    // Called at the end of both animation and sound; the earlier call stops here.
    if (mIsAnimationPlaying || mIsSoundPlaying) return;
    dispatchEventWith(COUNT_NUM_CHANGE_COMPLETE);
    if (mCount < mTotalCount) return;
    mHasBeenCompleted = true;
    dispatchEventWith(COUNT_COMPLETE);
}

void CountMainView::playback() {
    if (!_player) return;
    setTouchable(false);
    _player->stop();
    mPlaybackIndex = 0;
    replayNext();
}

void CountMainView::replayNext() {
    // After three taps the indexes 0, 1 and 2 play, and 3 returns false, which ends the replay.
    if (!_player->playRecordedAnimationAtIndex(mPlaybackIndex))
        dispatchEventWith(PLAYBACK_COMPLETE);
}

void CountMainView::onRecordedAnimationComplete() {
    ++mPlaybackIndex;
    dispatchEventWith(PLAYBACK_NUM_CHANGE_START);
    say(mPlaybackIndex);
}

void CountMainView::reset() {
    CountAnimationView::reset();
    // Not stopSound(), which would treat the number as said and carry the count or replay on.
    _voice.stop();
    mIsAnimationPlaying = mIsSoundPlaying = mHasBeenCompleted = false;
    mCount = 0;
    setTouchable(true);
}

void CountMainView::dispose() {
    _voice.stop();
    _player = nullptr;
    CountAnimationView::dispose();
}

}  // namespace orvel::letUsCount
