/*
 * Draws a filled circle at the screen's pixel density and makes it a texture that still measures
 * the requested diameter.
 */
#include "runtime/controls/DefaultSkins.h"

#include "runtime/display/Screen.h"
#include "runtime/display/Shape.h"

#include <QPainter>

namespace rt {

Texture::Ptr dotTexture(double diameter, quint32 rgb, double alpha) {
    const double scale =
        Screen::exists() ? std::max(1.0, Screen::current().contentScaleFactor()) : 1;
    // Rounded up to whole pixels, at least one. A diameter of 15 at scale 1.5 gives 23 pixels, and
    // 23 / 15 as texture scale keeps it 15 wide.
    const int pixels = std::max(1, qCeil(diameter * scale));
    const QImage dot = drawnImage(pixels, pixels, [&](QPainter& painter) {
        painter.setPen(Qt::NoPen);
        painter.setBrush(colorOf(rgb, alpha));
        painter.drawEllipse(0, 0, pixels, pixels);
    });
    return Texture::fromImage(dot, {.scale = pixels / diameter});
}

}  // namespace rt
