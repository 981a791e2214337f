/*
 * Picks out the fingers of an event that belong to an object, in one phase or in any. What counts
 * is where a finger came down, not where it is now; a touch without a target is on nothing.
 */
#include "runtime/display/Touch.h"

#include "runtime/display/Sprite.h"

namespace rt {

bool Touch::isOn(const DisplayObject& object) const {
    return target && target->isInside(object);
}

std::optional<Touch> TouchEvent::touch(const DisplayObject& object,
                                       std::optional<TouchPhase> phase) const {
    // Of several matching fingers, the first in the list is returned.
    for (const Touch& touch : touches)
        if (touch.isOn(object) && (!phase || touch.phase == *phase)) return touch;
    return std::nullopt;
}

std::vector<Touch> TouchEvent::touchesOn(const DisplayObject& object,
                                         std::optional<TouchPhase> phase) const {
    std::vector<Touch> found;
    for (const Touch& touch : touches)
        if (touch.isOn(object) && (!phase || touch.phase == *phase)) found.push_back(touch);
    return found;
}

}  // namespace rt
