/*
 * Reads colours and numbers from the start of a text, and reverses texts.
 */
#include "orvel/utils/StringUtil.h"

#include "runtime/base/LeadingNumber.h"
#include "runtime/base/Texts.h"

#include <QRegularExpression>

#include <cmath>

namespace orvel {

quint32 StringUtil::hexStrColorToColor(QString value) {
    rt::replaceFirst(value, "#", "0x");
    // The remainder keeps 32 bits, and that of an infinite number is NaN, hence the test below. A
    // negative one wraps by way of qint64: -1 becomes 0xFFFFFFFF.
    const double color = std::fmod(rt::leadingInteger(value).value_or(0), 0x1p32);
    return std::isfinite(color) ? quint32(qint64(color)) : 0;
}

double StringUtil::parseCharsUintPartValue(const QString& chars, int fromIndex) {
    static const QRegularExpression digits("^[0-9]+");
    // The pattern is anchored: "a12" gives NaN from 0, but 12 from 1.
    const QRegularExpressionMatch run = digits.match(chars.mid(fromIndex));
    return run.hasMatch() ? run.captured().toDouble() : qQNaN();
}

QString StringUtil::reverse(QString text) {
    std::reverse(text.begin(), text.end());
    return text;
}

}  // namespace orvel
