/*
 * Gives each look of an item its frame of the block's movie clip, on top of what the base class
 * does to point and line. The clip is made in onInit(), so no look may be set before that.
 */
#include "orvel/sceneBehaviors/pointMatching/uiComponents/BlockItemView.h"

#include "plumo/UIHelper.h"

namespace orvel::pointMatching {

using plumo::UIHelper;

constexpr double POINT_Y_ABOVE = -20;
constexpr double POINT_X_BEFORE = -25;

void BlockItemView::onInit() {
    // Creates mPointImage, whose size is needed below.
    BaseItemView::onInit();
    mBgMovieClip = std::make_shared<rt::MovieClip>(
        mSceneHelperPlugin->createCommonBlockTexturesWithAllType(mSize.width(), mSize.height()));
    // Centred over the block: a block 120 wide with a point 20 wide puts the point at x = 50, y =
    // -20.
    const QPointF above(UIHelper::half(mBgMovieClip->width() - mPointImage->width()),
                        POINT_Y_ABOVE);
    const QPointF before(POINT_X_BEFORE,
                         UIHelper::half(mBgMovieClip->height() - mPointImage->height()));
    setItem(mBgMovieClip, _axis == Qt::Horizontal ? above : before);
}

void BlockItemView::showNormal() {
    BaseItemView::showNormal();
    mBgMovieClip->setCurrentFrame(CommonBlock::NORMAL);
}

void BlockItemView::showSelected() {
    BaseItemView::showSelected();
    mBgMovieClip->setCurrentFrame(CommonBlock::CHOSEN);
}

void BlockItemView::showRight() {
    BaseItemView::showRight();
    mBgMovieClip->setCurrentFrame(CommonBlock::PLAIN);
}

void BlockItemView::showError() {
    BaseItemView::showError();
    mBgMovieClip->setCurrentFrame(CommonBlock::WRONG);
}

void BlockItemView::hideBg() {
    BaseItemView::hideBg();
    mBgMovieClip->setVisible(false);
}

void BlockItemView::reset() {
    BaseItemView::reset();
    mBgMovieClip->setVisible(true);
    // Must follow the base call, which reaches the override of showNormal() and sets the NORMAL
    // frame.
    mBgMovieClip->setCurrentFrame(CommonBlock::PLAIN);
}

}  // namespace orvel::pointMatching
