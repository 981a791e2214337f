/*
 * Keeps the taps of a view together with the pan they yield to, so that both the present taps and
 * later ones wait for it.
 */
#include "shell/lists/WaitingTaps.h"

void WaitingTaps::add(const rt::DisplayObject::Ptr& target, std::function<void()> action) {
    const auto tap = std::make_shared<rt::TapGesture>(target);
    tap->on(rt::Gesture::RECOGNIZED, _life, std::move(action));
    if (const auto pan = _pan.lock()) tap->requireGestureToFail(pan);
    _taps.push_back(tap);
}

void WaitingTaps::clear() {
    // The list is emptied before the first tap is disposed, so _taps holds no disposed gesture.
    for (const rt::Gesture::Ptr& tap : std::exchange(_taps, {}))
        tap->dispose();
}

void WaitingTaps::requireGestureToFail(const rt::Gesture::Ptr& pan) {
    if (_pan.lock() == pan) return;
    _pan = pan;
    for (const rt::Gesture::Ptr& tap : _taps)
        tap->requireGestureToFail(pan);
}

void WaitingTaps::removeRequireGestureToFail(const rt::Gesture::Ptr& pan) {
    _pan.reset();
    for (const rt::Gesture::Ptr& tap : _taps)
        tap->removeRequireGestureToFail(pan);
}
