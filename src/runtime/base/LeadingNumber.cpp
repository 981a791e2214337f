/*
 * Reads the number at the beginning of a text and ignores what follows; without one the result is
 * empty, not 0.
 */
#include "runtime/base/LeadingNumber.h"

#include "runtime/base/Value.h"

#include <QRegularExpression>

namespace rt {

namespace {

/// The pattern finds the sign and the digits.
std::optional<double> numberBy(const QRegularExpression& pattern, const QString& text) {
    const QRegularExpressionMatch match = pattern.match(text);
    if (!match.hasMatch()) return {};
    // The sign is captured apart from the digits and applied afterwards: "-12.5px" gives "-" and
    // "12.5", hence -12.5.
    const double number = Value(match.captured(2)).toNumber();
    return match.captured(1) == "-" ? -number : number;
}

}  // namespace

std::optional<double> leadingNumber(const QString& text) {
    static const QRegularExpression pattern(R"(^\s*([+-]?)((?:\d+\.?\d*|\.\d+)(?:[eE][+-]?\d+)?))");
    return numberBy(pattern, text);
}

std::optional<double> leadingInteger(const QString& text) {
    // The hexadecimal form has to come first, or \d+ would be content with the 0 of "0x1F".
    static const QRegularExpression pattern(R"(^\s*([+-]?)(0[xX][[:xdigit:]]+|\d+))");
    return numberBy(pattern, text);
}

}  // namespace rt
