/*
 * Passes one sum to both the equation and the points, while the answer is shown by the equation
 * alone.
 */
#pragma once

#include "orvel/sceneBehaviors/letUsCount3/uiComponents/CountPointsView.h"
#include "orvel/sceneBehaviors/letUsCount3/uiComponents/EquationView.h"

namespace orvel::letUsCount3 {

/// The equation above its points.
class AdditionAndSubtractionView : public PageView {
public:
    void setEquation(const Sum& sum);
    void showAnswer() { _line->showAnswer(); }

protected:
    void onInit() override;

private:
    std::shared_ptr<EquationView> _line;
    std::shared_ptr<CountPointsView> _points;
    // The width without the points, for centring them.
    double _boardWidth = 0;
};

}  // namespace orvel::letUsCount3
