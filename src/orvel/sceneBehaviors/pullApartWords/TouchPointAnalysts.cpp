/*
 * Tells how a swipe runs from the scatter of its points. Spread sums up the deviations from the
 * mean, from which come the fitted line and the test for an upright stroke; the direction is found
 * separately, by counting the points beyond the first.
 */
#include "orvel/sceneBehaviors/pullApartWords/TouchPointAnalysts.h"

#include <algorithm>
#include <cmath>
#include <numeric>

namespace orvel::pullApartWords {

namespace {

using Analysts = TouchPointAnalysts;

constexpr double DIRECTION_SHARE = 0.7;

/// The sums of products about the mean.
struct Spread {
    explicit Spread(const Analysts::Points& points) {
        const QPointF sum = std::accumulate(points.begin(), points.end(), QPointF());
        mean = {sum.x() / double(points.size()), sum.y() / double(points.size())};
        for (const QPointF point : points) {
            const QPointF away = point - mean;
            xx += away.x() * away.x();
            xy += away.x() * away.y();
            yy += away.y() * away.y();
        }
    }

    QPointF mean;
    double xx = 0, xy = 0, yy = 0;
};

Analysts::Direction directionAlong(const Analysts::Points& points, qreal (QPointF::*axis)() const) {
    // Also keeps front() from being called on an empty list.
    if (points.size() < 2) return Analysts::UNKNOWN;
    const double first = (points.front().*axis)();
    const auto wins = [&](auto isBeyond) {
        const auto count = std::ranges::count_if(
            points, [&](const QPointF& point) { return isBeyond((point.*axis)(), first); });
        // The first point is in the total but never beyond itself, so it takes four points to win:
        // 3 of 4 is 0.75, while 2 of 3 is only 0.67.
        return double(count) / double(points.size()) > DIRECTION_SHARE;
    };
    if (wins(std::greater())) return Analysts::TO_MORE;
    return wins(std::less()) ? Analysts::TO_LESS : Analysts::UNKNOWN;
}

}  // namespace

Analysts::Line TouchPointAnalysts::fittingStraightLine(const Points& points) {
    const Spread spread(points);
    const double k = spread.xx == 0 ? 0 : spread.xy / spread.xx;
    // The fitted line passes through the mean, which gives b.
    return {k, spread.mean.y() - k * spread.mean.x()};
}

bool TouchPointAnalysts::checkIsVerticalLine(const Points& points) {
    const Spread spread(points);
    // Compares squares and so needs no division. For (0, 0) and (10, 100), xx is 50 and yy 5000,
    // and 50 < 0.2025 * 5000 holds. A single point gives 0 < 0, which does not.
    return spread.xx < HORIZONTAL_K * HORIZONTAL_K * spread.yy;
}

bool TouchPointAnalysts::checkIsHorizontalLine(const Points& points) {
    // The upright stroke is ruled out first, because its fitted slope may be 0 as well.
    return !checkIsVerticalLine(points) && std::abs(fittingStraightLine(points).k) < HORIZONTAL_K;
}

Analysts::Direction TouchPointAnalysts::xDirection(const Points& points) {
    return directionAlong(points, &QPointF::x);
}

Analysts::Direction TouchPointAnalysts::yDirection(const Points& points) {
    return directionAlong(points, &QPointF::y);
}

}  // namespace orvel::pullApartWords
