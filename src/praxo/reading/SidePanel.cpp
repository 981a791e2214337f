/*
 * Slides a panel between MINI_X and the position that the subclass gives. A slide starts in move,
 * which takes the touch lock, and ends in rest, which notes the new side, frees the lock and calls
 * moveComplete. To empty the panel, clear goes through rest as well, but without a slide.
 */
#include "praxo/reading/SidePanel.h"

#include "praxo/reading/ReadingEvent.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/Steps.h"

namespace praxo::reading {

namespace {

constexpr QRectF LIST(20, 8, 422, 510);
constexpr double MOVE_TIME = 0.3;  // seconds

}  // namespace

void SidePanel::onCreateComplete() {
    _scrollContainer =
        std::make_shared<RollingArea>(LIST, getItem("barScroll"), getItem("barContainer"));
    _scrollContainer->setName("answers");
    addChild(_scrollContainer);
    getItem("btnMove")->on(rt::events::TRIGGERED, _life, [this] { move(); });
}

void SidePanel::clear() {
    // Must come first: the end of a slide still under way would turn the panel to the other side
    // again.
    _moveLife.restart();
    setX(MINI_X);
    rest(false);
    _scrollContainer->jumpToTop();
    _scrollContainer->removeItems(true);
}

void SidePanel::move() {
    if (_moveLock.isHeld()) return;
    // Sent before _isAside changes, so a listener still sees the side that the panel is leaving.
    dispatchEventWith(ReadingEvent::MOVE_START);
    _moveLock = rt::TouchLock(rt::shared(parent()));
    rt::Steps(_moveLife)
        .tween(rt::shared(this), MOVE_TIME, {{"x", _isAside ? MINI_X : _asideX}})
        .then([this] { rest(!_isAside); })
        .run();
}

void SidePanel::rest(bool isAside) {
    _isAside = isAside;
    _moveLock.release();
    getItem<rt::MovieClip>("btn_hide")->setCurrentFrame(isAside ? 1 : 0);
    moveComplete();
}

}  // namespace praxo::reading
