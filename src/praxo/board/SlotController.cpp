/*
 * Fills the board with tiles and slots and leaves their movement to a mover.
 */
#include "praxo/board/SlotController.h"

namespace praxo::board {

void SlotController::buildBoard() {
    refreshUI();
    // Comes after refreshUI(), because the mover counts the slots when it is made.
    _mover.emplace(tileBoard(), listener(), _rules);
}

void SlotController::releaseBoard() {
    _mover.reset();
    tileBoard().removeAll();
}

Cards SlotController::placedTiles() const {
    Cards tiles;
    for (int slot = 0; slot < _key.size(); ++slot)
        tiles.push_back(_mover->tileIn(slot));
    return tiles;
}

}  // namespace praxo::board
