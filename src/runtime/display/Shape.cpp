/*
 * Collects vector figures and paints them into one texture when they are shown. The drawing
 * functions all end in drawPath, which widens the covered area, keeps the figure and drops the
 * texture; render repaints the kept figures when the painter finds the texture unusable, and
 * otherwise just draws it.
 */
#include "runtime/display/Shape.h"

#include "runtime/display/Painter.h"

#include <QPainter>

namespace rt {

void Shape::drawPath(const QPainterPath& path, const QBrush& fill, const QPen& line) {
    // Qt centres a stroke on its path, so a pen of width 4 reaches 2 units out; the area grows by
    // the full 4, which leaves room for joins. Width 0 counts as 1, since Qt still draws such a
    // pen one pixel wide.
    const double reach = line.style() == Qt::NoPen ? 0 : std::max(line.widthF(), 1.0);
    _area |= path.boundingRect().adjusted(-reach, -reach, reach, reach);
    _figures.push_back({path, fill, line});
    _picture.reset();
    invalidate();
}

void Shape::drawRect(const QRectF& rect, const QBrush& fill, const QPen& line) {
    QPainterPath path;
    path.addRect(rect);
    drawPath(path, fill, line);
}

void Shape::drawRoundRect(const QRectF& rect, const std::array<double, 4>& radii,
                          const QBrush& fill, const QPen& line) {
    // No corner takes more than half the shorter side, or neighbouring arcs would overlap: in a
    // rectangle of 100 x 40 a radius of 30 becomes 20.
    const double limit = std::min(rect.width(), rect.height()) / 2;
    const auto diameter = [&](size_t corner) { return 2 * std::clamp(radii[corner], 0.0, limit); };
    const auto [topLeft, topRight, bottomLeft, bottomRight] =
        std::array{diameter(0), diameter(1), diameter(2), diameter(3)};
    QPainterPath path;
    const auto corner = [&](double x, double y, double size, double startAngle) {
        if (size > 0)
            path.arcTo(x, y, size, size, startAngle, -90);
        else
            path.lineTo(x, y);
    };
    // The outline runs clockwise from the lower end of the top left arc; each arc begins where the
    // line before it ends.
    path.moveTo(rect.left(), rect.top() + topLeft / 2);
    corner(rect.left(), rect.top(), topLeft, 180);
    corner(rect.right() - topRight, rect.top(), topRight, 90);
    corner(rect.right() - bottomRight, rect.bottom() - bottomRight, bottomRight, 0);
    corner(rect.left(), rect.bottom() - bottomLeft, bottomLeft, 270);
    path.closeSubpath();
    drawPath(path, fill, line);
}

void Shape::drawCircle(QPointF center, double radius, const QBrush& fill, const QPen& line) {
    QPainterPath path;
    path.addEllipse(center, radius, radius);
    drawPath(path, fill, line);
}

void Shape::clear() {
    _figures.clear();
    _area = {};
    _picture.reset();
    invalidate();
}

QRectF Shape::transformedBounds(const Matrix& matrix) const {
    return matrix.map(_area);
}

void Shape::render(Painter& painter) {
    if (_area.isEmpty()) return;
    if (!painter.isUsable(_picture, _pictureArea)) {
        _pictureArea = painter.wholePixels(_area);
        const QSize size = painter.pixelsOf(_pictureArea);
        _picture =
            Texture::fromImage(drawnImage(size.width(), size.height(), [&](QPainter& canvas) {
                // Points pass through the later call first: with an area that starts at x = -10
                // and two pixels a unit, x = -5 moves to 5 and then scales to 10.
                canvas.scale(size.width() / _pictureArea.width(),
                             size.height() / _pictureArea.height());
                canvas.translate(-_pictureArea.topLeft());
                for (const Figure& figure : _figures) {
                    canvas.setPen(figure.line);
                    canvas.setBrush(figure.fill);
                    canvas.drawPath(figure.path);
                }
            }));
    }
    painter.drawTexture(*_picture, _pictureArea);
}

void Shape::dispose() {
    if (isDisposed()) return;
    clear();
    DisplayObject::dispose();
}

QColor colorOf(quint32 rgb, double alpha) {
    QColor color(QRgb(rgb | 0xFF000000));
    color.setAlphaF(float(alpha));
    return color;
}

QImage drawnImage(double width, double height, const std::function<void(QPainter&)>& draw) {
    // Rounded up, 10.2 becomes 11; at least 1 remains, because a painter cannot work on an image
    // without size.
    QImage image(std::max(1, int(std::ceil(width))), std::max(1, int(std::ceil(height))),
                 QImage::Format_RGBA8888_Premultiplied);
    image.fill(Qt::transparent);
    QPainter painter(&image);
    painter.setRenderHints(QPainter::Antialiasing | QPainter::SmoothPixmapTransform |
                           QPainter::TextAntialiasing);
    draw(painter);
    return image;
}

}  // namespace rt
