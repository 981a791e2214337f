#include "praxo/board/SlotBoard.h"

#include <algorithm>
#include <cmath>

namespace praxo::board {

std::optional<int> SlotBoard::find(std::optional<int> item) const {
    const auto found = std::ranges::find(_items, item);
    if (found == _items.end()) return {};
    return int(found - _items.begin());
}

void SlotBoard::place(int item, int slot) {
    sendHome(item);
    _items[slot] = item;
}

void SlotBoard::sendHome(int item) {
    if (const auto slot = slotOf(item)) _items[*slot].reset();
}

std::vector<int> DropZones::slotsUnder(const QRectF& item,
                                       const std::vector<QPointF>& corners) const {
    const bool isRow = line == Qt::Horizontal;
    const QSizeF size = isRow ? item.size() : item.size().transposed();
    const auto reach = [&](bool isEnd) {
        return isEnd ? size.width() - overlapAtEnds : size.width() / 2;
    };
    const int count = int(corners.size());
    std::vector<int> found;
    for (int slot = 0; slot < count; ++slot) {
        const QPointF away = item.topLeft() - corners[slot];
        const double along = isRow ? away.x() : away.y();
        const double across = isRow ? away.y() : away.x();
        const bool isAlongside =
            along > -reach(slot == 0) && along < reach(slot == farEnd.value_or(count - 1));
        if (isAlongside && std::abs(across) < size.height() - overlapAcross) found.push_back(slot);
    }
    return found;
}

bool isOverField(const QRectF& item, QPointF first, QPointF last) {
    return item.right() > first.x() && item.x() < last.x() + item.width() &&
           item.bottom() > first.y() && item.y() < last.y() + item.height();
}

bool isNear(QPointF one, QPointF other, double distance) {
    return std::abs(one.x() - other.x()) < distance && std::abs(one.y() - other.y()) < distance;
}

}  // namespace praxo::board
