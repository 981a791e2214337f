/*
 * Measures the time spent on an exercise and packs it with the counters into one record.
 */
#include "learning/answers/Statistics.h"

#include "runtime/base/Clock.h"

namespace learning {

void Statistics::start() {
    _startTime = rt::clock().runTime();
}

void Statistics::end() {
    // Counts from the latest start() and replaces an earlier span instead of adding to it.
    spendTime = double(rt::clock().runTime() - _startTime);
}

rt::Value Statistics::exportData() const {
    rt::Value record = rt::Value::object({
        {"exercise_spend_time", spendTime},
        {"translate", explainTimes},
        {"record_answer", recordTimes},
        {"play_sample", readDialogItemRecordPlayTimes},
        {"replay", readDialogReplayTimes},
        {"play_all", readDialogPlayAllRecordsTimes},
    });
    for (const auto& [name, value] : further)
        record.set(name, value);
    return record;
}

}  // namespace learning
