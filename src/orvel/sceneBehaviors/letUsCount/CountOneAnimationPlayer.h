#pragma once

#include "orvel/sceneBehaviors/common/pictures/CountAnimationPlayer.h"

namespace orvel::letUsCount {

/// It can also play again what was counted, in the order of the taps.
class CountOneAnimationPlayer : public CountAnimationPlayer {
public:
    static inline const QString RECORDED_ANIMATION_COMPLETE = "RECORDED_ANIMATION_COMPLETE";

    using CountAnimationPlayer::CountAnimationPlayer;

    /// False when fewer were counted.
    bool playRecordedAnimationAtIndex(int index) {
        if (index < 0 || index >= int(mRecordedAnimations.size())) return false;
        _figures.play(mRecordedAnimations[size_t(index)], Figures::END,
                      [this] { dispatchEventWith(RECORDED_ANIMATION_COMPLETE); });
        return true;
    }
};

}  // namespace orvel::letUsCount
