/*
 * Keeps a picture of an object together with the area it covers, and looks up the colour under a
 * point. An image's own texture pixels are preferred; anything else is drawn once to get them.
 */
#include "plumo/HitBitmap.h"

#include "runtime/display/Image.h"
#include "runtime/display/Screen.h"

#include <QtMath>

namespace plumo {

std::optional<HitBitmap> HitBitmap::of(rt::DisplayObject& object) {
    const QRectF bounds = object.getBounds(&object);
    if (bounds.width() < 1 || bounds.height() < 1) return {};

    const auto* image = dynamic_cast<const rt::Image*>(&object);
    const rt::Texture::Ptr texture = image ? image->texture() : nullptr;
    if (const QImage own = texture ? texture->image() : QImage(); !own.isNull()) {
        // The image may be shown at another size than its texture: a texture 50 wide in bounds 100
        // wide doubles the content's place and width.
        const auto stretch = rt::Matrix::scaling(bounds.width() / texture->width(),
                                                 bounds.height() / texture->height());
        return HitBitmap(own, stretch.map(texture->content()).translated(bounds.topLeft()));
    }

    // Grown outward to whole units, so edges from 0.4 to 9.6 become 0 to 10.
    const QRectF area = bounds.toAlignedRect();
    const QImage drawn = rt::Screen::current().pictureOf(object, area);
    if (drawn.isNull()) return {};
    return HitBitmap(drawn, area);
}

QRgb HitBitmap::pixelAt(QPointF point) const {
    if (!_area.contains(point)) return 0;
    const QPointF inside = point - _area.topLeft();
    // With 100 pixels across an area of 200, x = 31 falls on pixel 15. The right edge still counts
    // as contained but yields pixel 100, which valid() rejects.
    const QPoint pixel(qFloor(inside.x() * _pixels.width() / _area.width()),
                       qFloor(inside.y() * _pixels.height() / _area.height()));
    return _pixels.valid(pixel) ? _pixels.pixel(pixel) : 0;
}

}  // namespace plumo
