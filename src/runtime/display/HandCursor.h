#pragma once

#include "runtime/display/DisplayObject.h"

namespace rt {

namespace events {
/// Bubbles from what lies under the mouse. Whoever prevents its default gets a hand for the arrow.
inline const QString CHOOSE_CURSOR = "chooseCursor";
}  // namespace events

/// The mouse becomes a hand over the object and all inside it, while the lifetime lasts and the
/// condition, if there is one, holds.
void useHandCursor(DisplayObject& object, const Lifetime& life,
                   std::function<bool()> condition = {});

/// Whether the mouse is a hand over it. Whatever listens for "triggered" need not ask for one.
bool showsHandCursor(DisplayObject& object);

}  // namespace rt
