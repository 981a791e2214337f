#pragma once

#include <QStringList>

namespace orvel::unscrambleTheSentence {

/// The pieces between the bars, trimmed.
QStringList segmentsOf(const QString& text);
QString capitalised(const QString& text);
/// As it is written: with a capital, and no blanks before its punctuation.
QString sentenceOf(const QStringList& segments);

}  // namespace orvel::unscrambleTheSentence
