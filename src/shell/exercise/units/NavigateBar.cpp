/*
 * Shows an icon for each page and turns taps into events, to leave or to jump. resetNum() comes
 * before setCurtPageIndex(), which walks the types stored there. open(), close() and remove()
 * share _movement, so each of them first stops what another left running.
 */
#include "shell/exercise/units/NavigateBar.h"

#include "clientlib/shellui/UIHelper.h"
#include "runtime/display/Steps.h"

namespace {

constexpr int currentFrame = 2;

constexpr double seconds = 0.5;
const QString transition = "easeInOutBack";
constexpr double foldedScale = 0.1;
constexpr double foldedAlpha = 0.2;
constexpr double fadedAlpha = 0.1;

}  // namespace

void NavigateBar::onCreateComplete() {
    shellui::UIHelper::scaleToFitScreen(*getItem("mask_area"));
    _icons = getItem<shellui::SUPageIndexBar>("pageIndex");
    _baseX = x();
}

void NavigateBar::resetNum(const std::vector<UnitGroup::Type>& types) {
    _types = types;
    placeIcons();
    _taps.clear();
    _taps.add(getItem("mask_area"), [this] { dispatchEventWith(EVT_EXIT_NAVIGATE_BAR); });
    for (int i = 0; i < int(types.size()); ++i)
        _taps.add(_icons->icons()[size_t(i)], [this, i] { iconTapped(i); });
}

void NavigateBar::placeIcons() {
    const QRectF bar = getItem("bg")->getBounds();
    // The width is measured at full size, or the last scale would distort the new one. Icons 800
    // wide in a bar of 600 get 0.75; narrower ones stay at 1.
    _icons->setScale(1);
    _icons->resetIconNum(int(_types.size()));
    _icons->setScale(std::min(1.0, bar.width() / _icons->width()));
    _icons->setPosition(bar.center().x() - _icons->width() / 2,
                        bar.center().y() - _icons->height() / 2);
}

void NavigateBar::setCurtPageIndex(int index) {
    _curtIndex = index;
    // The current page shows frame 2, the others the frame of their type, 0 or 1.
    for (size_t i = 0; i < _types.size(); ++i)
        _icons->icons()[i]->setCurrentFrame(int(i) == index ? currentFrame : int(_types[i]));
}

void NavigateBar::iconTapped(int index) {
    if (index == _curtIndex) return;
    setCurtPageIndex(index);
    dispatchEventWith(EVT_JUMP_TO_INDEX, false, index);
}

void NavigateBar::open(rt::Sprite& parent, const std::function<void()>& onEnd) {
    const QRectF bar = getItem("bg")->getBounds();
    // Cuts short a close() that still fades; its last steps would take the reopened bar away
    // again.
    remove();
    // A bar from 0 to 1000 starts at x 450 and 100 wide, so its middle stays at 500.
    setX(bar.x() + bar.width() * (1 - foldedScale) / 2);
    setScaleX(foldedScale);
    setAlpha(foldedAlpha);
    parent.addChildAt(rt::shared(this), 1);
    rt::Steps(_movement)
        .tween(rt::shared(this), seconds, {{"x", _baseX}, {"scaleX", 1}, {"alpha", 1}}, transition)
        .then(onEnd)
        .run();
}

void NavigateBar::close(const std::function<void()>& onEnd) {
    _movement.restart();
    // Held beyond the fade, until remove() releases it, which open() calls first.
    _closing = rt::TouchLock(rt::shared(this));
    rt::Steps(_movement)
        .tween(rt::shared(this), seconds, {{"alpha", fadedAlpha}}, transition)
        .then([this] { removeFromParent(); })
        .then(onEnd)
        .run();
}

void NavigateBar::remove() {
    _movement.restart();
    _closing.release();
    removeFromParent();
}
