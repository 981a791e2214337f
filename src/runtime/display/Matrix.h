#pragma once

#include <QPointF>
#include <QRectF>

#include <array>

namespace rt {

/// An affine transformation of the plane: x' = a x + c y + tx, y' = b x + d y + ty.
struct Matrix {
    double a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;

    QPointF map(QPointF point) const {
        return {a * point.x() + c * point.y() + tx, b * point.x() + d * point.y() + ty};
    }

    /// The smallest upright rectangle around the four mapped corners.
    QRectF map(const QRectF& rect) const;

    /// First this transformation, then the other.
    Matrix then(const Matrix& o) const {
        return {a * o.a + b * o.c, a * o.b + b * o.d,          c * o.a + d * o.c,
                c * o.b + d * o.d, tx * o.a + ty * o.c + o.tx, tx * o.b + ty * o.d + o.ty};
    }

    /// The way back; the identity for a transformation that flattens the plane.
    Matrix inverted() const;

    static Matrix translation(double x, double y) { return {1, 0, 0, 1, x, y}; }
    static Matrix scaling(double x, double y) { return {x, 0, 0, y, 0, 0}; }

    bool operator==(const Matrix&) const = default;
};

/// The smallest upright rectangle around four points.
QRectF boundsOf(const std::array<QPointF, 4>& points);

}  // namespace rt
