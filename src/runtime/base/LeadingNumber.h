#pragma once

#include <QString>

#include <optional>

namespace rt {

/// The decimal number that the text begins with, after any blanks: 12.5 of "12.5px".
std::optional<double> leadingNumber(const QString& text);
/// The same for a whole number, which is hexadecimal after "0x".
std::optional<double> leadingInteger(const QString& text);

}  // namespace rt
