#pragma once

#include "orvel/sceneBehaviors/storyTimeV2/storyTimePlayer/STSkeletonAnimaPlayTask.h"
#include "orvel/sceneBehaviors/storyTimeV2/storyTimePlayer/STSkeletonUtil.h"
#include "runtime/display/Touch.h"

#include <deque>

namespace orvel::storyTimeV2 {

/// Plays the movements of a story that stand before "end", one after the other. It is on the frame
/// clock only while it runs.
class STSkeletonAnimaPlayer : public rt::EventDispatcher {
public:
    using Ptr = std::shared_ptr<STSkeletonAnimaPlayer>;
    using Sounds = std::vector<SoundObject::Ptr>;
    using Task = STSkeletonAnimaPlayTask;

    static inline const QString PLAY_STATE_CHANGED = "playStateChanged";
    static inline const QString PLAY_INDEX_CHANGED = "playIndexChanged";
    /// When the story runs into its last movement, which may never end, and again at that end.
    static inline const QString PLAY_COMPLETED = "playCompleted";

    static inline const QString FRAME_START_NAME = "start";
    static inline const QString FRAME_END_NAME = "end";
    static inline const QString FRAME_COVER_NAME = "cover";

    /// The n-th sentence speaks the n-th dialog sound, and the label "snd_2" sounds the second
    /// effect. Unless another pose is named, it stops on "cover", or else on "end". The armature
    /// becomes the player's; without one it throws Error.
    explicit STSkeletonAnimaPlayer(rt::Armature::Ptr armature, const Sounds& dialogSounds = {},
                                   Sounds effectSounds = {}, QString stoppedPose = {});

    /// -1 when it is stopped.
    int curPlayingAnimaIndex() const { return _index; }
    /// -1 for an armature without movements.
    int totalPlayingAnimaLen() const { return _tasks.empty() ? -1 : int(_tasks.size()); }
    const Task* curSTSkeletonAnimaPlayTask() const { return _task; }
    bool isPlaying() const { return _running.has_value(); }
    bool isPlayingComplete() const { return _isComplete; }
    bool isDialogAnimationPlaying() const;
    bool hasNext() const { return _index < lastIndex(); }
    bool hasPre() const { return _index > 0; }

    /// Both ends are played; -1 stands for the last movement.
    void play(int fromIndex = 0, int toIndex = -1);
    /// From where it stands to the end of the story.
    void resumePlay();
    void playNextDialog();
    void resume();
    void pause();
    void stop(const QString& frameName = {});
    void updateAllVisibleControlBonesVisible(bool visible);

    void dispose() override;

private:
    int lastIndex() const { return totalPlayingAnimaLen() - 1; }
    void findTaggedBones();
    void makeTasks(const Sounds& dialogSounds);
    void playDialog(const QString& reference);
    void startTask(int index);
    void dropTask();
    void onTaskComplete();
    void onTouch(const rt::TouchEvent& event);
    void playEffect(const QString& label);
    void stopEffect();

    rt::Armature::Ptr _armature;
    QStringList _movements;
    QString _stoppedPose;
    std::vector<STBoneMetaData> _taggedBones;
    std::deque<Task> _tasks;
    Task* _task = nullptr;
    int _index = -1, _toIndex = -1;
    bool _isComplete = false;
    Sounds _effects;
    SoundObject::Ptr _effect;
    std::optional<rt::Lifetime> _running;
    rt::Lifetime _effectLife, _life;
};

}  // namespace orvel::storyTimeV2
