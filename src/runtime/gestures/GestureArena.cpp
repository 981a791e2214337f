/*
 * Decides which gestures hear of a finger and which of them may go on together. fingerChanged()
 * fixes the list of gestures when a finger comes down and passes its later phases to the same
 * ones. A gesture that is recognised calls settle(), which ends its rivals; one that fails calls
 * release(), which gives the waiting ones another try. Both work on the list from underWay(),
 * whose shared pointers keep the gestures alive while events are sent.
 */
#include "runtime/gestures/GestureArena.h"

#include "runtime/base/Error.h"
#include "runtime/display/Screen.h"

namespace rt {

namespace {

// Without any callback the answer is no. A single callback decides alone; of two, both must say
// yes.
bool agree(const Gesture& one, const Gesture& other) {
    const auto& first = one.shouldRecognizeSimultaneously;
    const auto& second = other.shouldRecognizeSimultaneously;
    if (!first && !second) return false;
    return (!first || first(one, other)) && (!second || second(other, one));
}

}  // namespace

// The screen's observer slot owns the arena, which is made on first use; gestures refer to it
// weakly.
std::shared_ptr<GestureArena> GestureArena::current() {
    auto& observer = Screen::current().touchObserver;
    if (!observer) observer = std::make_shared<GestureArena>();
    return std::dynamic_pointer_cast<GestureArena>(observer);
}

// Goes from the touched object outwards, so gestures on inner objects come first.
GestureArena::Gestures GestureArena::gesturesAround(const Touch& touch) const {
    Gestures found;
    for (const DisplayObject* object = touch.target.get(); object; object = object->parent())
        for (Gesture* gesture : _gestures) {
            if (gesture->target().get() != object || !gesture->isEnabled()) continue;
            const auto& filter = gesture->shouldReceiveTouch;
            if (!filter || filter(*gesture, touch)) found.push_back(shared(gesture));
        }
    return found;
}

std::vector<Gesture::Ptr> GestureArena::underWay() const {
    std::vector<Gesture::Ptr> found;
    for (Gesture* gesture : _gestures)
        if (const Gesture::Ptr held = shared(gesture); held && held->isUnderWay())
            found.push_back(held);
    return found;
}

void GestureArena::fingerChanged(const Touch& touch) {
    const bool isOver = touch.phase == TouchPhase::Ended || touch.phase == TouchPhase::Cancelled;
    // A finger lifted at a new place is first reported as moved there, so gestures can check the
    // distance before the end. Lifted at 50 after 40, it gives Moved to 50, then Ended at 50.
    if (touch.phase == TouchPhase::Ended && touch.global != touch.previousGlobal) {
        Touch way = touch;
        way.phase = TouchPhase::Moved;
        fingerChanged(way);
    }
    if (touch.phase == TouchPhase::Began) _fingers[touch.id] = gesturesAround(touch);
    // A copy, because a listener may call letGo() and change _fingers during the loop.
    const Gestures gestures = _fingers[touch.id];
    if (isOver) _fingers.erase(touch.id);
    for (const auto& held : gestures)
        if (const Gesture::Ptr gesture = held.lock()) deliver([&] { gesture->take(touch); });
}

// Refuses before anything is changed if a gesture of this finger has begun and does not yield to a
// drag. Otherwise they all give up, and later phases of the finger reach none of them.
bool GestureArena::letGo(int finger) {
    const Gestures gestures = _fingers[finger];
    for (const auto& held : gestures) {
        const Gesture::Ptr gesture = held.lock();
        if (gesture && gesture->hasBegun() && !gesture->yieldsToDrag()) return false;
    }
    _fingers.erase(finger);
    for (const auto& held : gestures)
        if (const Gesture::Ptr gesture = held.lock()) deliver([&] { gesture->giveUp(); });
    return true;
}

// A begun long press leaves a pan Possible, since it yields to drags. If the pan then begins, the
// long press loses in turn. A gesture that must wait for the winner loses even when their objects
// are unrelated.
bool GestureArena::losesTo(const Gesture& winner, const Gesture& other) {
    const DisplayObject::Ptr target = winner.target();
    const DisplayObject::Ptr place = other.target();
    const bool isRival = target && place && (target->isInside(*place) || place->isInside(*target));
    const bool mayGoOn = !other.mustWaitFor(winner) && (!isRival || agree(winner, other));
    if (&other == &winner || mayGoOn) return false;
    if (other.hasBegun()) return winner.isDrag() && other.yieldsToDrag();
    const bool mayStillDrag = winner.yieldsToDrag() && other.isDrag();
    return other.state() == Gesture::State::Possible && !mayStillDrag;
}

void GestureArena::settle(const Gesture& winner) {
    std::vector<Gesture::Ptr> losers = underWay();
    std::erase_if(losers, [&](const Gesture::Ptr& other) { return !losesTo(winner, *other); });
    // None of them may have its turn because another one fails.
    for (const Gesture::Ptr& loser : losers)
        loser->_awaited.reset();
    for (const Gesture::Ptr& loser : losers)
        loser->setState(loser->hasBegun() ? Gesture::State::Cancelled : Gesture::State::Failed);
}

// Each wait is looked up only at its turn, as an earlier recognition may have cleared it through
// settle(). setState() asks mayBecome() again, so a gesture that waits for two others goes back to
// waiting when just one has failed.
void GestureArena::release() {
    for (const Gesture::Ptr& gesture : underWay())
        if (gesture->_awaited) gesture->setState(*gesture->_awaited);
}

}  // namespace rt
