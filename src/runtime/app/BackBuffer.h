#pragma once

#include <QRect>

/// The buffer that the current OpenGL context draws its window's frames into. A swap shows all of
/// it and leaves its pixels undefined; Mesa under X11 can also show a part and keep them.
namespace rt::backBuffer {

bool canShowParts();
/// The area counts from the top left; both are in pixels.
void show(const QRect& area, int windowHeight);

}  // namespace rt::backBuffer
