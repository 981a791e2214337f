#pragma once

#include "runtime/display/DisplayObject.h"

namespace orvel {

/// As large as fits without changing its shape, at the top left corner of the box.
void fitInto(rt::DisplayObject& picture, const QRectF& box);

/// Exactly as wide and as high as the box.
void stretchInto(rt::DisplayObject& picture, const QRectF& box);

/// Moves the pivot to the middle of what it shows; it stays where it is on the screen.
void pivotToCentre(rt::DisplayObject& view);

/// The whole screen, as seen from the page's 1024 x 768 in its middle.
QRectF screenAroundPage();

/// Stretches a view of the page's 1024 x 768 over the whole screen around them.
void spreadOverScreen(rt::DisplayObject& view);

}  // namespace orvel
