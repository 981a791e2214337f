/*
 * Fills five numbered text fields with a sum, and later puts its result in the place of the
 * question mark.
 */
#include "orvel/sceneBehaviors/letUsCount3/uiComponents/EquationView.h"

#include "orvel/plugins/app/AppConfigPlugin.h"

namespace orvel::letUsCount3 {

rt::TextField& EquationView::field(int number) const {
    return *getItem<rt::TextField>("SUSTextField_" + QString::number(number));
}

void EquationView::onInit() {
    PageView::onInit();
    for (int number = First; number <= Result; ++number) {
        field(number).setFontName(mAppConfigPlugin->sceneDefaultFontName);
        field(number).setBold(true);
    }
}

void EquationView::setEquation(const Sum& sum) {
    _shown.isDifference = sum.isDifference;
    field(Sign).setText(sum.sign());
    // Without numbers only the sign changes: _shown keeps the earlier numbers, and showAnswer()
    // takes its result from them with the new sign.
    if (!sum.hasNumbers()) return;
    _shown = sum;
    field(First).setText(sum.numbers[0]);
    field(Second).setText(sum.numbers[1]);
    field(Result).setText("?");
}

void EquationView::showAnswer() {
    field(Result).setText(QString::number(_shown.result()));
}

}  // namespace orvel::letUsCount3
