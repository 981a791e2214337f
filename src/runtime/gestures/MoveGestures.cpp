/*
 * Turns the movement of fingers into drags, turns and zooms. A gesture stays Possible until the
 * way since its start passes slop, then reports Began, and Changed for later moves, with the step
 * since the last move in its fields. When the last finger lifts, a gesture that never began fails,
 * and one that did ends.
 */
#include "runtime/gestures/Gesture.h"

#include <QLineF>

#include <cmath>
#include <numbers>

namespace rt {

void PanGesture::follow() {
    _offset = pixel() - _last;
    _last = pixel();
}

void PanGesture::touchBegan(const Touch&) {
    // Another finger moves the middle, but nothing that is dragged.
    _last = pixel();
    // While nothing is decided, one more finger makes the way count from the new middle, or its
    // jump alone could pass slop.
    if (state() == State::Possible) _start = _last;
}

void PanGesture::touchMoved(const Touch&) {
    follow();
    if (state() != State::Possible) return setState(State::Changed);
    const QPointF way = pixel() - _start;
    const double across = std::abs(direction == Direction::Vertical ? way.x() : way.y());
    const double along = std::abs(direction == Direction::Vertical ? way.y() : way.x());
    const double length = direction == Direction::Any ? std::hypot(way.x(), way.y()) : along;
    // With a slop of 10 and a vertical pan, a way of (12, 5) fails here, while (12, 14) goes on
    // and begins.
    const bool isElsewhere = direction != Direction::Any && across > slop && across > along;
    if (isElsewhere)
        setState(State::Failed);
    else if (length > slop)
        setState(State::Began);
}

void PanGesture::touchEnded(const Touch&) {
    _offset = {};
    if (_touches.empty()) setState(state() == State::Possible ? State::Failed : State::Ended);
}

QPointF TransformGesture::vector() const {
    return (_touches.back().global - _touches.front().global) * pixelScale();
}

void TransformGesture::touchBegan(const Touch&) {
    if (_touches.size() == 2) _startVector = _lastVector = vector();
}

void TransformGesture::touchMoved(const Touch&) {
    if (_touches.size() < 2) return;
    // At least 1, so that two fingers on one spot do not lead to a division by zero.
    const auto length = [](QPointF way) { return std::max(1.0, std::hypot(way.x(), way.y())); };
    const auto turn = [](QPointF from, QPointF to) {
        // Takes the shorter way round: from 170 to -170 degrees is a turn of 20, not of -340.
        return std::remainder(std::atan2(to.y(), to.x()) - std::atan2(from.y(), from.x()),
                              2 * std::numbers::pi);
    };
    const QPointF now = vector();
    _rotation = turn(_lastVector, now);
    _scale = length(now) / length(_lastVector);
    _lastVector = now;
    if (state() != State::Possible)
        setState(State::Changed);
    else if (isPastSlop(std::abs(length(now) - length(_startVector)),
                        std::abs(turn(_startVector, now)), length(now)))
        setState(State::Began);
}

void TransformGesture::touchEnded(const Touch&) {
    if (_touches.empty()) setState(state() == State::Possible ? State::Failed : State::Ended);
}

bool RotateGesture::isPastSlop(double, double angleChange, double distance) const {
    // An angle in radians times the distance is the length of the arc in pixels: 0.1 at 200 pixels
    // is 20.
    return angleChange * distance > slop;
}

bool ZoomGesture::isPastSlop(double distanceChange, double, double) const {
    return distanceChange > slop;
}

}  // namespace rt
