#pragma once

#include "orvel/sceneBehaviors/storyTimeV2/uiComponents/StoryTimeView.h"

namespace orvel::letUsTalk {

/// A story that rests on its opening pose and tells nobody how far it is.
class LetUsTalkView : public storyTimeV2::StoryTimeView {
public:
    LetUsTalkView(double width, double height, rt::DisplayObject::Ptr mask = nullptr)
        : StoryTimeView(width, height, std::move(mask),
                        {.stoppedPose = "start", .relaysEvents = false}) {}
};

}  // namespace orvel::letUsTalk
