#pragma once

#include <QString>

namespace learning {

/// An expected text in the characters that the keyboards have. Whoever wrote it with a text editor
/// may have got others: curly quotes, long dashes, blanks that do not break, Chinese punctuation.
QString asTyped(QString text);

}  // namespace learning
