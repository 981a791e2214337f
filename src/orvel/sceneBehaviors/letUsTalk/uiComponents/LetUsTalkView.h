/*
 * Adapts the story view for a dialogue page by two changes: its events are not relayed, and its
 * player is one that stops on the opening pose. Everything else is inherited.
 */
#pragma once

#include "orvel/sceneBehaviors/letUsTalk/uiComponents/LTSkeletonAnimaPlayer.h"
#include "orvel/sceneBehaviors/storyTimeV2/uiComponents/StoryTimeView.h"

namespace orvel::letUsTalk {

/// A story that rests on its opening pose and tells nobody how far it is.
class LetUsTalkView : public storyTimeV2::StoryTimeView {
public:
    LetUsTalkView(double width, double height, rt::DisplayObject::Ptr mask = nullptr)
        : StoryTimeView(width, height, std::move(mask), {.relaysEvents = false}) {}

protected:
    // Armature and sounds are passed on as they come; only the type of the player differs.
    storyTimeV2::STSkeletonAnimaPlayer::Ptr makePlayer(rt::Armature::Ptr armature,
                                                       const Sounds& dialogs,
                                                       Sounds effects) const override {
        return std::make_shared<LTSkeletonAnimaPlayer>(std::move(armature), dialogs,
                                                       std::move(effects));
    }
};

}  // namespace orvel::letUsTalk
