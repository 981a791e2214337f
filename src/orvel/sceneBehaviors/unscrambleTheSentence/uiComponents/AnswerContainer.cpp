/*
 * Keeps the cards of the growing sentence in order, wraps them into rows and finds where a held
 * card would go. _cards holds the reading order, apart from the order of the children. addCard()
 * and removeChildAt() keep that list in step and report its size, but leave the positions to
 * rearrange(). getCardIndex() and the arrow rely on those positions, so it must run after each
 * change.
 */
#include "orvel/sceneBehaviors/unscrambleTheSentence/uiComponents/AnswerContainer.h"

namespace orvel::unscrambleTheSentence {

namespace {

constexpr QPointF BEGIN{20, 7};
constexpr double MAX_X = 914;
constexpr double GAP_Y = 70;
constexpr double BELOW_CARDS = 4;
constexpr double EMPTY_HEIGHT = 80;
/// From the upper end of the seam between two cards.
constexpr QPointF ARROW_OFFSET{-20, -40};

}  // namespace

void AnswerContainer::onCreateComplete() {
    _arrow = getItem("arrowImg");
    _bg = getItem("answerBgScale9Img");
}

void AnswerContainer::addCard(const SentenceCardView::Ptr& card, int index) {
    addChild(card);
    // Added again to stay on top of the new card.
    addChild(_arrow);
    _cards.insert(index < 0 ? _cards.end() : _cards.begin() + index, card);
    tellCount();
}

void AnswerContainer::removeChildAt(int index, bool dispose) {
    // Looked up before the base class removes it, when the index would mean another child. The
    // arrow isn't in _cards, so its removal reports nothing.
    const bool isCard = std::erase(_cards, getChildAt(index));
    SUContainer::removeChildAt(index, dispose);
    if (isCard) tellCount();
}

void AnswerContainer::tellCount() const {
    if (onCardNumberChangeCallback) onCardNumberChangeCallback(int(_cards.size()));
}

void AnswerContainer::rearrange() {
    QPointF place = BEGIN;
    for (const SentenceCardView::Ptr& card : _cards) {
        // A card 300 wide at x 700 would end at 1000, past 914, so it starts the next row at 20,
        // 70 lower.
        if (place.x() + card->width() > MAX_X) place = {BEGIN.x(), place.y() + GAP_Y};
        card->setPosition(place);
        place.rx() += card->width();
    }
    // An empty line keeps its height here; reset() is what shrinks it.
    if (!_cards.empty()) _bg->setHeight(place.y() + _cards.back()->height() + BELOW_CARDS);
}

void AnswerContainer::reset() {
    _bg->setHeight(EMPTY_HEIGHT);
    // Walks a copy, as a card that goes home leaves _cards through removeChildAt().
    for (const SentenceCardView::Ptr& card : std::vector(_cards))
        card->goHome();
}

double AnswerContainer::rowAt(double y) const {
    // The height of 80 gives one row and 150 gives two. It must not fall below 70, as the clamp
    // needs at least one row.
    const int rows = int(_bg->height() / GAP_Y);
    const int nearest = qRound((y - BEGIN.y()) / GAP_Y);
    // With one row each y gives 7. With two, a y of 60 rounds to the second row, 77.
    return BEGIN.y() + GAP_Y * std::clamp(nearest, 0, rows - 1);
}

int AnswerContainer::getCardIndex(QPointF point) const {
    const double row = rowAt(globalToLocal(point).y());
    // Counts the cards that come before the point: those in higher rows, and those in its row
    // whose centre it has reached. Tops can be compared exactly, as rearrange() and rowAt() build
    // them from the same steps.
    return int(std::ranges::count_if(_cards, [&](const SentenceCardView::Ptr& card) {
        return card->y() < row || (card->y() == row && card->centerPoint().x() <= point.x());
    }));
}

void AnswerContainer::setArrowPosition(QPointF point) {
    QPointF seam(BEGIN.x(), rowAt(globalToLocal(point).y()));
    if (const int index = getCardIndex(point); index > 0) {
        const SentenceCardView& before = *_cards[index - 1];
        // If the card before ends the row above, the arrow stays at the start of this row.
        if (before.y() == seam.y()) seam.setX(before.x() + before.width());
    }
    _arrow->setPosition(seam + ARROW_OFFSET);
}

void AnswerContainer::dispose() {
    // Cleared first, so that cards removed during disposal no longer call the owner.
    onCardNumberChangeCallback = {};
    SUContainer::dispose();
}

}  // namespace orvel::unscrambleTheSentence
