#include "praxo/board/TileMover.h"

#include "praxo/board/SlotBoard.h"

namespace praxo::board {

TileMover::TileMover(TileContainer& board, Listener listener, Hold hold, double tapDistance)
    : _board(board), _listener(std::move(listener)), _hold(hold), _tapDistance(tapDistance) {
    _finger.carries = false;
    _finger.mayGrab = [this](const Grip&) { return _listener.mayMove(); };
    _finger.onGrab = [this](const Grip& grip) { grab(grip); };
    _finger.onDragStart = [this](const Grip& grip) { onLift(indexOf(grip)); };
    _finger.onMove = [this](const Grip& grip) { carry(grip); };
    _finger.onDrop = [this](const Grip& grip) { release(grip); };
    _finger.onCancel = [this](const Grip&) { refresh(); };
    for (const auto& tile : board.tiles())
        _finger.watch(tile);
}

int TileMover::indexOf(const Grip& grip) const {
    return int(std::ranges::find(_board.tiles(), grip.as<Card>()) - _board.tiles().begin());
}

void TileMover::grab(const Grip& grip) {
    _origin = grip.as<Card>()->corner();
    grip.as<Card>()->moveOnTop();
    refresh();
}

void TileMover::carry(const Grip& grip) {
    grip.as<Card>()->hangOn(grip.in(*_board.layer()), _hold);
    refresh();
    onCarry(indexOf(grip));
}

void TileMover::release(const Grip& grip) {
    if (isNear(grip.as<Card>()->corner(), _origin, _tapDistance))
        onTap(indexOf(grip));
    else
        onDrop(indexOf(grip), _origin);
    changed();
}

void TileMover::changed() {
    refresh();
    _listener.onChange(isComplete());
}

void TileMover::putDown() {
    _finger.letGo();
    for (const auto& tile : _board.tiles())
        tile->endGlide();
    refresh();
}

}  // namespace praxo::board
