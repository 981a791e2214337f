/*
 * Keeps the items in their slots and works out from rectangles where a dragged item would land.
 */
#include "praxo/board/SlotBoard.h"

#include <QLineF>

#include <algorithm>
#include <cmath>

namespace praxo::board {

std::optional<int> SlotBoard::find(std::optional<int> item) const {
    // An empty item matches an empty slot, which is how firstFreeSlot() searches.
    const auto found = std::ranges::find(_items, item);
    if (found == _items.end()) return {};
    return int(found - _items.begin());
}

void SlotBoard::place(int item, int slot) {
    // Empties the item's old slot first, or it would lie in two.
    sendHome(item);
    _items[slot] = item;
}

void SlotBoard::sendHome(int item) {
    if (const auto slot = slotOf(item)) _items[*slot].reset();
}

std::optional<int> slotUnder(const QRectF& item, const std::vector<QPointF>& corners,
                             QSizeF overlap) {
    const auto distanceTo = [&](QPointF corner) { return QLineF(item.topLeft(), corner).length(); };
    // There has to be at least one corner, as the nearest is used unchecked.
    const auto nearest = std::ranges::min_element(corners, {}, distanceTo);
    const QPointF away = item.topLeft() - *nearest;
    // An item of 100 by 80 with an overlap of 20 by 10 lands when less than 80 away across and
    // less than 70 down.
    const QSizeF reach = item.size() - overlap;
    if (std::abs(away.x()) >= reach.width() || std::abs(away.y()) >= reach.height()) return {};
    return int(nearest - corners.begin());
}

bool isOverField(const QRectF& item, QPointF first, QPointF last) {
    return item.right() > first.x() && item.x() < last.x() + item.width() &&
           item.bottom() > first.y() && item.y() < last.y() + item.height();
}

bool isNear(QPointF one, QPointF other, double distance) {
    return std::abs(one.x() - other.x()) < distance && std::abs(one.y() - other.y()) < distance;
}

}  // namespace praxo::board
