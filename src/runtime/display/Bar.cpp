/*
 * Lays an object between two points by setting its place, its length and then its angle.
 */
#include "runtime/display/Bar.h"

#include <cmath>

namespace rt {

void layBar(DisplayObject& bar, QPointF from, QPointF to, Qt::Orientation drawn) {
    const QPointF way = to - from;
    const double length = std::hypot(way.x(), way.y());
    bar.setPosition(from);
    bar.setRotation(0);  // sizes are measured along the parent's axes
    if (drawn == Qt::Horizontal) {
        bar.setWidth(length);
        bar.setRotation(std::atan2(way.y(), way.x()));
    } else {
        bar.setHeight(length);
        // Turning a downward bar by an angle a points it along (-sin a, cos a), hence the swapped
        // arguments: a way of (10, 0) gives -90 degrees.
        bar.setRotation(std::atan2(-way.x(), way.y()));
    }
}

}  // namespace rt
