#pragma once

#include "orvel/sceneBehaviors/storyTimeV2/storyTimePlayer/STSkeletonAnimaPlayer.h"

namespace orvel::storyTimeV2 {

/// A small figure on a story that plays its first movement at every touch. Each of its labels
/// starts its sound, unless the story is speaking.
class EasterEggSkeletonPlayer {
public:
    EasterEggSkeletonPlayer(rt::Armature::Ptr armature, STSkeletonAnimaPlayer::Ptr story,
                            SoundObject::Ptr sound = nullptr);
    ~EasterEggSkeletonPlayer() { stopSound(); }

    void resume();
    void pause();
    /// Silent, and on its first frame.
    void reset();
    void stopSound();

private:
    void onTouch(const rt::TouchEvent& event);

    rt::Armature::Ptr _armature;
    STSkeletonAnimaPlayer::Ptr _story;
    SoundObject::Ptr _sound;
    QString _movement;
    std::optional<rt::Lifetime> _running;
    rt::Lifetime _life;
};

}  // namespace orvel::storyTimeV2
