/*
 * Joins cards of neighbouring columns by lines, drawn with a drag or with two taps. The finger's
 * callbacks lead to onBegan, onMoved and onEnded; a drag shows a line of its own, and only a drop
 * on a fitting card makes a lasting one. _chosen is the card waiting for a second tap, and a drag
 * empties it. Each lasting line is in _lines and on the facing sides of its two cards, and
 * connectCards and removeLine change these together.
 */
#include "orvel/sceneBehaviors/cardMatching/CardLinker.h"

#include "runtime/display/LastTap.h"

namespace orvel::cardMatching {

namespace {

using Card = BaseCardView;
using Grip = rt::FingerFollower::Grip;

Card::Direction towards(const Card& from, const Card& to) {
    return to.column > from.column ? Card::AFTER : Card::BEFORE;
}

bool areNeighbours(const Card& one, const Card& other) {
    return std::abs(one.column - other.column) == 1;
}

bool mayLink(const Card& one, const Card& other) {
    // The neighbour test must come first, as towards has no meaningful answer for two cards of one
    // column.
    return areNeighbours(one, other) && one.sides[towards(one, other)].isOpen &&
           other.sides[towards(other, one)].isOpen;
}

/// The side on which the finger is, where the card has the choice.
Card::Direction workingSide(const Card& card, double x) {
    const auto isFree = [&](Card::Direction side) {
        return card.sides[side].point && card.sides[side].isOpen;
    };
    // If neither side is free the answer is AFTER, so callers still have to ask mayLink before
    // they connect.
    if (!isFree(Card::BEFORE)) return Card::AFTER;
    if (!isFree(Card::AFTER)) return Card::BEFORE;
    return x > card.x() ? Card::AFTER : Card::BEFORE;
}

void showLinesBut(const Card& card, std::optional<Card::Direction> hidden) {
    // An empty hidden equals neither side, so both lines show.
    for (const Card::Direction side : {Card::BEFORE, Card::AFTER})
        if (LineView* line = card.sides[side].line) line->setVisible(side != hidden);
}

}  // namespace

CardLinker::CardLinker() {
    _finger.carries = false;
    // Every small move is reported; onMoved decides what is a drag.
    _finger.slop = 0;
    _finger.mayGrab = [this](const Grip&) { return !_isRetired; };
    _finger.onGrab = [this](const Grip& grip) { onBegan(*grip.as<Card>()); };
    _finger.onMove = [this](const Grip& grip) { onMoved(*grip.as<Card>(), grip.in(*container)); };
    _finger.onDrop = [this](const Grip& grip) { onEnded(*grip.as<Card>(), false); };
    _finger.onCancel = [this](const Grip& grip) { onEnded(*grip.as<Card>(), true); };
}

void CardLinker::add(const Card::Ptr& card) {
    _cards.push_back(card);
    container->addChild(card);
    _finger.watch(card);
}

void CardLinker::onBegan(Card& card) {
    if (onTouchBegan) onTouchBegan(card);
    card.showChosen();
}

void CardLinker::onMoved(Card& card, QPointF point) {
    Card* const hit = cardAt(point);
    // It stays a tap until the finger leaves the card. Once a drag has begun, coming back over the
    // card does not undo it.
    if (!_drag && hit == &card) return;
    if (!_drag) startDrag(card);

    const Direction direction = _drag->direction = workingSide(card, point.x());
    // The line already on this side is out of sight while the new one is drawn; changing sides
    // brings it back.
    showLinesBut(card, direction);
    _drag->line->lay(card.pointOf(direction), point);
    // The target must lie on the side from which the line leaves. A finger over a card of the
    // column before, while the line leaves towards AFTER, aims at nothing.
    aim(hit && mayLink(card, *hit) && towards(card, *hit) == direction ? hit : nullptr);
}

void CardLinker::startDrag(Card& card) {
    // The dragged card keeps its chosen look, even if it was the chosen one; another chosen card
    // goes back to normal.
    if (_chosen != &card) choose(nullptr);
    _chosen = nullptr;
    _drag = Drag{&card, makeLine()};
    container->addChild(_drag->line);
}

void CardLinker::aim(Card* target) {
    if (target == _drag->target) return;
    if (_drag->target) _drag->target->showNormal();
    if (target) target->showChosen();
    _drag->target = target;
}

CardLinker::Drag CardLinker::endDrag() {
    // A copy, because aim(nullptr) clears the target and the caller still needs it.
    const Drag drag = *_drag;
    aim(nullptr);
    _drag.reset();
    drag.line->removeFromParent(true);
    showLinesBut(*drag.from, {});
    drag.from->showNormal();
    return drag;
}

void CardLinker::onEnded(Card& card, bool isCancelled) {
    if (_drag) {
        const Drag drag = endDrag();
        // The old line on this side goes even when the drop hits no card, so dragging into the
        // open takes a line away.
        removeLine(card.sides[drag.direction].line);
        if (drag.target && !isCancelled) connectCards(card, *drag.target);
    } else if (isCancelled) {
        // The press had made the card look chosen; only the card that really is chosen keeps that
        // look.
        if (_chosen != &card) card.showNormal();
        return;
    } else {
        onTap(card);
    }
    // Runs while _lastClicked still names the card clicked before.
    onCardClicked(card);
    _lastClicked = &card;
}

void CardLinker::onTap(Card& card) {
    playEffect(_chosen == &card ? Effect::DESELECT : Effect::SELECT);
    if (_chosen == &card) return choose(nullptr);
    rt::LastTap::current().changeMeaning();
    // A tap on a card that is no neighbour moves the choice there. If it is a neighbour but a
    // facing side is closed, the old choice stays and the tapped card goes back to normal.
    if (!_chosen || !areNeighbours(*_chosen, card)) return choose(&card);
    if (!mayLink(*_chosen, card)) return card.showNormal();
    // _chosen is emptied before connecting, because connectCards may choose a card itself.
    connectCards(*std::exchange(_chosen, nullptr), card);
}

Card* CardLinker::cardAt(QPointF point) const {
    const rt::DisplayObject::Ptr hit = container->hitTest(point, true);
    if (!hit) return nullptr;
    // The hit may be a part within a card, so the card that contains it is looked for.
    const auto found =
        std::ranges::find_if(_cards, [&](const Card::Ptr& card) { return hit->isInside(*card); });
    return found == _cards.end() ? nullptr : found->get();
}

void CardLinker::choose(Card* card) {
    if (_chosen) _chosen->showNormal();
    _chosen = card;
    if (card && card->look() != Card::Look::CHOSEN) card->showChosen();
}

void CardLinker::connectCards(Card& one, Card& other) {
    Card& before = one.column < other.column ? one : other;
    Card& after = one.column < other.column ? other : one;
    // A side holds one line at most, so the lines on both facing sides make way.
    removeLine(before.sides[Card::AFTER].line);
    removeLine(after.sides[Card::BEFORE].line);

    const LineView::Ptr line = _lines.emplace_back(makeLine());
    line->cardBefore = &before;
    line->cardAfter = &after;
    before.sides[Card::AFTER].line = after.sides[Card::BEFORE].line = line.get();
    line->lay(before.pointOf(Card::AFTER), after.pointOf(Card::BEFORE));
    // Place 0 puts the line beneath the cards.
    container->addChildAt(line, 0);

    // A card with a link still to make stays chosen, ready for the next tap. If both have one, the
    // later card wins: choosing it sets the first back to normal.
    for (Card* card : {&before, &after})
        card->isFullyLinked() ? card->showNormal() : choose(card);
}

void CardLinker::removeLine(LineView* line) {
    if (!line) return;
    // Both cards must forget the line before it leaves _lines, which may hold the last reference
    // to it; that is why the erasing comes last.
    line->cardBefore->sides[Card::AFTER].line = line->cardAfter->sides[Card::BEFORE].line = nullptr;
    line->cardBefore->showNormal();
    line->cardAfter->showNormal();
    line->removeFromParent(true);
    std::erase_if(_lines, [line](const LineView::Ptr& kept) { return kept.get() == line; });
}

void CardLinker::letGo() {
    if (_drag) endDrag();
    // The held card has to be asked for before letGo gives it up.
    if (const auto held = std::static_pointer_cast<Card>(_finger.held())) held->showNormal();
    _finger.letGo();
    choose(nullptr);
}

bool CardLinker::judge() {
    letGo();
    for (const LineView::Ptr& line : _lines)
        line->isCorrect() ? line->showRight() : line->showWrong();
    for (const Card::Ptr& card : _cards)
        card->updateStatus();
    // Judges the lines that are there: a single wrong one makes it false, and with no lines it is
    // true.
    return std::ranges::all_of(_lines, &LineView::isCorrect);
}

void CardLinker::showWrongLines(bool areShown) {
    for (const LineView::Ptr& line : _lines)
        if (!line->isCorrect()) line->setVisible(areShown);
}

void CardLinker::dropWrongLines() {
    // Walks over a copy, because removeLine erases from _lines.
    for (const LineView::Ptr& line : std::vector(_lines))
        if (!line->isCorrect()) removeLine(line.get());
}

void CardLinker::retire() {
    letGo();
    // Each removeLine shortens _lines, so the loop ends.
    while (!_lines.empty())
        removeLine(_lines.back().get());
    for (const Card::Ptr& card : _cards)
        card->hideConnectSigns();
    // From now on mayGrab refuses the cards, until reset.
    _isRetired = true;
}

void CardLinker::reset() {
    // Clears lines, drag and choice first; the retired state that this sets is taken back at the
    // end.
    retire();
    for (const Card::Ptr& card : _cards)
        card->reset();
    _lastClicked = nullptr;
    _isRetired = false;
}

}  // namespace orvel::cardMatching
