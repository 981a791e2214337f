#pragma once

#include "praxo/board/SlotBoard.h"
#include "praxo/board/TileMover.h"

namespace praxo::board {

/// What differs between the boards with slots.
struct SlotRules {
    double tapDistance = 15;
    Hold hold{};
    /// That a tile must have with its slot.
    QSizeF overlap{};
    /// Or a tapped tile counts at once.
    bool countsOnArrival = false;
};

/// Moves tiles between their homes and the slots. A tap sends a tile to the first free slot, or
/// home; a tile that is pushed out of its slot goes home.
class SlotMover : public TileMover {
public:
    SlotMover(TileContainer& board, Listener listener, const SlotRules& rules);

    /// Null for an empty slot.
    Card::Ptr tileIn(int slot) const;
    /// Every tile goes home.
    void resetData();

private:
    void refresh() override;
    void onLift(int tile) override;
    void onCarry(int tile) override;
    void onTap(int tile) override;
    void onDrop(int tile, QPointF origin) override;
    bool isComplete() const override;

    void showTile(int tile);
    void showSlot(int slot);
    std::optional<int> slotUnder(int tile) const;

    SlotRules _rules;
    SlotBoard _places;
};

}  // namespace praxo::board
