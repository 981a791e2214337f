#pragma once

#include "runtime/display/Sprite.h"
#include "runtime/display/Texture.h"

namespace rt {

/// Shows its children only where the mask has opaque pixels, or, inverted, only where it has none.
/// The mask stands in the coordinates of the children and is never seen itself.
class PixelMask : public Sprite {
public:
    using Ptr = std::shared_ptr<PixelMask>;

    /// While not animated, the picture of the last drawing is used again.
    explicit PixelMask(bool isAnimated = true) : _isAnimated(isAnimated) {}
    ~PixelMask() override;

    const DisplayObject::Ptr& mask() const { return _mask; }
    /// Without a mask all is shown.
    void setMask(DisplayObject::Ptr mask);
    bool isInverted() const { return _isInverted; }
    void setInverted(bool isInverted);
    bool isAnimated() const { return _isAnimated; }
    /// Setting it on for a moment also renews the picture.
    void setAnimated(bool isAnimated);

    void render(Painter& painter) override;
    void dispose() override;

private:
    void renew();
    void drawPicture(Painter& painter);

    DisplayObject::Ptr _mask;
    bool _isInverted = false;
    bool _isAnimated;
    Texture::Ptr _picture;
    QRectF _area;
};

}  // namespace rt
