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

/// Where an item must be let go to land in a slot: less than half its length away along the line
/// of slots, and overlapping it at the ends of that line and across it.
struct DropZones {
    Qt::Orientation line = Qt::Horizontal;
    double overlapAtEnds = 0;
    double overlapAcross = 0;
    /// The slot that counts as the far end; without one, the last.
    std::optional<int> farEnd{};

    /// The slots are given by their top left corners.
    std::vector<int> slotsUnder(const QRectF& item, const std::vector<QPointF>& corners) const;
};

/// Whether the item overlaps the field of places from the first corner to the last.
bool isOverField(const QRectF& item, QPointF first, QPointF last);
/// Closer than the distance on both axes.
bool isNear(QPointF one, QPointF other, double distance);

}  // namespace praxo::board
