/*
 * Turns lists of values into texts, texts into values, and compares and edits texts. Both list
 * readers give one text per item, so the indexes match; what is no list gives no texts.
 */
#include "runtime/base/Texts.h"

namespace rt {

QStringList textsOf(const Value& list) {
    QStringList texts;
    for (const Value& item : list.items())
        texts += item.text();
    return texts;
}

QStringList toTexts(const Value& list) {
    QStringList texts;
    for (const Value& item : list.items())
        texts += item.toText();
    return texts;
}

Value textOrNull(const QString& text) {
    return text.isNull() ? Value(nullptr) : Value(text);
}

Value nullIfEmpty(const QString& text) {
    return text.isEmpty() ? Value(nullptr) : Value(text);
}

bool looksAlike(const QString& text, const QString& other) {
    return text.simplified() == other.simplified();
}

// Changes the text in place, or leaves it when the part does not occur. An empty part is found at
// 0, so the replacement then goes in front.
void replaceFirst(QString& text, const QString& part, const QString& replacement) {
    if (const qsizetype at = text.indexOf(part); at >= 0)
        text.replace(at, part.size(), replacement);
}

}  // namespace rt
