#pragma once

#include "runtime/display/DisplayObject.h"

#include <QImage>

#include <optional>

namespace plumo {

/// The pixels of a display object as they were at one moment, to tell what a point lies on.
class HitBitmap {
public:
    /// Nothing for an empty object; without a graphics processor, for anything but an image.
    static std::optional<HitBitmap> of(rt::DisplayObject& object);

    /// The point is in the object's own coordinates. Transparent outside it.
    QRgb pixelAt(QPointF point) const;

private:
    HitBitmap(QImage pixels, const QRectF& area) : _pixels(std::move(pixels)), _area(area) {}

    QImage _pixels;
    QRectF _area;
};

}  // namespace plumo
