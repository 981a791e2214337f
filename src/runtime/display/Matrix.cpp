#include "runtime/display/Matrix.h"

#include <algorithm>

namespace rt {

QRectF Matrix::map(const QRectF& rect) const {
    const QPointF corners[] = {map(rect.topLeft()), map(QPointF(rect.right(), rect.top())),
                               map(QPointF(rect.left(), rect.bottom())),
                               map(QPointF(rect.right(), rect.bottom()))};
    QPointF low = corners[0];
    QPointF high = corners[0];
    for (const QPointF& corner : corners) {
        low = {std::min(low.x(), corner.x()), std::min(low.y(), corner.y())};
        high = {std::max(high.x(), corner.x()), std::max(high.y(), corner.y())};
    }
    return {low, high};
}

Matrix Matrix::inverted() const {
    const double determinant = a * d - b * c;
    if (determinant == 0) return {};
    return {d / determinant,
            -b / determinant,
            -c / determinant,
            a / determinant,
            (c * ty - d * tx) / determinant,
            (b * tx - a * ty) / determinant};
}

}  // namespace rt
