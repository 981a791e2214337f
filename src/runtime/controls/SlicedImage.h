#pragma once

#include "runtime/controls/Control.h"
#include "runtime/display/Image.h"

#include <memory>
#include <vector>

namespace rt {

/// A texture cut into nine parts: the corners keep their size, the rest stretches.
class Scale9Image : public Control {
public:
    /// The grid is the middle part, in the texture's design units.
    Scale9Image(Texture::Ptr texture, const QRectF& grid, double textureScale = 1);
    void setTexture(Texture::Ptr texture, const QRectF& grid);
    void setColor(quint32 rgb);

protected:
    void layout() override;

private:
    Texture::Ptr _texture;
    QRectF _grid;
    double _textureScale;
    std::vector<Image::Ptr> _parts;
};

/// A texture cut into three parts along one direction: the middle stretches.
class Scale3Image : public Control {
public:
    Scale3Image(Texture::Ptr texture, double firstSize, double secondSize, bool isHorizontal,
                double textureScale = 1);

protected:
    void layout() override;

private:
    Texture::Ptr _texture;
    double _firstSize;
    double _secondSize;
    bool _isHorizontal;
    double _textureScale;
    std::vector<Image::Ptr> _parts;
};

/// A texture repeated over the control's area.
class TiledImage : public Control {
public:
    explicit TiledImage(Texture::Ptr texture, double textureScale = 1);

protected:
    void layout() override;

private:
    Texture::Ptr _texture;
    double _textureScale;
};

}  // namespace rt
