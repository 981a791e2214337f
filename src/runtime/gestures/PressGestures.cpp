/*
 * Tells taps and long presses by their time and by how far the finger strays. A tap that needs
 * more taps waits on a timer that fails it; a long press waits on one that begins it. Both cancel
 * their timer in reset(), so that none left over disturbs the next attempt.
 */
#include "runtime/base/Clock.h"
#include "runtime/gestures/Gesture.h"

#include <QLineF>

namespace rt {

void TapGesture::touchBegan(const Touch& touch) {
    // The wait for this tap is over; its timer would otherwise fail the gesture while the finger
    // is down.
    clock().cancel(_timer);
    _start = pixel();
    _startTime = touch.time;
}

void TapGesture::touchMoved(const Touch&) {
    if (QLineF(_start, pixel()).length() > slop) setState(State::Failed);
}

void TapGesture::touchEnded(const Touch& touch) {
    if (touch.time - _startTime > maxTapDuration) return setState(State::Failed);
    if (++_taps >= numTapsRequired) return setState(State::Recognized);
    constexpr qint64 timeBetweenTaps = 300;
    _timer = clock().after(timeBetweenTaps, _life, [this] { setState(State::Failed); });
}

void TapGesture::reset() {
    clock().cancel(_timer);
    _timer = 0;
    _taps = 0;
    Gesture::reset();
}

void LongPressGesture::touchBegan(const Touch&) {
    _start = pixel();
    _timer = clock().after(minPressDuration, _life, [this] {
        // The target may have gone or left the stage during the wait.
        setState(target() && target()->stage() ? State::Began : State::Failed);
    });
}

void LongPressGesture::touchMoved(const Touch&) {
    if (state() != State::Possible)
        setState(State::Changed);
    else if (QLineF(_start, pixel()).length() > slop)
        setState(State::Failed);
}

void LongPressGesture::touchEnded(const Touch&) {
    setState(state() == State::Possible ? State::Failed : State::Ended);
}

void LongPressGesture::reset() {
    clock().cancel(_timer);
    _timer = 0;
    Gesture::reset();
}

}  // namespace rt
