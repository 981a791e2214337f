/*
 * Colours log text with ANSI escape sequences and turns such text into HTML. The presets call
 * colorStr(), which writes the sequences; colorAsHtmlText() finds them again and asks htmlColor()
 * for the colour of each tag. The switch isColouring is shared by the whole process and affects
 * only colorStr(), so text coloured earlier can still be converted.
 */
#include "clientlib/utils/LogColor.h"

#include "runtime/base/Error.h"

#include <QRegularExpression>
#include <QStringList>

namespace {

bool isColouring = true;

const QString introducer = "\x1b[";
const QString end = "\x1b[0m";

// Takes the colour from the second digit of the last number, and dimness from the number before
// it. 36 gives colour 6, with bits 2 and 4 set: 00ffff, or 00cdcd when dim. A single digit counts
// as black.
QString htmlColor(const QStringList& numbers) {
    const QString last = numbers.last();
    const int color = last.size() > 1 ? last[1].digitValue() : ColorDef::BLACK;
    const bool isDim = numbers.size() > 1 && numbers[numbers.size() - 2].toInt() == AttrDef::DIM;
    const bool hasTone = color >= ColorDef::RED && color <= ColorDef::CYAN;
    if (!hasTone) return "000000";
    // Colour numbers have one bit each for red, green and blue.
    const QString tone = isDim ? "cd" : "ff";
    QString digits;
    for (const int bit : {1, 2, 4})
        digits += color & bit ? tone : QString("00");
    return digits;
}

}  // namespace

AttrDef::AttrDef() {
    throw rt::Error("AttrDef can't create instance");
}
ColorDef::ColorDef() {
    throw rt::Error("ColorDef can't create instance");
}
LogColor::LogColor() {
    throw rt::Error("LogColor can't create instance");
}

void LogColor::setEnabled(bool isEnabled) {
    isColouring = isEnabled;
}

QString LogColor::colorStr(const QString& text, int fgColor, int bgColor, int attr) {
    // A negative number leaves its part out. The attribute comes first, because htmlColor() looks
    // for DIM just before the colour.
    QStringList parameters;
    if (attr >= 0) parameters += QString::number(attr);
    if (fgColor >= 0) parameters += QString::number(ColorDef::FG_BASE + fgColor);
    if (bgColor >= 0) parameters += QString::number(ColorDef::BG_BASE + bgColor);
    if (!isColouring || parameters.isEmpty()) return text;
    return introducer + parameters.join(';') + "m" + text + end;
}

QString LogColor::colorAsWarn(const rt::Value& value) {
    return colorStr(value.toText(), ColorDef::RED, -1, AttrDef::DIM);
}
QString LogColor::colorAsError(const rt::Value& value) {
    return colorStr(value.toText(), ColorDef::RED);
}
QString LogColor::colorAsInfo(const rt::Value& value) {
    return colorStr(value.toText(), ColorDef::CYAN, -1, AttrDef::UNDERLINE);
}
QString LogColor::colorAsDebug(const rt::Value& value) {
    return colorStr(value.toText(), ColorDef::GREEN, -1, AttrDef::DIM);
}

QString LogColor::colorAsHtmlText(const QString& text) {
    static const QRegularExpression sequence("\x1b\\[(\\d+(?:;\\d+)*)m");
    // The end sequence has to go first: the pattern matches it too and would make it an opening
    // tag.
    QString html = QString(text).replace(end, "</font>");
    // Each round replaces one sequence and searches the changed text afresh, since the old
    // positions no longer fit.
    for (auto match = sequence.match(html); match.hasMatch(); match = sequence.match(html)) {
        const QString tag = "<font color=\"#" + htmlColor(match.captured(1).split(';')) + "\">";
        html.replace(match.capturedStart(), match.capturedLength(), tag);
    }
    return html;
}
