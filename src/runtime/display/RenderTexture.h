#pragma once

#include "runtime/display/DisplayObject.h"
#include "runtime/display/Texture.h"

#include <functional>

namespace rt {

/// A texture to draw display objects into, again and again. It stands on the graphics processor, so
/// until the screen has one nothing is drawn, and after a lost context it is empty.
class RenderTexture {
public:
    /// Size in design units; the picture is as sharp as the screen unless a scale is given.
    RenderTexture(double width, double height, double scale = -1);

    /// What images show.
    const Texture::Ptr& texture() const { return _texture; }

    /// Draws the object with its own position, or with another transformation; its blend mode may
    /// be "erase".
    void draw(DisplayObject& object, const Matrix* matrix = nullptr, double alpha = 1);
    void clear();
    /// The present pixels; empty without a graphics processor.
    QImage read() const;

private:
    void paint(const std::function<void(Painter&)>& draw) const;

    Texture::Ptr _texture;
};

}  // namespace rt
