/*
 * Fills a control with one texture, drawn in pieces. SlicedImage takes its natural size from the
 * texture and checks in render() that there is something to draw before it calls drawParts(). The
 * images with three and nine parts compute cuts for columns and rows, pairing a stretch of the
 * control with a share of the texture, and drawSlices() draws each pair of row and column. The
 * tiled image repeats the whole texture instead.
 */
#include "runtime/controls/SlicedImage.h"

#include "runtime/display/Painter.h"

#include <array>

namespace rt {

namespace {

/// A slice along one direction: where it lies on the control, and in the texture from 0 to 1.
struct Slice {
    double begin, end;
    double from, to;
};
using Cuts = std::array<Slice, 3>;

/// The outer slices have their size in the texture times `scale` while there is room for both.
Cuts cutInThree(double first, double middle, double textureLength, double scale, double length) {
    // Whatever first and middle leave over; 0 if they reach past the texture.
    const double last = std::max(0.0, textureLength - first - middle);
    const double ends = (first + last) * scale;
    // Both ends shrink alike when they do not fit: two ends of 10 in a length of 15 get the factor
    // 0.75, so each takes 7.5 and the middle vanishes.
    const double fitting = ends > length ? scale * length / ends : scale;
    const double begin = first * fitting;
    const double end = length - last * fitting;
    // The middle only stretches. Squeezed it would blur with what lies around it, so where there is
    // less room a part of it shows.
    const double inside = textureLength - first - last;
    // For a texture of 40 cut at 10 and 30, scale 1 and length 30, the middle has room for 10 of
    // its 20 units. So 5 are hidden on each side, and the shares run from 0.375 to 0.625.
    const double hidden = std::max(0.0, inside - (end - begin) / scale) / 2;
    return {Slice{0, begin, 0, first / textureLength},
            {begin, end, (first + hidden) / textureLength, 1 - (last + hidden) / textureLength},
            {end, length, 1 - last / textureLength, 1}};
}

Cuts uncut(double length) {
    // The two slices not given are all zero, so their targets are empty and drawSlices() passes
    // over them.
    return {Slice{0, length, 0, 1}};
}

void drawSlices(Painter& painter, const Texture& texture, const Cuts& columns, const Cuts& rows,
                quint32 rgb = 0xFFFFFF) {
    for (const Slice& row : rows) {
        for (const Slice& column : columns) {
            const QRectF target(QPointF(column.begin, row.begin), QPointF(column.end, row.end));
            const QRectF share(QPointF(column.from, row.from), QPointF(column.to, row.to));
            if (!target.isEmpty()) painter.drawTexture(texture, target, share, rgb);
        }
    }
}

}  // namespace

void SlicedImage::layout() {
    if (_texture)
        setMeasuredSize(_texture->width() * _textureScale, _texture->height() * _textureScale);
    else
        setMeasuredSize(0, 0);
}

void SlicedImage::render(Painter& painter) {
    // drawParts() relies on these checks: it divides by the texture's size, and the tile loops
    // would never end with a step of 0.
    const bool hasPicture = _texture && !_texture->isDisposed() && _textureScale > 0 &&
                            _texture->width() > 0 && _texture->height() > 0;
    if (hasPicture) drawParts(painter);
    // Children come after the picture and so lie on top of it.
    Control::render(painter);
}

Scale9Image::Scale9Image(Texture::Ptr texture, const QRectF& grid, double textureScale)
    : SlicedImage(std::move(texture), textureScale), _grid(grid) {}

void Scale9Image::setTexture(Texture::Ptr texture, const QRectF& grid) {
    _texture = std::move(texture);
    _grid = grid;
    requireLayout();
}

void Scale9Image::setColor(quint32 rgb) {
    _color = rgb;
    // A colour changes no size, so drawing again is enough.
    invalidate();
}

void Scale9Image::drawParts(Painter& painter) {
    const Texture& texture = *_texture;
    drawSlices(painter, texture,
               cutInThree(_grid.x(), _grid.width(), texture.width(), _textureScale, ownWidth()),
               cutInThree(_grid.y(), _grid.height(), texture.height(), _textureScale, ownHeight()),
               _color);
}

Scale3Image::Scale3Image(Texture::Ptr texture, double firstSize, double secondSize,
                         bool isHorizontal, double textureScale)
    : SlicedImage(std::move(texture), textureScale),
      _firstSize(firstSize),
      _secondSize(secondSize),
      _isHorizontal(isHorizontal) {}

void Scale3Image::drawParts(Painter& painter) {
    const Texture& texture = *_texture;
    // The scale comes from the side that is not cut, so the ends keep their proportions: a texture
    // 20 high in a control 40 high doubles them. The texture scale counts here only for the
    // measured size.
    if (_isHorizontal)
        drawSlices(painter, texture,
                   cutInThree(_firstSize, _secondSize, texture.width(),
                              ownHeight() / texture.height(), ownWidth()),
                   uncut(ownHeight()));
    else
        drawSlices(painter, texture, uncut(ownWidth()),
                   cutInThree(_firstSize, _secondSize, texture.height(),
                              ownWidth() / texture.width(), ownHeight()));
}

TiledImage::TiledImage(Texture::Ptr texture, double textureScale)
    : SlicedImage(std::move(texture), textureScale) {}

void TiledImage::drawParts(Painter& painter) {
    const QSizeF tile(_texture->width() * _textureScale, _texture->height() * _textureScale);
    for (double y = 0; y < ownHeight(); y += tile.height()) {
        // The last row and column are cut, not squeezed: tiles of 100 in a width of 250 end with
        // one 50 wide that shows half the texture.
        const double height = std::min(tile.height(), ownHeight() - y);
        for (double x = 0; x < ownWidth(); x += tile.width()) {
            const double width = std::min(tile.width(), ownWidth() - x);
            painter.drawTexture(*_texture, {x, y, width, height},
                                {0, 0, width / tile.width(), height / tile.height()});
        }
    }
}

}  // namespace rt
