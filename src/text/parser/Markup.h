#pragma once

#include <QRegularExpression>
#include <QStringList>

namespace text {

/// The patterns of essay and typing markup.
namespace EssayTypingConst {
/// Where essays and typing lines are cut: at fields and tags. Coloured runs are looked for in what
/// lies between, so that they swallow no field.
extern const QRegularExpression p0, p0_1;
extern const QRegularExpression p1, p1_1;  // letter slots: "___" in essays, "____" in typing
extern const QRegularExpression p2, p2_1;  // free input: "<_>" in essays, "___" in typing
extern const QRegularExpression p3;        // a question field, "<?>"
extern const QRegularExpression p4;        // *a title*
extern const QRegularExpression p6;        // [given words] of an answer
extern const QRegularExpression p7;        // $@a tag$@
extern const QRegularExpression p9;        // a bar that breaks the line, with its blanks
extern const QRegularExpression p11;       // blanks
extern const QRegularExpression p12;       // <font…>a coloured run</font>
extern const QRegularExpression p13;       // anything given in an answer
}  // namespace EssayTypingConst

namespace ParagraphConst {
extern const QRegularExpression p0;  // a gap, "___"
extern const QRegularExpression p1;  // a bar
extern const QRegularExpression p5;  // [a blank with its word]
}  // namespace ParagraphConst

namespace SubjectiveEssayConst {
extern const QRegularExpression p0;  // either area
extern const QRegularExpression p1;  // a short area, "<_>"
extern const QRegularExpression p2;  // a long area, "<=>"
}  // namespace SubjectiveEssayConst

namespace ScenetenceReorderConst {
/// Stands between the words of a sentence that is to be put in order.
inline const QString SYMBOL = "|";
}  // namespace ScenetenceReorderConst

/// What all exercise texts may hold.
namespace CommonParser {

/// Bars and line feeds become "<br>", and *titles* centred bold paragraphs.
QString parse(QString data);
/// The titles alone. A centred paragraph gets a line break before it, unless it opens the text or
/// follows one of `lineEnds`.
QString parseTitles(QString data, const QStringList& lineEnds);
/// Makes a title of what stands between the first two asterisks.
QString boldToTitle(QString text);

}  // namespace CommonParser

/// The matches of the pattern and the texts between them, in order and without empty ones. "&lt;"
/// and "&gt;" are decoded first.
QStringList split(QString text, const QRegularExpression& pattern);
/// A run in square brackets without its first "[" and its first "]".
QString withoutBrackets(const QString& run);

}  // namespace text
