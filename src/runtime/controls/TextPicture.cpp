#include "runtime/controls/TextPicture.h"

#include "runtime/display/Painter.h"

namespace rt {

namespace {

Texture::Ptr drawnTile(const NativeText& text, const QRectF& area, double scale) {
    QImage image(qCeil(area.width() * scale), qCeil(area.height() * scale),
                 QImage::Format_ARGB32_Premultiplied);
    image.fill(Qt::transparent);
    image.setDevicePixelRatio(scale);
    text.drawInto(image, -area.topLeft());
    image.setDevicePixelRatio(1);
    return Texture::fromImage(image, {.scale = scale});
}

}  // namespace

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
            if (!tile) tile = drawnTile(text, area, _scale);
            painter.drawTexture(*tile, {area.topLeft(), QSizeF(tile->width(), tile->height())});
        }
    }
}

}  // namespace rt
