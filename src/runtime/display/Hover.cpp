/*
 * Remembers weakly what lies under the mouse and, when that changes, tells first the old object
 * and then the new one.
 */
#include "runtime/display/Hover.h"

namespace rt {

void Hover::moveTo(const DisplayObject::Ptr& object) {
    const DisplayObject::Ptr before = _object.lock();
    if (object == before) return;
    _object = object;
    if (before) before->dispatchEventWith(events::MOUSE_OUT, true);
    if (object) object->dispatchEventWith(events::MOUSE_OVER, true);
}

}  // namespace rt
