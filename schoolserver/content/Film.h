#pragma once

#include "tools/artc/Work.h"

#include <optional>
#include <vector>

namespace school {

/// Still pictures (PNG) with their sounds (mp3).
struct Film {
    struct Shot {
        artc::Work picture;
        std::optional<artc::Work> sound;
        double seconds = 2;
    };

    std::vector<Shot> shots;
    std::optional<artc::Work> music;

    /// The mp4.
    artc::Work work() const;
};

}  // namespace school
