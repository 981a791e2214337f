/*
 * Hands each sum to the equation and the points and centres the points.
 */
#include "orvel/sceneBehaviors/letUsCount3/uiComponents/AdditionAndSubtractionView.h"

#include "plumo/UIHelper.h"

namespace orvel::letUsCount3 {

void AdditionAndSubtractionView::onInit() {
    PageView::onInit();
    // Measured before the points are added, as they could widen the view.
    _boardWidth = width();
    _line = adopted(getItem<EquationView>("EquationUI_1"));
    _points = makeView<CountPointsView>();
    addChild(_points);
}

void AdditionAndSubtractionView::setEquation(const Sum& sum) {
    _line->setEquation(sum);
    _points->setEquation(sum);
    // Comes after setEquation(), because the row's width depends on the new sum.
    _points->setX(plumo::UIHelper::half(_boardWidth - _points->width()));
}

}  // namespace orvel::letUsCount3
