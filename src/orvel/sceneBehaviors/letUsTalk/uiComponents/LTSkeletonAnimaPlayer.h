#pragma once

#include "orvel/sceneBehaviors/storyTimeV2/storyTimePlayer/STSkeletonAnimaPlayer.h"

namespace orvel::letUsTalk {

/// A story player that stops on its opening pose.
class LTSkeletonAnimaPlayer : public storyTimeV2::STSkeletonAnimaPlayer {
public:
    explicit LTSkeletonAnimaPlayer(rt::Armature::Ptr armature, const Sounds& dialogSounds = {},
                                   Sounds effectSounds = {})
        : STSkeletonAnimaPlayer(std::move(armature), dialogSounds, std::move(effectSounds),
                                FRAME_START_NAME) {}
};

}  // namespace orvel::letUsTalk
