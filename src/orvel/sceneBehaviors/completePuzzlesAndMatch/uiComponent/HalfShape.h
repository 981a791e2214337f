#pragma once

#include "plumo/HitBitmap.h"

namespace orvel::completePuzzlesAndMatch {

/// Where the image of a jigsaw half has a colour other than black.
class HalfShape {
public:
    HalfShape() = default;
    explicit HalfShape(rt::DisplayObject& image) : _pixels(plumo::HitBitmap::of(image)) {}

    /// The point is in the image's own coordinates.
    bool contains(QPointF point) const {
        const QRgb pixel = _pixels ? _pixels->pixelAt(point) : 0;
        return qAlpha(pixel) > 0 && (pixel & RGB_MASK) != 0;
    }

private:
    std::optional<plumo::HitBitmap> _pixels;
};

}  // namespace orvel::completePuzzlesAndMatch
