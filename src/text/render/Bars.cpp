/*
 * Collects coloured rectangles and paints them in the order they were added; each change of the
 * list invalidates the display.
 */
#include "text/render/Bars.h"

#include "runtime/display/Painter.h"

namespace text {

void Bars::add(const QRectF& rect, quint32 rgb) {
    _bars.push_back({rect, rgb});
    invalidate();
}

void Bars::addOutline(const QRectF& rect, quint32 rgb) {
    // The lines lie inside the rectangle: for 10 by 5 at the origin, at y 0 and 4 and at x 0 and
    // 9.
    for (const double y : {rect.top(), rect.bottom() - 1})
        add({rect.left(), y, rect.width(), 1}, rgb);
    for (const double x : {rect.left(), rect.right() - 1})
        add({x, rect.top(), 1, rect.height()}, rgb);
}

void Bars::clear() {
    _bars.clear();
    invalidate();
}

QRectF Bars::transformedBounds(const rt::Matrix& matrix) const {
    return matrix.map(QRectF());
}

void Bars::render(rt::Painter& painter) {
    const double scale = pixelScale();
    // Copies each bar, so the rounding leaves the stored height unchanged for other scales.
    for (auto [rect, rgb] : _bars) {
        // In whole pixels, so that all lines are equally thick at any scale.
        rect.setHeight(std::round(rect.height() * scale) / scale);
        painter.drawRect(rect, rgb);
    }
}

}  // namespace text
