#pragma once

#include "runtime/base/Value.h"

namespace rt {

/// The items of a list; one that is no text gives a null text.
QStringList textsOf(const Value& list);
/// The items of a list as `Value::toText` writes them, so numbers too.
QStringList toTexts(const Value& list);

/// Null for a null text. An empty one stays.
Value textOrNull(const QString& text);
Value nullIfEmpty(const QString& text);

/// Blanks at the ends, and a second one in a gap, are not seen, so they make no difference.
bool looksAlike(const QString& text, const QString& other);

void replaceFirst(QString& text, const QString& part, const QString& replacement);

}  // namespace rt
