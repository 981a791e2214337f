/*
 * Keeps the looks of a card in step with the lines on its two sides. The block is set first, the
 * points are placed beside it, and from then on a null point means that there is no neighbour on
 * that side. Lines are only read here: they pick the frames of the points and, once no side lacks
 * one, the verdict.
 */
#include "orvel/sceneBehaviors/cardMatching/cards/BaseCardView.h"

#include "orvel/sceneBehaviors/cardMatching/cards/LineView.h"
#include "plumo/UIHelper.h"

namespace orvel::cardMatching {

namespace {

using plumo::UIHelper;

// The order is that of the frames in the point's movie, as the values go straight to
// setCurrentFrame().
enum PointFrame { OPEN, LINKED, MISLINKED };

constexpr double SHADOW = 4;
constexpr double LEFT_POINT_DISTANCE = 15;
constexpr double RIGHT_POINT_DISTANCE = 13;

}  // namespace

bool BaseCardView::isFullyLinked() const {
    // A side without a point counts as linked, so a card in an outer column needs just one line.
    return std::ranges::all_of(sides, [](const Side& side) { return !side.point || side.line; });
}

QPointF BaseCardView::pointOf(Direction direction) const {
    // The side must have a point; callers may not ask for one that keepPoints() took away.
    const rt::MovieClip& point = *sides[direction].point;
    return transformation().map(QPointF(point.x(), point.y()));
}

void BaseCardView::setBg(const SceneHelperPlugin::Textures& textures) {
    if (mBg) mBg->removeFromParent(true);
    mBg = std::make_shared<rt::MovieClip>(textures);
    // A texture 204 wide is put at -100, so that the 200 without SHADOW lie evenly about the
    // origin.
    mBg->setX(UIHelper::half(SHADOW - mBg->width()));
    addChildAt(mBg, 0);
}

// Needs setBg() first, since the places are reckoned from the block.
void BaseCardView::keepPoints(bool hasLeft, bool hasRight) {
    const auto pointAt = [this](const QString& name, bool isKept, double x) {
        const auto point = getItem<rt::MovieClip>(name);
        point->setPosition(x, UIHelper::half(mBg->height() - SHADOW));
        if (!isKept) point->removeFromParent();
        return isKept ? point : nullptr;
    };
    sides[BEFORE].point = pointAt("leftPointMC", hasLeft, mBg->x() - LEFT_POINT_DISTANCE);
    sides[AFTER].point =
        pointAt("rightPointMC", hasRight, mBg->x() + mBg->width() + RIGHT_POINT_DISTANCE);
}

void BaseCardView::showPoints(bool areShown) {
    for (const Side& side : sides)
        if (side.point) side.point->setVisible(areShown);
}

void BaseCardView::show(Look look) {
    _look = look;
    mBg->setCurrentFrame(look);
}

void BaseCardView::showNormal() {
    show(Look::NORMAL);
    for (const Side& side : sides)
        if (side.point) side.point->setCurrentFrame(side.line ? LINKED : OPEN);
}

void BaseCardView::showChosen() {
    show(Look::CHOSEN);
    for (const Side& side : sides)
        if (side.point) side.point->setCurrentFrame(LINKED);
}

void BaseCardView::updateStatus() {
    // Past this test each side with a point also has a line, which the loop relies on.
    if (!isFullyLinked()) return;
    bool isRight = true;
    for (Side& side : sides) {
        if (!side.point) continue;
        side.isOpen = !side.line->isCorrect();
        side.point->setCurrentFrame(side.isOpen ? MISLINKED : LINKED);
        isRight &= !side.isOpen;
    }
    show(isRight ? mRightLook : Look::WRONG);
    // A card that is wrong can still be touched, so that it can be linked again.
    setTouchable(!isRight);
}

void BaseCardView::reset() {
    // The lines must be gone by now, or showNormal() would still give their points the LINKED
    // frame.
    for (Side& side : sides)
        side.isOpen = true;
    showPoints(true);
    showBg();
    showNormal();
    setTouchable(true);
    setVisible(true);
}

}  // namespace orvel::cardMatching
