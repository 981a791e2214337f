/*
 * Computes bounds and inverses of affine transformations; a mapped rectangle is bounded by its
 * four mapped corners, since a rotation can turn it askew.
 */
#include "runtime/display/Matrix.h"

#include <algorithm>

namespace rt {

QRectF boundsOf(const std::array<QPointF, 4>& points) {
    QPointF low = points[0];
    QPointF high = points[0];
    for (const QPointF& point : points) {
        low = {std::min(low.x(), point.x()), std::min(low.y(), point.y())};
        high = {std::max(high.x(), point.x()), std::max(high.y(), point.y())};
    }
    return {low, high};
}

QRectF Matrix::map(const QRectF& rect) const {
    return boundsOf({map(rect.topLeft()), map(QPointF(rect.right(), rect.top())),
                     map(QPointF(rect.left(), rect.bottom())),
                     map(QPointF(rect.right(), rect.bottom()))});
}

Matrix Matrix::inverted() const {
    const double determinant = a * d - b * c;
    if (determinant == 0) return {};
    // Scaling by 2 and shifting x by 10 has the determinant 4; the way back has a = 2 / 4 = 0.5
    // and tx = -2 * 10 / 4 = -5.
    return {d / determinant,
            -b / determinant,
            -c / determinant,
            a / determinant,
            (c * ty - d * tx) / determinant,
            (b * tx - a * ty) / determinant};
}

}  // namespace rt
