#pragma once

#include <QString>

#include <vector>

namespace orvel::phonics {

/// "c[a]k[e],c,a_e,k": a word whose bracketed letters stand out, and its parts in the order of
/// their sounds. A "_" leaves a letter to the next part.
struct PhonicsWord {
    static constexpr int NO_PART = -1;

    explicit PhonicsWord(const QString& markup);

    /// "cake"
    QString letters;
    // For each letter. Parts count from 1.
    std::vector<bool> isSpecial;
    std::vector<int> parts;
};

}  // namespace orvel::phonics
