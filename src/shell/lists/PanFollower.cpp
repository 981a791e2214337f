/*
 * Sums up the offsets of a pan and passes them on at each frame. The listeners for the rest of a
 * pan hang on _drag, which is restarted when a pan begins and when it ends, while _life keeps the
 * one that waits for the next pan.
 */
#include "shell/lists/PanFollower.h"

#include "runtime/display/Screen.h"

using rt::Gesture;

PanFollower::PanFollower(std::shared_ptr<rt::PanGesture> pan, Qt::Orientation axis,
                         Handlers handlers)
    : _pan(std::move(pan)), _axis(axis), _handlers(std::move(handlers)) {
    _pan->on(Gesture::BEGAN, _life, [this] { began(); });
}

void PanFollower::began() {
    _drag.restart();
    if (!_handlers.begin()) return;
    _offset = 0;
    // The event that begins the pan already carries an offset, which would otherwise be lost.
    gather();
    _pan->on(Gesture::CHANGED, _drag, [this] { gather(); });
    _pan->on(Gesture::ENDED, _drag, [this] { ended(); });
    _pan->on(Gesture::CANCELLED, _drag, [this] { ended(); });
    rt::Screen::current().stage()->on(rt::events::ENTER_FRAME, _drag, [this] { handOn(); });
}

void PanFollower::gather() {
    _offset += _axis == Qt::Horizontal ? _pan->offsetX() : _pan->offsetY();
}

void PanFollower::handOn() {
    _handlers.move(std::exchange(_offset, 0));
}

void PanFollower::ended() {
    // Stops the frame listener first, so that no move follows the release.
    _drag.restart();
    // A flick can be over before the next frame.
    if (_offset != 0) handOn();
    _handlers.release();
}
