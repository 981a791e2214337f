/*
 * Gives a slot the dotted outline of its card. The first time a card comes in, its width places
 * the right end and sets the length of the upper and lower lines. The outline hides when a card is
 * added and shows again when one is removed. Other children pass through without touching it.
 */
#include "orvel/sceneBehaviors/unscrambleTheSentence/uiComponents/SentenceCardContainerView.h"

#include "plumo/ShapeUtil.h"

namespace orvel::unscrambleTheSentence {

namespace {

/// What the two ends take of the card's width.
constexpr double LESS_WIDTH = 50;
constexpr double DOTTED_LINE_LENGTH = 6;
constexpr double RIGHT_END_INSET = 8;
constexpr double UPPER_LINE_Y = 3;

}  // namespace

void SentenceCardContainerView::addChildAt(const rt::DisplayObject::Ptr& child, int index) {
    SUContainer::addChildAt(child, index);
    const auto card = std::dynamic_pointer_cast<SentenceCardView>(child);
    if (!card) return;
    // The exchange yields the card's former slot, so a card that already had one adds no second
    // pair of lines.
    if (!std::exchange(card->originContainer, this)) buildOutline(card->width());
    card->setPosition(0, 0);
    _outline->setVisible(false);
}

void SentenceCardContainerView::removeChildAt(int index, bool dispose) {
    // Asked before the removal, while the index still leads to the card.
    if (std::dynamic_pointer_cast<SentenceCardView>(getChildAt(index))) _outline->setVisible(true);
    SUContainer::removeChildAt(index, dispose);
}

void SentenceCardContainerView::buildOutline(double cardWidth) {
    const rt::DisplayObject::Ptr rightEnd = _outline->getItem("rightDottedLine");
    rightEnd->setX(cardWidth - RIGHT_END_INSET);
    // A card 120 wide gets lines of 70 that start at x 25; at 50 or less no length is left.
    if (cardWidth <= LESS_WIDTH) return;
    for (const double y : {UPPER_LINE_Y, rightEnd->height() + 1}) {
        const auto line = plumo::ShapeUtil::getDottedLine(cardWidth - LESS_WIDTH,
                                                          DOTTED_LINE_LENGTH, DOTTED_LINE_LENGTH);
        line->setPosition(LESS_WIDTH / 2, y);
        _outline->addChildAt(line, 0);
    }
}

}  // namespace orvel::unscrambleTheSentence
