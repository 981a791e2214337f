/*
 * Holds the state machine that the concrete gestures share. The arena passes each finger to
 * take(), which keeps _touches and _location and calls the touch methods of the subclass; these
 * answer with setState(). There a recognition first has to pass mayBecome(), then the arena
 * settles the rivals, and only then do listeners hear of it. Once no fingers are left and the
 * state is final, rest() makes the gesture possible again.
 */
#include "runtime/gestures/Gesture.h"

#include "runtime/base/Device.h"
#include "runtime/base/Error.h"
#include "runtime/gestures/GestureArena.h"

namespace rt {

namespace {

const QString& eventOf(Gesture::State state) {
    // Indexed by the number of the state, so the order must match the enum. Possible has no event
    // of its own.
    static const QString events[] = {{},
                                     Gesture::BEGAN,
                                     Gesture::CHANGED,
                                     Gesture::ENDED,
                                     Gesture::RECOGNIZED,
                                     Gesture::CANCELLED,
                                     Gesture::FAILED};
    return events[int(state)];
}

}  // namespace

// An inch is 25.4 mm, so a screen of 254 dots per inch gives 40 pixels.
double fingerSlop() {
    return device().dotsPerInch * 4 / 25.4;
}

Gesture::Gesture(const DisplayObject::Ptr& target)
    : _target(target), _arena(GestureArena::current()) {
    if (!target) throw ArgumentError("a gesture needs an object");
    _arena.lock()->add(this);
    // Whoever looks for what answers touches finds it.
    target->on(events::TOUCH, _life, [] {});
}

// The arena lists gestures by plain pointer, so the entry must go before the object does.
Gesture::~Gesture() {
    if (const auto arena = _arena.lock()) arena->remove(this);
}

// Sends no event, even for a gesture that has begun: reset() just puts the state back. The arena
// is let go first, which also makes a later setEnabled() do nothing. Its release() comes last,
// when this gesture is no longer under way and those that waited for it can go on.
void Gesture::dispose() {
    const auto arena = _arena.lock();
    _arena.reset();
    _isEnabled = false;
    _life.end();
    reset();
    EventDispatcher::dispose();
    if (!arena) return;
    arena->remove(this);
    arena->release();
}

void Gesture::setEnabled(bool isEnabled) {
    if (!_arena.lock()) return;
    _isEnabled = isEnabled;
    if (!isEnabled) giveUp();
}

void Gesture::requireGestureToFail(const Ptr& other) {
    if (other && !mustWaitFor(*other)) _mustFail.push_back(other);
}

void Gesture::removeRequireGestureToFail(const Ptr& other) {
    std::erase_if(_mustFail, [&](const std::weak_ptr<Gesture>& held) {
        return held.expired() || held.lock() == other;
    });
}

bool Gesture::mustWaitFor(const Gesture& other) const {
    return std::any_of(_mustFail.begin(), _mustFail.end(), [&](const std::weak_ptr<Gesture>& held) {
        return held.lock().get() == &other;
    });
}

double Gesture::pixelScale() const {
    const DisplayObject::Ptr object = target();
    return object ? object->pixelScale() : 1;
}

bool Gesture::isLive() const {
    return _state == State::Possible || hasBegun();
}

bool Gesture::isTargetGone() const {
    const DisplayObject::Ptr object = target();
    return !object || object->isDisposed() || !object->stage();
}

// A finger that was not accepted at its Began is not in _touches, and its later phases are
// ignored.
void Gesture::take(const Touch& touch) {
    const auto isSame = [&](const Touch& held) { return held.id == touch.id; };
    if (touch.phase == TouchPhase::Began) {
        std::erase_if(_touches, isSame);
        // A new round starts from Possible, whatever the last one left behind.
        if (!isUnderWay()) reset();
        if (int(_touches.size()) >= maxTouches()) {
            // A gesture that has already begun ignores the extra finger and goes on.
            if (_state == State::Possible) setState(State::Failed);
            return;
        }
        _touches.push_back(touch);
    }
    const auto held = std::find_if(_touches.begin(), _touches.end(), isSame);
    if (held == _touches.end()) return;
    *held = touch;
    held->target.reset();  // a gesture holds no display object
    if (touch.phase == TouchPhase::Cancelled || isTargetGone()) return giveUp();

    _location = {};
    // Counts a lifted finger too, as it is erased only afterwards; otherwise the last one would
    // leave no middle. Fingers at x 100 and 300 give 200.
    for (const Touch& each : _touches)
        _location += each.global / double(_touches.size());
    if (touch.phase == TouchPhase::Ended) _touches.erase(held);
    if (!isLive()) return rest();
    switch (touch.phase) {
        case TouchPhase::Began:
            return touchBegan(touch);
        case TouchPhase::Moved:
            return touchMoved(touch);
        case TouchPhase::Ended:
            return touchEnded(touch);
        default:
            return;
    }
}

// The fingers are cleared before setState(), so that its rest() can reset the gesture at once. The
// rest() at the end serves one that had already failed and sends no further event.
void Gesture::giveUp() {
    if (!isUnderWay()) return;
    _touches.clear();
    _awaited.reset();
    if (isLive()) setState(_state == State::Possible ? State::Failed : State::Cancelled);
    rest();
}

void Gesture::rest() {
    if (_touches.empty() && !isLive()) reset();
}

void Gesture::reset() {
    _touches.clear();
    _awaited.reset();
    _state = State::Possible;
}

// The first required gesture that is still in play decides. While it is Possible the wanted state
// is kept in _awaited, which keeps this gesture under way even without fingers until release()
// tries again. If it has got further than that, this gesture fails.
bool Gesture::mayBecome(State state) {
    for (const auto& held : _mustFail) {
        const Ptr other = held.lock();
        if (!other || !other->isUnderWay() || other->_state == State::Failed) continue;
        if (other->_state == State::Possible)
            _awaited = state;
        else
            setState(State::Failed);
        return false;
    }
    return true;
}

void Gesture::setState(State state) {
    const bool isRecognized =
        _state == State::Possible && (state == State::Began || state == State::Recognized);
    if (isRecognized && !mayBecome(state)) return;
    // A listener may drop the last pointer to the gesture or dispose it, so both it and the arena
    // are held until the end.
    const auto self = weak_from_this().lock();
    const auto arena = _arena.lock();
    _awaited.reset();
    _state = state;
    // Rivals have failed or been cancelled before the listeners of the winner run.
    if (isRecognized && arena) arena->settle(*this);
    dispatchEventWith(eventOf(state));
    if (state == State::Failed && arena) arena->release();
    rest();
}

}  // namespace rt
