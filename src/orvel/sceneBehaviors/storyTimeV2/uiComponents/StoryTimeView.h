#pragma once

#include "orvel/sceneBehaviors/common/PageView.h"
#include "orvel/sceneBehaviors/storyTimeV2/storyTimePlayer/EasterEggSkeletonPlayer.h"
#include "orvel/views/BackgroundSprite.h"
#include "runtime/display/PixelMask.h"

namespace orvel::storyTimeV2 {

/// The story of a page, fitted into a box: question 0 gives its skeleton and its sounds, question 1
/// its easter eggs. Without a skeleton it stays empty and does nothing.
///
///     _story = makeView<StoryTimeView>(width, height);
///     _story->setExerciseVO(sceneData->exercise);
class StoryTimeView : public PageView {
public:
    using Ptr = std::shared_ptr<StoryTimeView>;

    /// Both bubble.
    static inline const QString PLAY_STATE_CHANGED = "player_play_state_changed";
    static inline const QString PLAY_INDEX_CHANGED = "player_play_index_changed";
    static inline const QString SOUND_FRAME_HEAD = "snd";

    struct Options {
        /// Off: it sends no events, and a sentence does not silence the eggs.
        bool relaysEvents = true;
    };

    StoryTimeView(double width, double height, rt::DisplayObject::Ptr mask = nullptr)
        : StoryTimeView(width, height, std::move(mask), Options()) {}
    StoryTimeView(double width, double height, rt::DisplayObject::Ptr mask, Options options);

    /// Once, after init().
    void setExerciseVO(const ExerciseVO::Ptr& exercise);
    const ExerciseVO::Ptr& exerciseVO() const { return _exercise; }
    /// The sentences and the sound labels, in the order of the movements.
    const QStringList& animationNameList() const { return _animationNames; }

    bool isPlaying() const { return _player && _player->isPlaying(); }
    bool isPlayingComplete() const { return _player && _player->isPlayingComplete(); }
    bool isDialogAnimationPlaying() const { return _player && _player->isDialogAnimationPlaying(); }
    int curPlayingAnimaIndex() const { return _player ? _player->curPlayingAnimaIndex() : -1; }
    int totalPlayingAnimaLen() const { return _player ? _player->totalPlayingAnimaLen() : -1; }

    void play(int fromIndex = 0, int toIndex = -1);
    void resumePlay();
    void resume();
    void playNextDialog();
    void updateAllVisibleControlBonesVisible(bool visible);
    // These also put the eggs back; reset() shows the tips too.
    void pause();
    void stop();
    void reset();
    void resetEasterEgg();

    void dispose() override;

protected:
    using Sounds = STSkeletonAnimaPlayer::Sounds;

    void onInit() override;
    virtual STSkeletonAnimaPlayer::Ptr makePlayer(rt::Armature::Ptr armature, const Sounds& dialogs,
                                                  Sounds effects) const {
        return std::make_shared<STSkeletonAnimaPlayer>(std::move(armature), dialogs,
                                                       std::move(effects));
    }

private:
    void initMainSkeAnima(const QuestionVO& question);
    void initEasterEggSkeAnima(const QuestionVO& question);
    STSkeletonAnimaPlayer::Sounds soundsOf(const QuestionVO& question, bool areKeys) const;
    void relayEvents();

    QSizeF _box;
    Options _options;
    rt::PixelMask::Ptr _masked = std::make_shared<rt::PixelMask>();
    BackgroundSprite::Ptr _content;
    ExerciseVO::Ptr _exercise;
    QStringList _animationNames;
    STSkeletonAnimaPlayer::Ptr _player;
    std::deque<EasterEggSkeletonPlayer> _eggs;
};

}  // namespace orvel::storyTimeV2
