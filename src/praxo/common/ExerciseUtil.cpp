/*
 * Matches the summaries of a package with its exercises and picks where a run resumes.
 */
#include "praxo/common/ExerciseUtil.h"

#include <algorithm>

using rt::Value;

namespace praxo {

Value ExerciseUtil::getExerciseIds(const Value& summaries) {
    Value ids = Value::list();
    for (const Value& summary : summaries.items())
        ids.append(summary["id"]);
    return ids;
}

void ExerciseUtil::setExerciseProperties(const Value& exercises, const Value& summaries) {
    int next = 0;
    for (const Value& summary : summaries.items()) {
        // Moves on after a match alone. With summaries 1, 2, 3 and exercises 1, 3, summary 2 meets
        // exercise 3 and is passed over, then summary 3 matches it. The unequal defaults keep a
        // missing id from matching a missing code.
        Value exercise = exercises.at(next);
        if (!exercise.isObject() || summary["id"].toNumber(-1) != exercise["code"].toNumber(-2))
            continue;
        exercise.set("is_subjective", summary["is_subjective"]);
        exercise.set("subjective_status", summary["subjective_status"]);
        ++next;
    }
}

int ExerciseUtil::getLastUnFinish(const Value& summaries) {
    if (summaries.size() <= 1) return 0;
    const auto timesAt = [&](int position) {
        return summaries.at(position)["finished_times"].toInt();
    };
    int best = -1;
    for (int i = 0; i < summaries.size(); ++i) {
        const Value summary = summaries.at(i);
        if (summary.isNone() ||
            std::ranges::count(EXECPT_TEMPLATE_IDS, summary["template_id"].toInt()))
            continue;
        // Strictly less keeps the first of equals: finished times 2, 1, 1 give position 1.
        if (best < 0 || timesAt(i) < timesAt(best)) best = i;
    }
    return best;
}

}  // namespace praxo
