#pragma once

#include "runtime/controls/Control.h"
#include "runtime/display/Texture.h"

namespace rt {

/// A texture that is drawn in parts to fill the control. Without a texture it is empty.
class SlicedImage : public Control {
public:
    void render(Painter& painter) override;

protected:
    SlicedImage(Texture::Ptr texture, double textureScale)
        : _texture(std::move(texture)), _textureScale(textureScale) {}
    /// The control has a size and the texture too.
    virtual void drawParts(Painter& painter) = 0;
    void layout() override;

    Texture::Ptr _texture;
    double _textureScale;
};

/// A texture cut into nine parts: the corners keep their size, the rest stretches.
class Scale9Image : public SlicedImage {
public:
    /// The grid is the middle part, in the texture's design units.
    Scale9Image(Texture::Ptr texture, const QRectF& grid, double textureScale = 1);
    void setTexture(Texture::Ptr texture, const QRectF& grid);
    void setColor(quint32 rgb);

protected:
    void drawParts(Painter& painter) override;

private:
    QRectF _grid;
    quint32 _color = 0xFFFFFF;
};

/// A texture cut into three parts along one direction: the middle stretches, and the ends keep
/// their shape.
class Scale3Image : public SlicedImage {
public:
    Scale3Image(Texture::Ptr texture, double firstSize, double secondSize, bool isHorizontal,
                double textureScale = 1);

protected:
    void drawParts(Painter& painter) override;

private:
    double _firstSize;
    double _secondSize;
    bool _isHorizontal;
};

/// A texture repeated over the control's area.
class TiledImage : public SlicedImage {
public:
    explicit TiledImage(Texture::Ptr texture, double textureScale = 1);

protected:
    void drawParts(Painter& painter) override;
};

}  // namespace rt
