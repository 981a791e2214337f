/*
 * Holds at most one left and one right half of a picture and lights the place a half may take.
 * highlightAt sets the visibility that checkIfMatch reads, so it has to run first; take then
 * stores and aligns the half. Once both are held, enterMatchingStage gives the slot their question
 * and fades it in, and resetStatus empties it.
 */
#include "orvel/sceneBehaviors/completePuzzlesAndMatch/uiComponent/PuzzleImageItemView.h"

namespace orvel::completePuzzlesAndMatch {

constexpr QPointF HALF_INSET{1, 1};

void PuzzleImageItemView::onInitChildren() {
    PictureItemView::onInitChildren();
    imgDashLineBG = getItem("imgDashLineBG");
    _highlights = {getItem("imgLeftDown"), getItem("imgRightDown")};
}

void PuzzleImageItemView::setBackground(const rt::MovieClip::Ptr& background) {
    PictureItemView::setBackground(background);
    showStage(false);
}

void PuzzleImageItemView::showStage(bool isMatching) {
    imgDashLineBG->setVisible(!isMatching);
    imgWhiteCircle->setVisible(isMatching);
    mcBackground->setVisible(isMatching);
}

void PuzzleImageItemView::highlightAt(QPointF global, Side side) {
    const QRectF place = _highlights[side]->getBounds(this);
    _highlights[side]->setVisible(!_halves[side] && place.contains(globalToLocal(global)));
}

void PuzzleImageItemView::clearHighlights() {
    for (const auto& highlight : _highlights)
        highlight->setVisible(false);
}

// The highlight left lit by highlightAt is the only test of place here. A half on the other side
// must carry the same question object.
bool PuzzleImageItemView::checkIfMatch(const PuzzleItemView& half) const {
    const PuzzleItemView::Ptr& other = _halves[half.side() == LEFT ? RIGHT : LEFT];
    return _highlights[half.side()]->visible() && (!other || other->data() == half.data());
}

// Gives the middle, not the corner. A right half ends flush with the frame: in one 300 wide, a
// half 160 wide gets x = 300 - 80 = 220.
QPointF PuzzleImageItemView::placeFor(const PuzzleItemView& half) const {
    if (half.side() == RIGHT)
        return {imgDashLineBG->width() - half.width() / 2, imgDashLineBG->height() / 2};
    return _highlights[LEFT]->getBounds(this).topLeft() + QPointF(half.width(), half.height()) / 2;
}

void PuzzleImageItemView::take(const PuzzleItemView::Ptr& half) {
    _halves[half->side()] = half;
    half->setMiddle(QPointF(x(), y()) + placeFor(*half) + HALF_INSET);
    half->setRotation(0);
    if (!isFull()) return;
    playEffect(Effect::CORRECT);
    for (const PuzzleItemView::Ptr& each : _halves)
        each->userSquareMask();
}

void PuzzleImageItemView::giveUp(const PuzzleItemView& half) {
    // Compares the object itself, so that another half of that side does not push out the one
    // held.
    if (_halves[half.side()].get() == &half) _halves[half.side()] = nullptr;
}

void PuzzleImageItemView::enterMatchingStage(double seconds) {
    setData(_halves[LEFT]->data());
    showStage(true);
    parent()->setChildIndex(rt::shared(this), parent()->numChildren() - 1);
    setAlpha(0);
    // The right half has been hidden since take; the left one goes only when the fade-in is over.
    steps()
        .tween(rt::shared(this), seconds, {{"alpha", 1}})
        .then([this] { _halves[LEFT]->setVisible(false); })
        .run();
}

void PuzzleImageItemView::resetStatus() {
    PictureItemView::resetStatus();
    setData(nullptr);
    removePicture();
    _halves = {};
    clearHighlights();
    showStage(false);
    setAlpha(1);
}

}  // namespace orvel::completePuzzlesAndMatch
