/*
 * Draws a line as a stretched bar whose colour and thickness show its state, and judges it by the
 * questions of the two cards at its ends.
 */
#include "orvel/sceneBehaviors/cardMatching/cards/LineView.h"

#include "orvel/sceneBehaviors/cardMatching/cards/BaseCardView.h"
#include "runtime/display/Bar.h"

namespace orvel::cardMatching {

constexpr double NORMAL_THICKNESS = 2;
constexpr double JUDGED_THICKNESS = 3;
/// Above and below the line in its picture.
constexpr double CLEAR_ROWS = 2;

void LineView::onCreateComplete() {
    _bar = getItem<plumo::SUFScale9Image>("lineScale9Img");
    _bar->setColor(BLUE);
    // Keeps the line from taking touches meant for the cards.
    setTouchable(false);
}

bool LineView::isCorrect() const {
    // A line with a loose end is not correct; otherwise both cards must belong to the same
    // question.
    return cardBefore && cardAfter && cardBefore->index == cardAfter->index;
}

void LineView::lay(QPointF begin, QPointF end) {
    rt::layBar(*_bar, begin, end);
}

void LineView::show(quint32 color, double thickness) {
    _bar->setColor(color);
    // The bar's height includes the clear rows: 2 becomes 4, and a judged 3 becomes 5.
    _bar->setHeight(thickness + CLEAR_ROWS);
}

void LineView::showNormal() {
    show(normalColor, NORMAL_THICKNESS);
}

void LineView::showRight() {
    show(BLUE, JUDGED_THICKNESS);
}

void LineView::showWrong() {
    show(RED, JUDGED_THICKNESS);
}

}  // namespace orvel::cardMatching
