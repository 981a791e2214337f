/*
 * Puts a question's picture on an item that can be linked, and plays it when the item is released.
 * The picture is made once and kept until removePicture() takes it out; there may be none, so each
 * use checks for null.
 */
#include "orvel/sceneBehaviors/matching/uiComponents/PictureItemView.h"

namespace orvel::matching {

constexpr QSizeF FRAME(7, 7);

plumo::SUSkeletonMovie::Ptr sized(plumo::SUSkeletonMovie::Ptr movie, QSizeF size) {
    if (!movie) return nullptr;
    movie->setWidth(size.width());
    movie->setHeight(size.height());
    return movie;
}

QString PictureItemView::imagePathOf(const QuestionVO& question) const {
    return question.questionStem->imagePath;
}

void PictureItemView::updateProperties() {
    // New data does not replace a picture that is already there; removePicture() has to come
    // first.
    if (mPicture) return;
    const QSizeF block(mcBackground->width(), mcBackground->height());
    // Without a set size, a block of 100 by 80 gets a picture of 93 by 73.
    mPicture = sized(movieOf(imagePathOf(*mData)), pictureSize.value_or(block - FRAME));
    if (mPicture) addChild(mPicture);
}

void PictureItemView::updateLayout() {
    if (mPicture)
        mPicture->setPosition(mcBackground->x() + PHOTO_FRAME_PADDING,
                              mcBackground->y() + PHOTO_FRAME_PADDING);
}

void PictureItemView::removePicture() {
    if (const auto picture = std::exchange(mPicture, nullptr)) picture->removeFromParent(true);
}

void PictureItemView::onTouchHandler(rt::TouchPhase phase, QPointF global) {
    SpiderObjectBaseView::onTouchHandler(phase, global);
    // A drag that ends away from the item does not play its picture.
    if (!mPicture || phase != rt::TouchPhase::Ended || !liesUnder(global)) return;
    mPicture->stop(true);
    mPicture->play(1);
}

void PictureItemView::resetStatus() {
    SpiderObjectBaseView::resetStatus();
    if (mPicture) mPicture->stop(true);
}

}  // namespace orvel::matching
