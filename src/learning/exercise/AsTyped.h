#pragma once

#include <QString>

#include <utility>

namespace learning {

/// An expected text in the characters that the keyboards have. Whoever wrote it with a text editor
/// may have got others: curly quotes, long dashes, blanks that do not break.
inline QString asTyped(QString text) {
    static const std::pair<QString, QString> replacements[] = {
        {"‘", "'"}, {"’", "'"},   {"“", "\""},     {"”", "\""},    {"–", "-"},
        {"—", "-"}, {"…", "..."}, {"&nbsp;", " "}, {"\u00A0", " "}};
    for (const auto& [written, typed] : replacements)
        text.replace(written, typed);
    return text;
}

}  // namespace learning
