/*
 * Lets the pupil join items of two sides by taps or by drags. Gestures end in release(), which
 * changes the picks and partners in _pairing; refresh() then derives looks, points and lines from
 * that state, so nothing about the joins is stored in the items for good. While a line is dragged,
 * the band shows it and the item under the finger lights up. Checking compares cells and contents,
 * and leaves _pairing as it is.
 */
#include "praxo/board/PairController.h"

#include "runtime/display/LastTap.h"

namespace praxo::board {

void PairController::buildBoard() {
    // The items come first: the band needs a filled board, the finger watches the items, and
    // refresh() uses the band and the finger.
    _sides = updateItems();
    _pairing = Pairing(cellCount());
    _band.emplace(*moduleSkin(), board(), _bandRules);
    followFinger();
    refresh();
}

void PairController::releaseBoard() {
    _finger.reset();
    _band.reset();
    // A drawn line is a child of the item's parent, not of the item, so it has to be taken away by
    // itself.
    for (const auto& item : _sides[Pairing::First])
        item->lineHidden();
    _sides = {};
}

void PairController::followFinger() {
    _finger.emplace();
    // The item stays where it is during a drag; the band follows the finger instead.
    _finger->carries = false;
    _finger->mayGrab = [this](const Grip&) { return isAnswering(); };
    _finger->onGrab = _finger->onCancel = [this](const Grip&) { refresh(); };
    _finger->onMove = [this](const Grip& grip) { drag(grip); };
    _finger->onDrop = [this](const Grip& grip) { release(grip); };
    for (const End end : ends())
        _finger->watch(_sides[end.side][end.index]);
}

void PairController::drag(const Grip& grip) {
    const End end = endOf(grip);
    refresh(aimOf(grip));
    _band->drawDashLine(end.side, itemAt(end).point(), grip.in(board()));
}

void PairController::release(const Grip& grip) {
    const End end = endOf(grip);
    // A drag that ends on its own item counts as a tap, so a shaky finger still picks.
    if (!grip.isDrag || itemAt(end).isUnder(grip.in(board()))) {
        _pairing.isPicked(end) ? _pairing.unpick(end.side) : choose(end);
    } else if (const auto aim = aimOf(grip)) {
        // An older pick on the aimed side would be joined at once by the first choose(). With
        // second item 2 still picked, a drag from first item 1 to second item 3 would join 1 with
        // 2 and leave 3 merely picked.
        _pairing.unpick(aim->side);
        choose(end);
        choose(*aim);
    }
    refresh();
    setAnswerComplete(_pairing.isComplete());
}

void PairController::choose(End end) {
    _pairing.pick(end);
    onChosen(end);
    rt::LastTap::current().changeMeaning();
}

void PairController::refresh(std::optional<End> aim) {
    if (!_finger->held()) _band->hide();
    for (const End end : ends()) {
        PairItem& item = itemAt(end);
        const auto partner = _pairing.partnerOf(end);
        const bool isLit = _pairing.isPicked(end) || end == aim || _finger->held().get() == &item;
        item.setJoined(partner.has_value());
        item.showLook(isLit ? Look::Touched : Look::Normal);
        // Lines belong to the first side, so the second has none to draw or hide.
        if (end.side == Pairing::Second) continue;
        partner ? item.drawLine(itemAt({Pairing::Second, *partner})) : item.lineHidden();
    }
}

void PairController::putDown() {
    // The finger lets go before refresh(), which lights a held item and keeps the band while there
    // is one.
    _finger->letGo();
    _pairing.unpick(Pairing::First);
    _pairing.unpick(Pairing::Second);
    refresh();
}

bool PairController::isRight() {
    // An item without a partner counts as wrong, so an incomplete answer is never right.
    return std::ranges::all_of(ends(), [this](End end) { return isRightlyJoined(end); });
}

void PairController::markAnswer() {
    for (const End end : ends())
        itemAt(end).showLook(isRightlyJoined(end) ? Look::Right : Look::Wrong);
}

void PairController::wrongShow(int step) {
    // The line hangs on the first side's item, so blinking that side is enough for the pair.
    for (const auto& item : _sides[Pairing::First])
        if (item->look() == Look::Wrong) item->WrongShow(step);
}

void PairController::showSolution(Verdict) {
    for (const auto& item : _sides[Pairing::First]) {
        // Joins by cell and not by _pairing, which still holds the pupil's answer.
        PairItem& partner = itemOf(Pairing::Second, item->cell);
        item->drawLine(partner);
        item->showLook(Look::Right);
        partner.showLook(Look::Right);
    }
}

void PairController::resetAnswer() {
    _pairing = Pairing(_pairing.count());
    refresh();
    setAnswerComplete(false);
}

std::vector<PairController::Pair> PairController::pairs() const {
    std::vector<Pair> pairs;
    for (int index = 0; index < _pairing.count(); ++index) {
        const End end{Pairing::First, index};
        const auto partner = _pairing.partnerOf(end);
        if (!partner) continue;
        const int cell = itemAt(end).cell;
        // An item that looks like the right one is sent as that one.
        const int other = isRightlyJoined(end) ? cell : itemAt({Pairing::Second, *partner}).cell;
        pairs.push_back({exercise().cell(cell), exercise().cell(other)});
    }
    return pairs;
}

std::vector<Pairing::End> PairController::ends() const {
    std::vector<End> ends;
    for (const Pairing::Side side : {Pairing::First, Pairing::Second})
        for (int index = 0; index < _pairing.count(); ++index)
            ends.push_back({side, index});
    return ends;
}

Pairing::End PairController::endOf(const Grip& grip) const {
    const std::vector<End> all = ends();
    // The finger watches just the items that ends() lists, so the search finds one and its result
    // is used without a check.
    return *std::ranges::find_if(all, [&](End end) { return &itemAt(end) == grip.object.get(); });
}

std::optional<Pairing::End> PairController::aimOf(const Grip& grip) const {
    const Pairing::Side side = endOf(grip).otherSide();
    for (int index = 0; index < _pairing.count(); ++index)
        if (itemAt({side, index}).isUnder(grip.in(board()))) return End{side, index};
    return {};
}

bool PairController::isRightlyJoined(End end) const {
    const auto partner = _pairing.partnerOf(end);
    if (!partner) return false;
    const PairItem& one = itemAt(end);
    const PairItem& other = itemAt({end.otherSide(), *partner});
    // Equal-looking items may stand in for each other. If cells 0 and 3 both show "cat" on the
    // second side, first item 0 joined to the "cat" of cell 3 is right, as that looks like the
    // "cat" of cell 0. The other half of the test does the same for twins on the first side.
    return other.looksLike(itemOf(end.otherSide(), one.cell)) ||
           one.looksLike(itemOf(end.side, other.cell));
}

PairItem& PairController::itemOf(Pairing::Side side, int cell) const {
    return **std::ranges::find(_sides[side], cell, &PairItem::cell);
}

}  // namespace praxo::board
