/*
 * Shows a picture in a square frame that can also serve as a thumbnail to choose. setPath() swaps
 * the movie, touches reach onTouch() only in choose mode, and show() picks one of three
 * backgrounds. The tile is laid out with a side of 300 and gets its size by scaling alone.
 */
#include "orvel/sceneBehaviors/languageStructure/uiComponents/SkeletonContainerView.h"

#include "orvel/sceneBehaviors/common/utils/Fitting.h"
#include "runtime/display/HandCursor.h"

namespace orvel::languageStructure {
namespace {

constexpr double BASE_SIDE_LENGTH = 300;
constexpr QRectF PICTURE{7, 7, 285, 285};

}  // namespace

void SkeletonContainerView::onInit() {
    Thumbnail::onInit();
    showNormal();
    rt::useHandCursor(*this, _life);
    on(rt::events::TOUCH, _life, [this](rt::TouchEvent& event) {
        const auto touch = event.touch(*this);
        if (touch && _isChooseMode) onTouch(*touch);
    });
}

void SkeletonContainerView::setPath(const QString& path) {
    // Stores the new path and compares it with the old one, so the same path again leaves the
    // movie as it is.
    if (std::exchange(_path, path) == path) return;
    if (_movie) _movie->removeFromParent(true);
    _movie = movieOf(path);
    // Without a movie the frame stays empty, and play() and stop() do nothing.
    if (!_movie) return;
    _movie->setTouchable(false);
    stretchInto(*_movie, PICTURE);
    addChild(_movie);
}

void SkeletonContainerView::setChooseMode(bool isChooseMode) {
    _isChooseMode = isChooseMode;
    showNormal();
}

void SkeletonContainerView::setWidth(double width) {
    // A width of 77 gives a scale of 77 / 300, about 0.26.
    setScaleX(width / BASE_SIDE_LENGTH);
}

void SkeletonContainerView::setHeight(double height) {
    setScaleY(height / BASE_SIDE_LENGTH);
}

void SkeletonContainerView::play(int loop) {
    if (_movie) _movie->play(loop);
}

void SkeletonContainerView::stop(bool backToStart) {
    if (_movie) _movie->stop(backToStart);
}

void SkeletonContainerView::show(bool isChosen) {
    getItem("WhiteBgImg")->setVisible(!_isChooseMode);
    getItem("shadowBgImg")->setVisible(_isChooseMode && !isChosen);
    getItem("blueBgImg")->setVisible(_isChooseMode && isChosen);
}

void SkeletonContainerView::onTouch(const rt::Touch& touch) {
    const bool isLifted = touch.phase == rt::TouchPhase::Ended;
    const bool isDown = !isLifted && touch.phase != rt::TouchPhase::Cancelled;
    // The location is in the tile's own units, so the side of 300 holds at any scale.
    show(isDown &&
         QRectF(0, 0, BASE_SIDE_LENGTH, BASE_SIDE_LENGTH).contains(touch.location(*this)));
    // Comes after show(), so that a look set by the callback stays. A negative index reports no
    // click.
    if (isLifted && onClickCallback && index >= 0) onClickCallback(index);
}

}  // namespace orvel::languageStructure
