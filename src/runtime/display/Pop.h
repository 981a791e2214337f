#pragma once

#include "runtime/display/DisplayObject.h"

namespace rt {

/// Shows the view and lets it grow out of its middle, swinging a little beyond its size. The view
/// has no pivot of its own, and `scale` is the one that it rests at. Its position is left alone.
///
/// When the lifetime ends earlier, the view has its full size again and `done` is not called.
void popIn(const DisplayObject::Ptr& view, double seconds, const Lifetime& life,
           std::function<void()> done = {}, double scale = 1);
/// The way back. At its end the view is hidden, with its full size.
void popOut(const DisplayObject::Ptr& view, double seconds, const Lifetime& life,
            std::function<void()> done = {}, double scale = 1);

}  // namespace rt
