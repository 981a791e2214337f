/*
 * Splits a stem at its commas into an equation and colour names, and the equation at its sign.
 */
#include "orvel/sceneBehaviors/letUsCount3/Sum.h"

#include "orvel/sceneBehaviors/common/colouring/ColorConst.h"

namespace orvel::letUsCount3 {
namespace {

constexpr int DEFAULT_COLORS = 7;

QStringList trimmedPieces(const QString& text, const QString& separator) {
    QStringList pieces = text.split(separator);
    for (QString& piece : pieces)
        piece = piece.trimmed();
    return pieces;
}

}  // namespace

Sum Sum::of(const QString& stemText) {
    Sum sum;
    if (stemText.isEmpty()) return sum;
    sum.colorNames = trimmedPieces(stemText, ",");
    const QString equation = sum.colorNames.takeFirst();
    // A stem without colours, such as "3 + 2", gets the first seven names.
    if (sum.colorNames.isEmpty()) sum.colorNames = ColorConst::COLOR_NAMES.first(DEFAULT_COLORS);
    // Must be set before sign() serves as separator: "7 - 4" becomes 7 and 4.
    sum.isDifference = equation.contains('-');
    sum.numbers = trimmedPieces(equation, sum.sign());
    return sum;
}

}  // namespace orvel::letUsCount3
