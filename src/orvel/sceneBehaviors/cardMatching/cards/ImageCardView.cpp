/*
 * Adds a picture to a card and ties it to the card's look: it plays once when chosen, stops at any
 * other look, and may turn grey when wrong. The picture must be set before a look is shown, and
 * the block before the picture.
 */
#include "orvel/sceneBehaviors/cardMatching/cards/ImageCardView.h"

#include "clientlib/shellui/Controls.h"
#include "orvel/sceneBehaviors/common/utils/Release.h"
#include "runtime/display/Filter.h"

namespace orvel::cardMatching {

constexpr double SKELETON_LESS_WIDTH = 5;

void ImageCardView::setSkeletonMovie(const QString& path) {
    if (_picture) _picture->removeFromParent(true);
    const double side = mBg->width() - MARGIN - 2 * SKELETON_LESS_WIDTH;
    // A block 206 wide gives a side of 190, placed from -94.5 to 95.5.
    _picture =
        makeView<SkeletonView>(path, QRectF((1 - side) / 2, SKELETON_LESS_WIDTH + 1, side, side));
    _picture->setTouchable(false);
    addChild(_picture);
}

void ImageCardView::setIsPlayAnimation(bool playsOnTap) {
    // Ends the earlier tap handler, so repeated calls do not stack up and false leaves none.
    _taps.restart();
    if (!playsOnTap) return;
    // A card found right was closed to touches by updateStatus().
    setTouchable(true);
    onRelease(*mBg, _taps, [this] { _picture->play(1); });
}

void ImageCardView::reset() {
    BaseCardView::reset();
    setIsPlayAnimation(false);
}

void ImageCardView::show(Look look) {
    BaseCardView::show(look);
    look == Look::CHOSEN ? _picture->play(1) : _picture->stop();
    const bool isGrey = mTurnsGrey && look == Look::WRONG;
    _picture->setFilter(isGrey ? shellui::greyFilter() : nullptr);
}

}  // namespace orvel::cardMatching
