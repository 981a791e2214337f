#include "runtime/display/LastTap.h"

#include "runtime/base/Clock.h"
#include "runtime/display/Screen.h"

#include <QLineF>

namespace rt {

namespace {

constexpr qint64 doubleTapTime = 300;
/// From the tap on. Who taps on and on means what has come in its place by now.
constexpr qint64 longestWait = 600;

/// Null where nothing hears of touches.
DisplayObject* thingAround(DisplayObject* target) {
    // It went under the finger, and what heard for it cannot be told any more.
    if (target && !target->stage()) return target;
    const auto hears = [](const DisplayObject& object) {
        return object.hasEventListener(events::TOUCH);
    };
    // A keyboard hears for its keys: they are typed fast, and a capital letter puts new ones in
    // their places.
    for (DisplayObject* object = target; object; object = object->parent())
        if (object->multitouch && hears(*object)) return object;
    DisplayObject* thing = target;
    while (thing && !hears(*thing))
        thing = thing->parent();
    // The stage hears of everything.
    return thing && !thing->parent() ? target : thing;
}

}  // namespace

LastTap& LastTap::current() {
    static LastTap tap;
    return tap;
}

bool LastTap::areNear(QPointF pixel, QPointF other) {
    constexpr double doubleTapDistance = 25;  // in units of the stage
    const double distance = QLineF(pixel, other).length();
    return distance < doubleTapDistance * Screen::current().contentScaleFactor();
}

bool LastTap::mayPress(QPointF pixel) {
    const qint64 now = clock().runTime();
    const bool isRepeated = _end && now - _last < doubleTapTime && areNear(pixel, _start);
    const bool isForThing = isRepeated && isThingInPlace();
    if (isRepeated && !isForThing && now - *_end < longestWait) {
        _last = now;
        return false;
    }
    _count = isForThing ? _count + 1 : 1;
    _start = pixel;
    _end.reset();
    _hasNewMeaning = false;
    return true;
}

void LastTap::end(const DisplayObject::Ptr& target, QPointF pixel) {
    DisplayObject* thing = thingAround(target.get());
    if (!thing || !areNear(pixel, _start)) return;
    _end = _last = clock().runTime();
    _target = thing->multitouch ? shared(thing) : target;
    if (!_hasNewMeaning) _thing = shared(thing);
    _spot = thing->globalToLocal(_start / thing->pixelScale());
}

bool LastTap::isThingInPlace() const {
    const DisplayObject::Ptr target = _target.lock();
    const DisplayObject::Ptr thing = _thing.lock();
    // A thing may be a whole list, of which the part that was tapped has gone.
    if (!target || !thing || !target->isInside(*thing)) return false;
    const DisplayObject::Ptr found = Screen::current().objectAt(_start);
    return found && found->isInside(*thing) &&
           areNear(thing->localToGlobal(_spot) * thing->pixelScale(), _start);
}

}  // namespace rt
