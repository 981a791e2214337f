#pragma once

#include <QStringList>

#include <vector>

namespace praxo::intensiveListening {

/// Finds the words of a transcript that were typed, in their order. Words are cut at spaces only,
/// lose the separators at their ends, and must be equal in every letter.
class TestStringSimilar {
public:
    /// The place of a word in the transcript, and of its like in the typed text.
    using Pair = std::pair<int, int>;

    struct Comparison {
        QStringList baseArr;     // the words of the transcript
        QStringList compareArr;  // the typed ones
        std::vector<Pair> lastContent;
        /// What stands before each word of the transcript, and after the last.
        QStringList symbolArr;
    };

    static const TestStringSimilar& instance();
    Comparison doCompare(const QString& compareStr, const QString& right) const;

    static bool isSeparator(QChar character);
    static QStringList getClearArr(const QString& text);
};

}  // namespace praxo::intensiveListening
