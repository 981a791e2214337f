/*
 * Runs a tap and a long press on one view and passes the outcome to the handlers.
 */
#include "praxo/common/view/TapOrHold.h"

namespace praxo {

TapOrHold::TapOrHold(const rt::DisplayObject::Ptr& view, Handlers handlers, qint64 holdAfterMs)
    : _tap(std::make_shared<rt::TapGesture>(view)),
      _hold(std::make_shared<rt::LongPressGesture>(view)) {
    _hold->minPressDuration = holdAfterMs;
    // The tap waits until the hold has failed, so one touch does not count as both.
    _tap->requireGestureToFail(_hold);
    if (handlers.onTap) _tap->on(rt::Gesture::RECOGNIZED, _life, handlers.onTap);
    if (handlers.onHold) _hold->on(rt::Gesture::BEGAN, _life, handlers.onHold);
    if (const auto release = handlers.onRelease) {
        _hold->on(rt::Gesture::ENDED, _life, [this, release] { release(isFingerInside()); });
        // A cancelled hold counts as outside, wherever the finger is.
        _hold->on(rt::Gesture::CANCELLED, _life, [release] { release(false); });
    }
}

TapOrHold::~TapOrHold() {
    // The listeners go first, so that disposing of the gestures reaches no handler.
    _life.end();
    _tap->dispose();
    _hold->dispose();
}

bool TapOrHold::isFingerInside() const {
    const auto view = _hold->target();
    // The finger's location is global and has to be turned into the view's own coordinates; a view
    // that is gone counts as outside.
    return view && view->transformedBounds({}).contains(view->globalToLocal(_hold->location()));
}

}  // namespace praxo
