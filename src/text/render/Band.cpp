/*
 * Joins neighbouring character boxes into one rounded piece per line, draws the pieces and keeps
 * them for hit tests.
 */
#include "text/render/Band.h"

#include <algorithm>

namespace text {

namespace {

constexpr double overhang = 1;  // before the first character and after the last
constexpr double radius = 5;
constexpr double singleCharacterRadius = 2.5;

}  // namespace

void Band::cover(const std::vector<QRectF>& characterBoxes, const QBrush& fill) {
    clear();
    _pieces.clear();
    for (auto first = characterBoxes.begin(); first != characterBoxes.end();) {
        // Boxes must come in reading order, with exactly equal tops within a line. Tops 0, 0, 20
        // give a piece of two characters with radius 5 and a single one with radius 2.5.
        const auto end = std::find_if(first, characterBoxes.end(),
                                      [&](const QRectF& box) { return box.top() != first->top(); });
        QRectF piece(first->topLeft(), std::prev(end)->bottomRight());
        // Only the outer ends of the run overhang, not the ends at a line change.
        piece.adjust(first == characterBoxes.begin() ? -overhang : 0, 0,
                     end == characterBoxes.end() ? overhang : 0, 0);
        const double corner = end - first > 1 ? radius : singleCharacterRadius;
        drawRoundRect(piece, {corner, corner, corner, corner}, fill);
        _pieces.push_back(piece);
        first = end;
    }
}

bool Band::covers(QPointF point) const {
    return std::ranges::any_of(_pieces, [&](const QRectF& piece) { return piece.contains(point); });
}

}  // namespace text
