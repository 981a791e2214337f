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
    addChild(_arrow);
    _cards.insert(index < 0 ? _cards.end() : _cards.begin() + index, card);
    tellCount();
}

void AnswerContainer::removeChildAt(int index, bool dispose) {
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
        if (place.x() + card->width() > MAX_X) place = {BEGIN.x(), place.y() + GAP_Y};
        card->setPosition(place);
        place.rx() += card->width();
    }
    if (!_cards.empty()) _bg->setHeight(place.y() + _cards.back()->height() + BELOW_CARDS);
}

void AnswerContainer::reset() {
    _bg->setHeight(EMPTY_HEIGHT);
    for (const SentenceCardView::Ptr& card : std::vector(_cards))
        card->goHome();
}

bool AnswerContainer::isBeforeBreak(int index) const {
    return index + 1 < std::ssize(_cards) && _cards[index + 1]->y() > _cards[index]->y();
}

int AnswerContainer::getCardIndex(QPointF point) const {
    for (int i = 0; i < std::ssize(_cards); ++i) {
        const QPointF centre = _cards[i]->centerPoint();
        if (point.y() > centre.y() + _cards[i]->height()) continue;
        if (point.x() < centre.x()) return i;
        if (isBeforeBreak(i)) return i + 1;
    }
    return int(_cards.size());
}

void AnswerContainer::setArrowPosition(QPointF point) {
    QPointF seam = BEGIN;
    if (const int before = getCardIndex(point) - 1; before >= 0) {
        const SentenceCardView& card = *_cards[before];
        const bool opensRow = isBeforeBreak(before) && point.x() < card.centerPoint().x();
        seam = opensRow ? QPointF(_cards[before + 1]->x(), _cards[before + 1]->y())
                        : QPointF(card.x() + card.width(), card.y());
    }
    seam += ARROW_OFFSET;
    _arrow->setPosition(seam);
}

void AnswerContainer::dispose() {
    onCardNumberChangeCallback = {};
    SUContainer::dispose();
}

}  // namespace orvel::unscrambleTheSentence
