#pragma once

#include <QString>

namespace learning {

/// An expected text in the characters that the keyboards have. Whoever wrote it with a text editor
/// may have got curly quotes and blanks that do not break.
inline QString asTyped(QString text) {
    for (const QChar quote : u"‘’"_qs)
        text.replace(quote, '\'');
    for (const QChar quote : u"“”"_qs)
        text.replace(quote, '"');
    return text.replace("&nbsp;", " ").replace(QChar::Nbsp, ' ');
}

}  // namespace learning
