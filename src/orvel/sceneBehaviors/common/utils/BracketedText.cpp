/*
 * Strips the brackets from a text in a single pass and notes for each group the span its letters
 * take in the stripped text. The gaps and the row of groups are later cut from those spans,
 * without parsing again.
 */
#include "orvel/sceneBehaviors/common/utils/BracketedText.h"

#include <QRegularExpression>

namespace orvel {

BracketedText::BracketedText(const QString& text) {
    static const QRegularExpression bracketed(R"(\[([^\]\r\n]+)\])");
    qsizetype read = 0;
    for (const QRegularExpressionMatch& match : bracketed.globalMatch(text)) {
        _plain += text.mid(read, match.capturedStart() - read);
        const int begin = int(_plain.size());
        _plain += match.captured(1);
        _groups.push_back({match.captured(1), begin, int(_plain.size())});
        read = match.capturedEnd();
    }
    _plain += text.mid(read);
}

QStringList BracketedText::between() const {
    QStringList parts;
    int from = 0;
    for (const Group& group : _groups) {
        parts << _plain.mid(from, group.begin - from);
        from = group.end;
    }
    return parts << _plain.mid(from);
}

QString BracketedText::groupsOnly() const {
    QString letters;
    // In "b[a]n[a]na" the groups begin at 1 and 3, so "a" is padded to a width of 2 and gives
    // "a_a".
    for (const Group& group : _groups)
        letters = letters.leftJustified(group.begin - _groups.front().begin, '_') + group.text;
    return letters;
}

}  // namespace orvel
