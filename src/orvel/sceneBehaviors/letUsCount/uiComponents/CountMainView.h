#pragma once

#include "orvel/sceneBehaviors/common/pictures/CountAnimationView.h"
#include "orvel/sceneBehaviors/letUsCount/CountOneAnimationPlayer.h"

namespace orvel::letUsCount {

/// The picture. It says a number for each thing that is tapped, and replays the whole count.
class CountMainView : public CountAnimationView {
public:
    static inline const QString COUNT_NUM_CHANGE_START = "COUNT_NUM_CHANGE_START";
    /// Both the thing and the number have ended.
    static inline const QString COUNT_NUM_CHANGE_COMPLETE = "COUNT_NUM_CHANGE_COMPLETE";
    static inline const QString COUNT_COMPLETE = "COUNT_COMPLETE";
    static inline const QString PLAYBACK_NUM_CHANGE_START = "PLAYBACK_NUM_CHANGE_START";
    static inline const QString PLAYBACK_COMPLETE = "PLAYBACK_COMPLETE";

    CountMainView();

    void setTotalCount(int count) { mTotalCount = count; }
    /// One for each count, whichever thing is tapped.
    void setSoundPaths(const QStringList& paths) { _sounds = soundsOf(paths); }
    int count() const { return mCount; }
    int playbackIndex() const { return mPlaybackIndex; }

    void playback();
    /// The number counts as said.
    void stopSound();
    void reset() override;

    void dispose() override;

protected:
    CountAnimationPlayer::Ptr makePlayer(const rt::Armature::Ptr& main) override;

private:
    void onAnimationStart();
    void onRecordedAnimationComplete();
    void say(int number);
    void onSoundEnd();
    void checkCompletion();
    void replayNext();

    std::shared_ptr<CountOneAnimationPlayer> _player;
    std::vector<SoundObject::Ptr> _sounds;
    OneAtATime _voice;
    int mCount = 0;
    int mTotalCount = 0;
    int mPlaybackIndex = 0;
    bool mHasBeenCompleted = false;
    bool mIsAnimationPlaying = false;
    bool mIsSoundPlaying = false;
};

}  // namespace orvel::letUsCount
