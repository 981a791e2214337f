/*
 * Fills a tile with a unit's name, counts and tips, or hides it.
 */
#include "shell/errorBank/component/ErrorPackItemView.h"

void ErrorPackItemView::updateData(const rt::Value& unit) {
    setShown(!unit.isNone());
    if (unit.isNone()) return;
    courseUnitId = unit["course_unit_id"].toInt();
    unitName = unit["unit_name"].toText();
    const QString group = unit["unit_group_short_name"].text();
    // Group "U1" and name "Food" give two lines, while unitName keeps "Food" alone for the
    // practice.
    txtName()->setText(group.isEmpty() ? unitName : group + '\n' + unitName);

    const int stillWrong = unit["error_exercise_count"].toInt();
    numError()->setCurtValue(stillWrong);
    numFixed()->setCurtValue(unit["corrected_exercise_count"].toInt());
    tipComingSoon()->setVisible(!unit["all_mobile_on"].toFlag());
    tipAllFixed()->setVisible(stillWrong == 0);
}
