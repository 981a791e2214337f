/*
 * Shows an item's state at its point and lays its line to a partner. The look and the joined flag
 * choose one of three points, so setJoined() has to come before showLook(). The line moves into
 * the parent when first drawn, and stays there until lineHidden().
 */
#include "praxo/board/PairItem.h"

#include "runtime/display/Bar.h"
#include "runtime/display/MovieClip.h"

namespace praxo::board {

void PairItem::showLook(Look look) {
    Card::showLook(look);
    const bool isWrong = look == Look::Wrong;
    // A joined item in its normal look is not free, so it keeps the blue point.
    const bool isFree = look == Look::Normal && !_isJoined;
    getItem("pointwhite")->setVisible(isFree);
    getItem("pointblue")->setVisible(!isFree && !isWrong);
    getItem("pointgray")->setVisible(isWrong);
    if (const auto line = getItem<rt::MovieClip>("line")) line->setCurrentFrame(isWrong ? 1 : 0);
}

void PairItem::WrongShow(int step) {
    if (const auto line = getItem("line")) line->setVisible(step % 2 == 0);
}

void PairItem::drawLine(const PairItem& partner) {
    const auto line = getItem("line");
    if (!line->parent()) parent()->addChildAt(line, 0);
    line->setVisible(true);
    rt::layBar(*line, point(), partner.point(), Qt::Vertical);
}

void PairItem::lineHidden() {
    if (const auto line = getItem("line")) line->removeFromParent();
}

QRectF PairItem::pointArea() const {
    return getItem("pointwhite")->getBounds().translated(corner());
}

bool PairItem::isUnder(QPointF finger) const {
    // The point may lie outside the frame, and touching it counts as well.
    return area().contains(finger) || pointArea().contains(finger);
}

}  // namespace praxo::board
