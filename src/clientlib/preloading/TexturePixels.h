#pragma once

#include "runtime/display/Bitmap.h"

/// Decodes a picture file into the form that the graphics processor takes. While nobody shares the
/// pixels that needs no second copy of them. Throws Error when the bytes are no picture.
inline QImage texturePixelsOf(const QByteArray& file) {
    QImage picture = rt::Bitmap::decode(file)->image;
    picture.convertTo(QImage::Format_RGBA8888_Premultiplied);
    return picture;
}
