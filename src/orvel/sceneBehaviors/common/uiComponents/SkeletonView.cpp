/*
 * Loads a skeleton picture by its path, fits it into its box and plays or stops it. When it
 * completes, onSkeletonMovieComplete() stops it unless a subclass does otherwise.
 */
#include "orvel/sceneBehaviors/common/uiComponents/SkeletonView.h"

#include "orvel/sceneBehaviors/common/utils/Fitting.h"

namespace orvel {

SkeletonView::SkeletonView(QString path, std::optional<QRectF> box,
                           rt::DisplayObject::Ptr background, bool autoPlay)
    : _path(std::move(path)), _box(box), _background(std::move(background)), _autoPlay(autoPlay) {}

void SkeletonView::onInit() {
    PageView::onInit();
    if (_background) addChildAt(_background, 0);
    _movie = movieOf(_path);
    // _movie then stays null, so play() and stop() do nothing.
    if (!_movie) return;
    addChild(_movie);
    armature()->on(rt::Armature::COMPLETE, _life, [this] { onSkeletonMovieComplete(); });
    if (_box) fitInto(*_movie, *_box);
    if (_autoPlay) play();
}

void SkeletonView::play(int loop) {
    if (_movie) _movie->play(loop);
}

void SkeletonView::stop(bool backStart) {
    if (!_movie) return;
    _movie->clearFadeInTime();
    _movie->stop(backStart);
}

}  // namespace orvel
