#pragma once

#include "runtime/display/DisplayObject.h"
#include "runtime/display/Painter.h"
#include "runtime/display/Texture.h"

#include <array>

namespace rt {

/// A rectangle in one colour. Corners are numbered: 0 top left, 1 top right, 2 bottom left, 3
/// bottom right.
class Quad : public DisplayObject {
public:
    Quad(double width, double height, quint32 rgb = 0xFFFFFF);

    quint32 color() const { return _corners[0].rgb; }
    void setColor(quint32 rgb);
    void setCornerAlpha(int corner, double alpha);

    QRectF transformedBounds(const Matrix& matrix) const override;
    void render(Painter& painter) override;

protected:
    void setRect(const QRectF& rect);

    std::array<Painter::Corner, 4> _corners;
};

/// A quad that shows a texture, tinted by its colours.
class Image : public Quad {
public:
    using Ptr = std::shared_ptr<Image>;

    /// Takes the size of the texture; without one, the image is empty until it gets one.
    explicit Image(Texture::Ptr texture);

    const Texture::Ptr& texture() const { return _texture; }
    /// The size stays as it is; readjustSize() takes that of the new texture.
    void setTexture(Texture::Ptr texture);
    void readjustSize();

    /// Which part of the texture a corner shows, from 0 to 1.
    QPointF textureCoordinates(int corner) const { return _corners[size_t(corner)].uv; }
    void setTextureCoordinates(int corner, QPointF uv);

    bool isSmooth() const { return _isSmooth; }
    void setSmooth(bool isSmooth);

    void render(Painter& painter) override;

private:
    Texture::Ptr _texture;
    bool _isSmooth = true;
};

}  // namespace rt
