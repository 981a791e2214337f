#pragma once

#include "orvel/sceneBehaviors/common/PageView.h"
#include "orvel/sceneBehaviors/letUsCount3/Sum.h"

namespace orvel::letUsCount3 {

/// A sum as a row of points; those that are added or taken away stand last.
class CountPointsView : public PageView {
public:
    /// The frames of a point.
    enum Look { Plain, Added, TakenAway };
    static std::vector<Look> pointsOf(const Sum& sum);

    void setEquation(const Sum& sum);
};

}  // namespace orvel::letUsCount3
