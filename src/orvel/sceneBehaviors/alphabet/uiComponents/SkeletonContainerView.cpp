/*
 * Shows a letter's movie in a small frame and reports taps on it. The blue background marks the
 * chosen thumbnail and is hidden at creation; the movie comes later, through addSkeletonMovie.
 */
#include "orvel/sceneBehaviors/alphabet/uiComponents/SkeletonContainerView.h"

#include "orvel/sceneBehaviors/common/utils/Fitting.h"
#include "orvel/sceneBehaviors/common/utils/Release.h"

namespace orvel::alphabet {
namespace {

constexpr QRectF TAP_AREA{0, 0, 67.5, 67.5};
constexpr QRectF PICTURE{5, 11.5, 67.5, 54.5};

}  // namespace

void SkeletonContainerView::onCreateComplete() {
    mBgBlue = getItem("blueImg");
    showNormal();
    rt::DisplayObject& white = *getItem("whiteImg");
    onRelease(white, _life, [this, &white](const rt::Touch& touch) {
        // Measured in the white image's coordinates: a finger lifted at x = 70 is past 67.5 and
        // does not count.
        if (TAP_AREA.contains(touch.location(white))) dispatchEventWith(CLICKED, true);
    });
}

void SkeletonContainerView::addSkeletonMovie(const plumo::SUSkeletonMovie::Ptr& movie) {
    if (mSkeletonMovie) mSkeletonMovie->removeFromParent(true);
    mSkeletonMovie = movie;
    if (!movie) return;
    stretchInto(*movie, PICTURE);
    addChild(movie);
}

}  // namespace orvel::alphabet
