#pragma once

#include "runtime/base/Value.h"

namespace learning {

/// How the pupil worked on one exercise; it travels with her answer.
class Statistics {
public:
    /// The time between the two becomes spendTime.
    void start();
    void end();
    rt::Value exportData() const;

    double spendTime = 0;  // ms
    int explainTimes = 0;
    int recordTimes = 0;
    int readDialogItemRecordPlayTimes = 0;
    int readDialogReplayTimes = 0;
    int readDialogPlayAllRecordsTimes = 0;
    /// Further values, exported under their own names.
    rt::Value::Members further;

private:
    qint64 _startTime = 0;
};

}  // namespace learning
