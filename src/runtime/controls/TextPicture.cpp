#include "runtime/controls/TextPicture.h"

#include "runtime/display/Painter.h"

namespace rt {

void TextPicture::clear() {
    for (const auto& [place, tile] : _tiles)
        tile->dispose();
    _tiles.clear();
}

void TextPicture::draw(Painter& painter, const NativeText& text, QSizeF size, double pixelScale) {
    if (pixelScale != _scale) clear();
    _scale = pixelScale;

    constexpr int pixels = 1024;
    const double side = pixels / _scale;
    const QRectF whole({0, 0}, size);
    const QRectF visible = painter.isRecording() ? whole : painter.visiblePart(whole) & whole;
    if (visible.isEmpty()) return;
    for (int row = int(visible.top() / side); row * side < visible.bottom(); ++row) {
        for (int column = int(visible.left() / side); column * side < visible.right(); ++column) {
            const QRectF area = QRectF(column * side, row * side, side, side) & whole;
            Texture::Ptr& tile = _tiles[{row, column}];
            if (!tile) tile = Texture::fromImage(text.picture(area, _scale), {.scale = _scale});
            painter.drawTexture(*tile, {area.topLeft(), QSizeF(tile->width(), tile->height())});
        }
    }
}

}  // namespace rt
