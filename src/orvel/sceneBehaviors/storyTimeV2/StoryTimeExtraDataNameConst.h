#pragma once

#include <QString>

namespace orvel::storyTimeV2 {

/// In the extra data of the story's module.
struct StoryTimeExtraDataNameConst {
    static inline const QString STORY_TIME_MODE = "STORY_TIME_MODE";
    /// Dialog by dialog; also without an entry.
    static constexpr int STORY_TIME_MODE_READ = 0;
    /// Each page in one go, and the pupil turns the pages.
    static constexpr int STORY_TIME_MODE_AUTO_PLAY = 1;
};

}  // namespace orvel::storyTimeV2
