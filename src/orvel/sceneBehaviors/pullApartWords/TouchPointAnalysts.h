#pragma once

#include <QList>
#include <QPointF>

namespace orvel::pullApartWords {

/// The shape of a swipe, from its points in their order.
struct TouchPointAnalysts {
    using Points = QList<QPointF>;

    static constexpr double HORIZONTAL_K = 0.45;
    static constexpr double VERTICAL_K = 1 / HORIZONTAL_K;

    /// y = k x + b
    struct Line {
        double k, b;
    };
    enum Direction { TO_MORE, TO_LESS, UNKNOWN };

    /// By least squares. Points that all have one x get the slope 0.
    static Line fittingStraightLine(const Points& points);
    /// Also for an upright or a bowed stroke, which has no slope to speak of; not for a tap.
    static bool checkIsVerticalLine(const Points& points);
    static bool checkIsHorizontalLine(const Points& points);
    /// On which side of the first point more than 70 % of all lie.
    static Direction xDirection(const Points& points);
    static Direction yDirection(const Points& points);
};

}  // namespace orvel::pullApartWords
