/*
 * Moves the view between y = 0, where it is open, and y = baseH(), where it rests hidden. A single
 * tween does the moving, and a new slide stops the one before. Touches on the screen are off from
 * the start of a slide until it completes or close() cuts it short.
 */
#include "shell/lobby/CourseSelector.h"

#include "clientlib/preloading/GpuDisplayUtil.h"

namespace {

constexpr double slideTime = 0.4;  // s

}  // namespace

CourseSelector::CourseSelector(UIBaseMdt& screen, SelectCourseView::Ptr view,
                               std::shared_ptr<CourseProxy> courses)
    : _screen(screen), _view(std::move(view)), _courses(std::move(courses)) {
    _view->setVisible(false);
    _view->setY(_view->baseH());
}

void CourseSelector::open() {
    fill();
    _view->setVisible(true);
    // Covers start loading only once the view has arrived.
    slideTo(0, [this] { _courses->toLoadCourseCover(true); });
}

void CourseSelector::exit() {
    slideTo(_view->baseH(), [this] { hide(); });
}

void CourseSelector::close() {
    // A slide that is cut short does not reach its onComplete, so the screen is enabled here. The
    // test precedes stopSlide(), which empties _slide.
    if (_slide) _screen.enableView();
    stopSlide();
    hide();
}

void CourseSelector::hide() {
    _view->setVisible(false);
    _view->setY(_view->baseH());
    _courses->cleanOldTexture();
}

void CourseSelector::slideTo(double y, const std::function<void()>& then) {
    stopSlide();
    _screen.disableView();
    _slide = std::make_shared<rt::Tween>(_view, slideTime, "easeOut");
    _slide->animate("y", y);
    _slide->onComplete = _life.bind([this, then] {
        // An empty _slide means nothing moves; close() relies on that.
        _slide.reset();
        _screen.enableView();
        then();
    });
    GpuDisplayUtil::addToJuggler(_slide);
}

void CourseSelector::stopSlide() {
    if (_slide) std::exchange(_slide, nullptr)->stop();
}

void CourseSelector::fill() {
    _view->updateData(_courses->getUserCourseListForShow(), _courses->coverTextures());
}

void CourseSelector::refresh() {
    fill();
    _courses->toLoadCourseCover(true);
}

/// Covers are freed first, so that no tile keeps one of them.
void CourseSelector::updateCovers() {
    _courses->cleanOldTexture();
    _view->updateCover(_courses->coverTextures());
}
