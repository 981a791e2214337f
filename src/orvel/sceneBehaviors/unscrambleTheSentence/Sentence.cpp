/*
 * Cuts a text at its bars into pieces and joins pieces into a readable sentence.
 */
#include "orvel/sceneBehaviors/unscrambleTheSentence/Sentence.h"

#include <QRegularExpression>

namespace orvel::unscrambleTheSentence {

QStringList segmentsOf(const QString& text) {
    // Empty pieces are kept, so "a||b" gives three.
    QStringList segments = text.split('|');
    for (QString& segment : segments)
        segment = segment.trimmed();
    return segments;
}

QString capitalised(const QString& text) {
    return text.left(1).toUpper() + text.mid(1);
}

QString sentenceOf(const QStringList& segments) {
    // Pieces that match get a blank before them, others join on: "how", "are", "you", "?" give
    // "How are you?".
    static const QRegularExpression word("^[\"(]?[A-Za-z0-9]|^[&–]");
    QString sentence;
    for (const QString& segment : segments)
        sentence += segment.contains(word) ? ' ' + segment : segment;
    return capitalised(sentence.trimmed());
}

}  // namespace orvel::unscrambleTheSentence
