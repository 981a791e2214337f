/*
 * Builds a square card from a block texture and, where the stem has one, a movie, and lets a
 * release on the card start play().
 */
#include "orvel/sceneBehaviors/sayAndTouch/uiComponents/SkeletonCardView.h"

#include "orvel/sceneBehaviors/common/utils/Fitting.h"
#include "orvel/sceneBehaviors/common/utils/Release.h"

namespace orvel::sayAndTouch {
namespace {

constexpr double PICTURE_SHARE = 0.95;

}  // namespace

void SkeletonCardView::onInit() {
    PageView::onInit();
    addChild(std::make_shared<plumo::SUSImage>(
        mSceneHelperPlugin->createCommonBlockTextures(_side, _side, false).front()));
    setPivotY(_side / 2);
    const plumo::SUSkeletonMovie::Ptr picture = movieOf(_stem->imagePath);
    if (picture) {
        // On a side of 200 the picture takes 190 and starts at 5 + 1 = 6.
        const double side = _side * PICTURE_SHARE, margin = (_side - side) / 2 + 1;
        fitInto(*picture, {margin, margin, side, side});
        picture->setTouchable(false);
        addChild(picture);
    }
    _voice.returnsToStart = true;
    _voice.attach(picture, {soundOf(_stem->soundPath)});
    onRelease(*this, _life, [this] { play(); });
}

void SkeletonCardView::play() {
    // Taken before the voice starts, with stop() as the way for a later taker to silence this
    // card.
    oneSound().take(_life, [this] { stop(); });
    _voice.play();
}

void SkeletonCardView::dispose() {
    stop();
    PageView::dispose();
}

}  // namespace orvel::sayAndTouch
