/*
 * Picks the score style for a pupil in a course and hands it out as a new object, so the stored
 * configuration stays untouched.
 */
#include "shell/core/model/config/ExerciseCfgVo.h"

#include <algorithm>

rt::Value ExerciseCfgVo::getCurtScoreStyle(const QString& passportId, int courseId) const {
    if (_styles.isNone()) return nullptr;
    const auto isMeant = [&](const rt::Value::Members::value_type& style) {
        return std::ranges::count(style.second[KEY_USER_IDS].items(), rt::Value(passportId)) ||
               std::ranges::count(style.second[KEY_COURSE_IDS].items(), rt::Value(courseId));
    };
    const rt::Value::Members& styles = _styles.members();
    const auto found = std::ranges::find_if(styles, isMeant);

    rt::Value style = rt::Value::object();
    // The id lists serve the choice and are left out of the answer.
    for (const auto& [key, value] :
         (found == styles.end() ? _styles[KEY_DEFAULT] : found->second).members())
        if (key != KEY_COURSE_IDS && key != KEY_USER_IDS) style.set(key, value);
    return style;
}
