/*
 * Turns a sum into a list of looks and builds one point for each.
 */
#include "orvel/sceneBehaviors/letUsCount3/uiComponents/CountPointsView.h"

namespace orvel::letUsCount3 {
namespace {

constexpr double PITCH = 31, Y = 110;

}  // namespace

std::vector<CountPointsView::Look> CountPointsView::pointsOf(const Sum& sum) {
    if (!sum.hasNumbers()) return {};
    // "5 - 2" shows the 5 it starts from, "3 + 2" the 5 it ends with; in both the last 2 are
    // marked.
    const int total = sum.isDifference ? sum.first() : sum.result();
    std::vector<Look> points(size_t(std::max(total, 0)), Plain);
    // Keeps the fill inside the row: for "2 - 3" both points stay plain.
    if (total >= sum.second())
        std::fill_n(points.rbegin(), sum.second(), sum.isDifference ? TakenAway : Added);
    return points;
}

void CountPointsView::setEquation(const Sum& sum) {
    removeChildren(true);
    for (const Look look : pointsOf(sum)) {
        const auto point = copyOfItem<rt::MovieClip>("SUSMovieClip_1");
        point->setVisible(true);
        // The point is not yet added, so numChildren() is its index: x runs 0, 31, 62.
        point->setPosition(PITCH * numChildren(), Y);
        point->setCurrentFrame(look);
        addChild(point);
    }
}

}  // namespace orvel::letUsCount3
