#pragma once

#include "runtime/base/Value.h"
#include "schoolserver/assessment/Levels.h"

namespace school {

/// How well a take says a text. Scores go from 0 to 100.
struct Assessment {
    static constexpr int passScore = 60;
    static constexpr int perfectScore = 80;

    struct Word {
        QString text;
        int score = 0;
    };

    QString sentence{};
    double seconds = 0;
    /// Unless it is good, every score is 0.
    AudioQuality quality = AudioQuality::Ok;
    int score = 0;
    std::vector<Word> words{};

    bool passes() const { return score >= passScore; }
    /// As the app reads it from "dsr_result".
    rt::Value toValue() const;
};

/// The same take always gets the same scores. Takes a while, in any thread; throws Error when the
/// recogniser's model is missing.
Assessment assess(const rt::Pcm& take, const QString& sentence);

}  // namespace school
