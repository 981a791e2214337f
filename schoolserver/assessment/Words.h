#pragma once

#include <QStringList>

#include <vector>

namespace school {

/// A word that the pupil has to say.
struct ExpectedWord {
    /// As the text has it, without the punctuation around it.
    QString text;
    /// One or more, each as phones of the recogniser: "K AE T".
    QByteArrayList pronunciations;

    int phoneCount() const { return int(pronunciations.first().count(' ')) + 1; }
};

/// The English words and numbers of a text, in their order.
QStringList wordsOf(const QString& text);

/// The same with how they are said. Throws Error when the dictionary is missing.
std::vector<ExpectedWord> expectedWordsOf(const QString& text);

}  // namespace school
