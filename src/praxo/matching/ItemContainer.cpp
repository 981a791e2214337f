/*
 * Builds two columns of cards and sets the question line above them. The cards are made anew for
 * each call of createItems and dropped by removeAll, while the question line stays and is only
 * moved.
 */
#include "praxo/matching/ItemContainer.h"

namespace praxo::matching {

namespace {

constexpr double YMIN = 230;
constexpr double HDIS = 65;
constexpr int FEW_ROWS = 4;  // start a row lower
constexpr double QUESTION_LIFT = 30;
constexpr double FONT_SIZE = 25;

}  // namespace

void ItemContainer::onCreateComplete() {
    SlidingContainer::onCreateComplete();
    // The place from the layout is kept, as createItems may lift the line and later has to put it
    // back.
    _questionY = txtQuestion()->y();
    layer()->addChild(txtQuestion());
}

void ItemContainer::createItems(shellui::SUComponentFactory& factory, int rows, bool isWord) {
    const auto createWitem = [&](const QString& component, int row) {
        const auto card = factory.createComponetByName<WordItem>(component);
        // Four rows stand at 295, 360, 425 and 490; five start at 230 and also end at 490; six end
        // at 555.
        card->setY(YMIN + HDIS * (rows <= FEW_ROWS ? row + 1 : row));
        card->textField()->setHAlign(isWord ? "center" : "left");
        layer()->addChild(card);
        return card;
    };
    for (int row = 0; row < rows; ++row) {
        _left.push_back(createWitem("leftCard", row));
        _right.push_back(createWitem("rightCard", row));
    }
    // The fullest board needs more room above, so its question moves up by 30. Other sizes return
    // it to its first place.
    txtQuestion()->setY(rows == MOST_ROWS ? _questionY - QUESTION_LIFT : _questionY);
}

board::Cards ItemContainer::cards() const {
    board::Cards cards(_left.begin(), _left.end());
    cards.insert(cards.end(), _right.begin(), _right.end());
    return cards;
}

void ItemContainer::setFontSize() {
    board::shareFontSize(cards(), FONT_SIZE);
}

void ItemContainer::removeAll() {
    for (const auto& card : cards())
        card->removeFromParent(true);
    // createItems appends to these columns, so they must be empty before the next exercise is
    // dealt.
    _left.clear();
    _right.clear();
}

}  // namespace praxo::matching
