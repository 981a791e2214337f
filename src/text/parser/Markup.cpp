/*
 * Holds the markup patterns and the text steps that the parsers run before they make groups.
 * CommonParser::parse() first unifies line breaks, then parseTitles() turns asterisks into
 * paragraphs and separates these from what precedes them. The parsers pass the result to split(),
 * whose segments become the groups.
 */
#include "text/parser/Markup.h"

#include <algorithm>

namespace text {

namespace EssayTypingConst {
const QRegularExpression p0(R"(___|<_>|<\?>|\$@[^\r\n]+?\$@)");
// "____" has to come before "___", or four underscores would be cut into a marker and a stray one.
const QRegularExpression p0_1(R"(____|___|\$@[^\r\n]+?\$@)");
const QRegularExpression p1("___");
const QRegularExpression p1_1("____");
const QRegularExpression p2("<_>");
const QRegularExpression p2_1("___");
const QRegularExpression p3(R"(<\?>)");
const QRegularExpression p4(R"(\*[^\r\n]+\*)");
const QRegularExpression p6(R"(\[[^\r\n]+?\])");
const QRegularExpression p7(R"(\$@[^\r\n]+?\$@)");
// Only blanks after the bar go with it: "a | b" becomes "a <br>b".
const QRegularExpression p9(R"(\| *)");
const QRegularExpression p11(" +");
const QRegularExpression p12(R"(<font[^\r\n]+</font>)");
const QRegularExpression p13(R"(\||\[[^\r\n]+?\])");
}  // namespace EssayTypingConst

namespace ParagraphConst {
const QRegularExpression p0("___");
const QRegularExpression p1(R"(\|)");
// A run may not reach across "<br>", which is what line feeds have become by then.
const QRegularExpression p5(R"(\[(?:(?!<br>)[^\r\n])+?\])");
}  // namespace ParagraphConst

namespace SubjectiveEssayConst {
const QRegularExpression p0("<=>|<_>");
const QRegularExpression p1("<_>");
const QRegularExpression p2("<=>");
}  // namespace SubjectiveEssayConst

QString CommonParser::parse(QString data) {
    data.replace(EssayTypingConst::p9, "<br>").replace(u'\n', "<br>").replace("</p> <p", "</p><p");
    // The "/p> " ending is for titles: "</p> *T*" becomes a paragraph only after the replacement
    // above has closed such gaps.
    return parseTitles(data, {"</p>", "<br>", "/p> "});
}

QString CommonParser::parseTitles(QString data, const QStringList& lineEnds) {
    // Each pass uses up two asterisks and adds none, so the loop ends.
    while (data.contains(EssayTypingConst::p4))
        data = boldToTitle(data);

    // The search starts at 1 because a paragraph that opens the text needs no break. After an
    // insertion the paragraph stands 4 further on, and the next search starts 8 further on, so it
    // is not found twice.
    const QString paragraph = "<p align";
    for (qsizetype at = data.indexOf(paragraph, 1); at > 0;
         at = data.indexOf(paragraph, at + paragraph.size())) {
        const auto endsHere = [&](const QString& end) {
            return QStringView(data).left(at).endsWith(end);
        };
        if (std::ranges::none_of(lineEnds, endsHere)) data.insert(at, "<br>");
    }
    return data;
}

QString CommonParser::boldToTitle(QString text) {
    for (const char* tags : {"<p align='center'><b>", "</b></p>"})
        if (const qsizetype at = text.indexOf(u'*'); at >= 0) text.replace(at, 1, tags);
    return text;
}

QStringList split(QString text, const QRegularExpression& pattern) {
    // Decoding comes first so that "&lt;_&gt;" is found as the marker "<_>".
    text.replace("&lt;", "<").replace("&gt;", ">");
    QStringList segments;
    qsizetype end = 0;
    for (const QRegularExpressionMatch& match : pattern.globalMatch(text)) {
        segments << text.mid(end, match.capturedStart() - end) << match.captured();
        end = match.capturedEnd();
    }
    segments << text.mid(end);
    segments.removeAll(QString());
    return segments;
}

QString withoutBrackets(const QString& run) {
    QString inner = run.mid(1);
    return inner.remove(inner.indexOf(u']'), 1);
}

}  // namespace text
