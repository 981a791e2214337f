/*
 * Gives each view a tween on the screen's juggler and keeps it in _tweens, so that finish() can
 * bring it to its end early. The callback hangs on the last tween and is bound to _life.
 */
#include "shell/lists/PopIn.h"

#include "runtime/display/Screen.h"

namespace {

constexpr double seconds = 0.5;
constexpr double firstScale = 0.1;

}  // namespace

void PopIn::start(const Parts& parts, std::function<void()> onEnd) {
    // Must come before the places are read: tiles still moving would otherwise take a point on
    // their way as their goal.
    finish();
    for (const Tile& tile : parts.tiles)
        grow(tile, parts.tileAlpha);
    for (const rt::DisplayObject::Ptr& view : parts.fading)
        fadeIn(view, 0);
    if (_tweens.empty()) return onEnd();
    // All take the same time.
    _tweens.back()->onComplete = _life.bind(std::move(onEnd));
}

void PopIn::finish() {
    // Unbinds the callback before the tweens are advanced, which would otherwise set it off.
    _life.restart();
    for (const auto& tween : std::exchange(_tweens, {}))
        if (!tween->isFinished()) tween->advanceTime(seconds);
}

void PopIn::grow(const Tile& tile, double alpha) {
    rt::DisplayObject& view = *tile.view;
    const QPointF place(view.x(), view.y());
    // Maps the centre into the parent's coordinates. An unscaled view at (100, 50) with centre
    // (40, 30) starts at (140, 80) and moves back to (100, 50) as it grows.
    const QPointF centre = view.transformation().map(tile.centre);
    view.setPosition(centre);
    view.setScale(firstScale);
    rt::Tween& tween = fadeIn(tile.view, alpha);
    tween.moveTo(place.x(), place.y());
    tween.scaleTo(1);
}

rt::Tween& PopIn::fadeIn(const rt::DisplayObject::Ptr& view, double alpha) {
    view->setAlpha(alpha);
    const auto tween = std::make_shared<rt::Tween>(view, seconds, "easeInOutBack");
    tween->fadeTo(1);
    rt::Screen::current().juggler().add(tween);
    return *_tweens.emplace_back(tween);
}
