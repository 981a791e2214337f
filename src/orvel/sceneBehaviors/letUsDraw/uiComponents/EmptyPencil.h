#pragma once

#include "runtime/display/Image.h"

namespace orvel::letUsDraw {

/// Marks where the held pencil belongs. Its x is that of its middle.
class EmptyPencil : public rt::Image {
public:
    explicit EmptyPencil(rt::Texture::Ptr texture) : rt::Image(std::move(texture)) {
        setPivotX(width() / 2);
    }
};

}  // namespace orvel::letUsDraw
