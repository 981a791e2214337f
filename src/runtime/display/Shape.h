#pragma once

#include "runtime/display/Image.h"

#include <QBrush>
#include <QPainterPath>
#include <QPen>

#include <array>
#include <functional>
#include <vector>

class QPainter;

namespace rt {

/// Vector drawing: filled and stroked paths, drawn into a picture as sharp as the screen when they
/// are first shown, and again after a change.
class Shape : public DisplayObject {
public:
    using Ptr = std::shared_ptr<Shape>;
    Shape() = default;

    void drawPath(const QPainterPath& path, const QBrush& fill, const QPen& line = Qt::NoPen);
    void drawRect(const QRectF& rect, const QBrush& fill, const QPen& line = Qt::NoPen);
    /// One radius for each corner: top left, top right, bottom left, bottom right.
    void drawRoundRect(const QRectF& rect, const std::array<double, 4>& radii, const QBrush& fill,
                       const QPen& line = Qt::NoPen);
    void drawCircle(QPointF center, double radius, const QBrush& fill,
                    const QPen& line = Qt::NoPen);
    void clear();

    QRectF transformedBounds(const Matrix& matrix) const override;
    void render(Painter& painter) override;
    void dispose() override;

private:
    struct Figure {
        QPainterPath path;
        QBrush fill;
        QPen line;
    };
    std::vector<Figure> _figures;
    QRectF _area;
    Texture::Ptr _picture;
    QRectF _pictureArea;
};

QColor colorOf(quint32 rgb, double alpha = 1);

/// A picture of width x height pixels, transparent where the paths leave it.
QImage drawnImage(double width, double height, const std::function<void(QPainter&)>& draw);

}  // namespace rt
