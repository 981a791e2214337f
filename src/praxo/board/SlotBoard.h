#pragma once

#include <QRectF>

#include <optional>
#include <vector>

namespace praxo::board {

/// Which item lies in which slot. An item that lies in none is at home.
class SlotBoard {
public:
    explicit SlotBoard(int slotCount) : _items(slotCount) {}

    int slotCount() const { return int(_items.size()); }
    std::optional<int> itemIn(int slot) const { return _items[slot]; }
    std::optional<int> slotOf(int item) const { return find(item); }
    std::optional<int> firstFreeSlot() const { return find(std::nullopt); }
    bool isFull() const { return !firstFreeSlot(); }

    /// What lay there goes home: items never swap.
    void place(int item, int slot);
    void sendHome(int item);

private:
    std::optional<int> find(std::optional<int> item) const;

    std::vector<std::optional<int>> _items;
};

/// The slot in which an item lands that is let go there: the nearest, when the item covers more of
/// it than the overlap. The slots have the item's size and are given by their top left corners.
std::optional<int> slotUnder(const QRectF& item, const std::vector<QPointF>& corners,
                             QSizeF overlap);

/// Whether the item overlaps the field of places from the first corner to the last.
bool isOverField(const QRectF& item, QPointF first, QPointF last);
/// Closer than the distance on both axes.
bool isNear(QPointF one, QPointF other, double distance);

}  // namespace praxo::board
