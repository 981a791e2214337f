/*
 * Shows one half of a question's picture by drawing all of it through a mask, which is either the
 * jigsaw shape or a square. build makes the parts and has to come before the calls that use them.
 * userSquareMask turns a joined pair into one square picture; resetStatus undoes that but leaves
 * the position to backToPuzzleItemPool.
 */
#include "orvel/sceneBehaviors/completePuzzlesAndMatch/uiComponent/PuzzleItemView.h"

#include "plumo/UIHelper.h"

namespace orvel::completePuzzlesAndMatch {

namespace {

using plumo::UIHelper;

constexpr double SQUARE = 110;

rt::DisplayObject::Ptr whiteSquare() {
    return std::make_shared<rt::Quad>(SQUARE, SQUARE, 0xFFFFFF);
}

}  // namespace

void PuzzleItemView::build(Side side, const QuestionVO::Ptr& question) {
    _side = side;
    _data = question;
    const QString own = side == LEFT ? "imgLeft" : "imgRight";
    const QString other = side == LEFT ? "imgRight" : "imgLeft";
    imgDownBG = getItem<rt::Image>(own + "Down");
    imgCoolMask = getItem<rt::Image>(own + "Mask");
    // The layout brings the parts of both sides, so those of the other side are disposed of.
    for (const char* part : {"Down", "Mask"})
        getItem(other + part)->removeFromParent(true);
    _shape = HalfShape(*imgCoolMask);

    _box = {0, 0, imgDownBG->width(), imgDownBG->height()};
    setWidth(_box.width());
    setHeight(_box.height());
    // With the pivot at the centre, x and y name the middle and the half turns about it, as
    // middle() and setMiddle need.
    setPivotX(UIHelper::half(_box.width()));
    setPivotY(UIHelper::half(_box.height()));

    quadSquareMask = whiteSquare();
    addChildAt(quadSquareMask, getChildIndex(imgCoolMask.get()) + 1);
    addPicture();
    showSquare(false);
}

/// Each half holds all of it.
void PuzzleItemView::addPicture() {
    pmdPuzzleItem = std::make_shared<rt::PixelMask>(false);
    addChildAt(pmdPuzzleItem, getChildIndex(imgDownBG.get()));
    const auto picture = movieOf(_data->questionStem->imagePath);
    // Without a picture the PixelMask stays empty; the height test also keeps the division below
    // from dividing by zero.
    if (!picture || picture->height() <= 0) return;
    picture->setScale(_box.height() / picture->height());
    // Aligns the right edges: with a mask 70 wide and a picture 110 wide, x is -40 and the left 40
    // fall outside.
    if (_side == RIGHT) picture->setX(imgCoolMask->width() - picture->width());
    pmdPuzzleItem->addChild(picture);
}

/// The shape is the picture's ground, and a copy of it the mask.
void PuzzleItemView::showSquare(bool isSquare) {
    imgCoolMask->setVisible(!isSquare);
    quadSquareMask->setVisible(isSquare);
    pmdPuzzleItem->setMask(isSquare ? whiteSquare()
                                    : std::make_shared<rt::Image>(imgCoolMask->texture()));
}

void PuzzleItemView::backToPuzzleItemPool() {
    setMiddle(positionInPool);
    setRotation(rotationInPool);
}

void PuzzleItemView::userSquareMask() {
    setTouchable(false);
    _side == LEFT ? showSquare(true) : setVisible(false);
}

void PuzzleItemView::resetStatus() {
    showSquare(false);
    setHeld(false);
    setVisible(true);
    setTouchable(true);
}

rt::DisplayObject::Ptr PuzzleItemView::hitTest(QPointF point, bool) {
    return visible() && _shape.contains(point) ? rt::shared(this) : nullptr;
}

}  // namespace orvel::completePuzzlesAndMatch
