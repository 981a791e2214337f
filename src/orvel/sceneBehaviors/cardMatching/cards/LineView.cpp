#include "orvel/sceneBehaviors/cardMatching/cards/LineView.h"

#include "orvel/sceneBehaviors/cardMatching/cards/BaseCardView.h"
#include "runtime/display/Bar.h"

namespace orvel::cardMatching {

constexpr quint32 BLUE = 0x32C8ED;
constexpr quint32 RED = 0xFF0000;
constexpr double JUDGED_THICKNESS = 3;

void LineView::onCreateComplete() {
    _bar = getItem<plumo::SUFScale9Image>("lineScale9Img");
    _bar->setColor(BLUE);
    setTouchable(false);
}

bool LineView::isCorrect() const {
    return cardBefore && cardAfter && cardBefore->index == cardAfter->index;
}

void LineView::lay(QPointF begin, QPointF end) {
    rt::layBar(*_bar, begin, end);
}

void LineView::showVerdict() {
    _bar->setColor(isCorrect() ? BLUE : RED);
    _bar->setHeight(JUDGED_THICKNESS);
}

}  // namespace orvel::cardMatching
