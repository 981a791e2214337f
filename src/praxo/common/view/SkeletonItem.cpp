/*
 * Fits exercise pictures into a frame and lets an option hold one at a time. addImg() removes the
 * former picture before it fits the new one, and play and stop do nothing while there is none.
 */
#include "praxo/common/view/SkeletonItem.h"

namespace praxo {

void fitPicture(shellui::SUSkeletonMovie& movie, const QRectF& frame, double share) {
    constexpr double drawn = SkeletonItem::BASE_W;
    const double size = frame.width() * share;
    movie.clearFadeInTime();
    movie.setTouchable(false);
    // The size is compared with the drawn 300, so an earlier scale must go first.
    movie.setScale(1);
    const bool reachesTheEdge = movie.width() >= drawn || movie.height() >= drawn;
    if (reachesTheEdge) movie.setClipRect(QRectF(0, 0, drawn - 1, drawn - 1));
    movie.setScale(size / drawn);
    // For a frame 200 wide and a share of 0.89 the picture is 178 wide and the margin 11 - 1 = 10.
    // The same margin serves both directions, which takes the frame to be square.
    const double margin = (frame.width() - size) / 2 - 1;
    movie.setPosition(frame.x() + margin, frame.y() + margin);
}

void SkeletonItem::addImg(const shellui::SUSkeletonMovie::Ptr& movie) {
    setFilter(nullptr);
    removeMovie();
    _movie = movie;
    if (!movie) return;
    fitPicture(*movie, getItem("bg")->getBounds(), pictureShare);
    addChild(movie);
}

void SkeletonItem::clearContent() {
    OptionItem::clearContent();
    removeMovie();
}

void SkeletonItem::playChild() {
    if (_movie) _movie->play();
}

void SkeletonItem::stopChild() {
    if (_movie) _movie->stop();
}

void SkeletonItem::removeMovie() {
    if (const auto movie = std::exchange(_movie, nullptr)) movie->removeFromParent(true);
}

}  // namespace praxo
