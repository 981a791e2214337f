#pragma once

#include "orvel/data/LibraryMP3VO.h"

#include <QStringList>

#include <memory>
#include <optional>
#include <vector>

namespace orvel {

/// What a scene notes while the pupil works. It lasts as long as the book is open.
struct AnswerVO {
    using Ptr = std::shared_ptr<AnswerVO>;
    virtual ~AnswerVO() = default;

    bool isAnswerRight = false;
    /// Only finished answers are committed.
    bool isFinished = false;
    /// From 0 to 100; NaN where nothing is scored.
    double score = qQNaN();
};

/// What the pupil has made in a scene. A list that stays empty is committed as null.
struct LibraryUGCResultVO {
    std::vector<LibraryMP3VO> mp3Urls;
    QStringList imgUrls;
};

struct LibraryAnswerVO : AnswerVO {
    std::optional<LibraryUGCResultVO> ugcResult;
    /// A finished work whose picture has not reached the school.
    std::optional<LibraryUGCResultVO> unsentResult;
    /// That of a group is kept with its first scene.
    QString shareUrl;
};

}  // namespace orvel
