#pragma once

#include "runtime/display/Texture.h"

namespace rt {

/// What controls show without skins of their own: a filled circle, as sharp as the screen.
Texture::Ptr dotTexture(double diameter, quint32 rgb, double alpha = 1);

}  // namespace rt
