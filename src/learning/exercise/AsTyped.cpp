#include "learning/exercise/AsTyped.h"

#include <QRegularExpression>

#include <utility>

namespace learning {

QString asTyped(QString text) {
    // A Chinese mark is so wide that no blank follows it.
    static const QRegularExpression markBeforeWord("([，。！？])(?=\\w)");
    text.replace(markBeforeWord, "\\1 ");
    static const std::pair<QString, QString> replacements[] = {
        {"‘", "'"},  {"’", "'"},   {"“", "\""},     {"”", "\""},     {"–", "-"},
        {"—", "-"},  {"…", "..."}, {"&nbsp;", " "}, {"\u00A0", " "}, {"，", ","},
        {"。", "."}, {"！", "!"},  {"？", "?"}};
    for (const auto& [written, typed] : replacements)
        text.replace(written, typed);
    return text;
}

}  // namespace learning
