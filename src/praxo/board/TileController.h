#pragma once

#include "praxo/board/BoardController.h"
#include "praxo/board/TileMover.h"

namespace praxo::board {

/// Tiles that are put in order. A place is right when its tile shows what the key says, so equal
/// tiles stand for each other.
class TileController : public BoardController {
protected:
    using BoardController::BoardController;

    /// The tile at each place of the answer; null for an empty one.
    virtual Cards placedTiles() const = 0;
    /// What they show; nothing for an empty place.
    QStringList placedContents() const;
    bool isRightAt(int place) const { return placedContents().value(place) == _key.value(place); }
    TileContainer& tileBoard() const { return board<TileContainer>(); }
    TileMover::Listener listener();

    bool isRight() override { return placedContents() == _key; }
    void showVerdict(Verdict verdict) override;
    void markAnswer() override;
    void wrongShow(int step) override;

    /// The contents in their right order.
    QStringList _key;
};

}  // namespace praxo::board
