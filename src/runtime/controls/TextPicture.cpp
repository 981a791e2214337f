/*
 * Draws a text from tiles that are made when first needed and kept by row and column. Tile sizes
 * are fixed in pixels, so a new pixel scale drops them all.
 */
#include "runtime/controls/TextPicture.h"

#include "runtime/display/Painter.h"

namespace rt {

void TextPicture::clear() {
    for (const auto& [place, tile] : _tiles)
        tile->dispose();
    _tiles.clear();
}

void TextPicture::clear(double top, double bottom) {
    std::erase_if(_tiles, [&](const auto& tile) {
        // Tiles are compared in pixels: with tiles 1024 high and scale 2, a change from 600 to 700
        // covers 1200 to 1400 and drops only row 1.
        const int tileTop = tile.first.first * _tileHeight;
        return tileTop < bottom * _scale && tileTop + _tileHeight > top * _scale;
    });
}

void TextPicture::draw(Painter& painter, const NativeText& text, QSizeF size, double pixelScale) {
    if (pixelScale != _scale) clear();
    _scale = pixelScale;

    const double width = tileWidth / _scale;
    const double height = _tileHeight / _scale;
    const QRectF whole({0, 0}, size);
    // A recording gets the whole text, not just what is in sight now.
    const QRectF visible = painter.isRecording() ? whole : painter.visiblePart(whole) & whole;
    if (visible.isEmpty()) return;
    for (int row = int(visible.top() / height); row * height < visible.bottom(); ++row) {
        for (int column = int(visible.left() / width); column * width < visible.right(); ++column) {
            const QRectF area = QRectF(column * width, row * height, width, height) & whole;
            Texture::Ptr& tile = _tiles[{row, column}];
            if (!tile) tile = Texture::fromImage(text.picture(area, _scale), {.scale = _scale});
            painter.drawTexture(*tile, {area.topLeft(), QSizeF(tile->width(), tile->height())});
        }
    }
}

}  // namespace rt
