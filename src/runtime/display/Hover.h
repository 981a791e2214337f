#pragma once

#include "runtime/display/DisplayObject.h"

namespace rt {

namespace events {
/// They bubble from what the mouse comes to lie over with no button down, and from what it leaves.
/// No finger sends them.
inline const QString MOUSE_OVER = "mouseOver";
inline const QString MOUSE_OUT = "mouseOut";
}  // namespace events

/// Knows what lies under the mouse, and tells it.
class Hover {
public:
    /// Null: nothing does.
    void moveTo(const DisplayObject::Ptr& object);

private:
    std::weak_ptr<DisplayObject> _object;
};

}  // namespace rt
