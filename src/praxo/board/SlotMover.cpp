/*
 * Moves tiles between their homes and the slots. Taps and drops change _places, and refresh()
 * derives position, scale, look and covering from it, except for a held tile, which stays with the
 * finger. A tapped tile takes its slot at once but glides there, so it counts as placed for the
 * board before it looks placed.
 */
#include "praxo/board/SlotMover.h"

namespace praxo::board {

namespace {

constexpr double FILL_GLIDE = 0.2;  // seconds
// Longer than the glide, so the tile still counts as gliding for about 100 ms after it has
// arrived.
constexpr qint64 FILL_LOCK = 300;   // ms

}  // namespace

SlotMover::SlotMover(TileContainer& board, Listener listener, const SlotRules& rules)
    : TileMover(board, std::move(listener), rules.hold, rules.tapDistance),
      _rules(rules),
      _places(int(board.targets().size())) {
    SlotMover::refresh();
}

Card::Ptr SlotMover::tileIn(int slot) const {
    const auto tile = _places.itemIn(slot);
    return tile ? _board.tiles()[*tile] : nullptr;
}

void SlotMover::resetData() {
    _places = SlotBoard(_places.slotCount());
    changed();
}

bool SlotMover::isComplete() const {
    const bool awaitsTile =
        _rules.countsOnArrival && std::ranges::any_of(_board.tiles(), &Card::isGliding);
    // With countsOnArrival, a full board is not complete until its last glide has ended.
    return _places.isFull() && !awaitsTile;
}

void SlotMover::refresh() {
    for (int tile = 0; tile < tileCount(); ++tile)
        showTile(tile);
    for (int slot = 0; slot < _places.slotCount(); ++slot)
        showSlot(slot);
}

void SlotMover::showTile(int tile) {
    Card& card = tileAt(tile);
    const auto slot = _places.slotOf(tile);
    homeOf(tile).setCovered(!slot && !isHeld(tile));
    if (isHeld(tile)) return card.showLook(Look::Touched);

    const Card& place = slot ? *_board.targets()[*slot] : homeOf(tile);
    card.setScale(place.scaleX());
    card.putAt(place.corner());
    // Asked after putAt(), which may have ended a glide to another place.
    card.showLook(slot && !card.isGliding() ? Look::Placed : Look::Normal);
}

void SlotMover::showSlot(int slot) {
    const auto tile = _places.itemIn(slot);
    Card& target = *_board.targets()[slot];
    target.showLook(tile ? Look::Placed : Look::Normal);
    // The slot stays visible until its tile has arrived, and shows again while that tile is held.
    target.setCovered(tile && !isHeld(*tile) && !tileAt(*tile).isGliding());
}

void SlotMover::onLift(int tile) {
    tileAt(tile).setScale(_board.targets().front()->scaleX());
}

void SlotMover::onCarry(int tile) {
    const auto slot = slotUnder(tile);
    if (!slot) return;
    _board.targets()[*slot]->showLook(Look::Touched);
    const auto occupant = _places.itemIn(*slot);
    // Warns that a drop here would send the occupant home.
    if (occupant && occupant != tile) tileAt(*occupant).showLook(Look::Conflict);
}

void SlotMover::onTap(int tile) {
    if (_places.slotOf(tile)) return _places.sendHome(tile);
    const auto slot = _places.firstFreeSlot();
    if (!slot) return;
    _places.place(tile, *slot);
    // Calls changed() once more on arrival, since the look, the covered slot and perhaps
    // completeness depend on the glide's end.
    tileAt(tile).glideTo(_board.targets()[*slot]->corner(), FILL_GLIDE, FILL_LOCK,
                         _life.bind([this] { changed(); }));
    _listener.onFill();
}

void SlotMover::onDrop(int tile, QPointF) {
    if (const auto slot = slotUnder(tile)) return _places.place(tile, *slot);
    // A drop over neither a slot nor the homes leaves _places alone, so the tile keeps its former
    // slot.
    if (isOverField(tileAt(tile).area(), homeOf(0).corner(), _board.homes().back()->corner()))
        _places.sendHome(tile);
}

std::optional<int> SlotMover::slotUnder(int tile) const {
    std::vector<QPointF> corners;
    for (const auto& target : _board.targets())
        corners.push_back(target->corner());
    return board::slotUnder(tileAt(tile).area(), corners, _rules.overlap);
}

}  // namespace praxo::board
