#pragma once

#include "schoolserver/courses/Course.h"
#include "schoolserver/server/Homework.h"
#include "schoolserver/server/People.h"

#include <QDateTime>

namespace school {

/// The homework that an answer belongs to; unit 0: practice of the pupil's own.
struct GradedFor {
    int homeworkUnitId = 0;
    QDateTime at;
    /// Runs begin at the exercise that was finished least often, which mending must not change.
    bool isErrorBank = false;
};

/// Both 0 to 100. They differ where something else than right and wrong counts, as in reading
/// aloud.
struct Mark {
    int correct = 0;
    int score = 0;
};

/// Writes down how a pupil did an exercise and pays the reward. An exercise pays once, and once
/// in each homework that gives it again: the same answers sent again change nothing but the number
/// of times.
Earned grade(Pupil& pupil, const Exercise& exercise, Mark mark, const rt::Value& answer,
             const GradedFor& work);

/// The teacher marks what was sent to her ten minutes after it came.
void markSentAnswers(Pupil& pupil, const QDateTime& now);

/// The most that a reward chest holds.
const int maxChestGold = 20;

/// Opens the reward chest of a homework unit and answers what was in it, the same every time; -1
/// when the unit was not done well enough.
int openChest(Pupil& pupil, const HomeworkUnit& unit, const QDateTime& at);

/// Per cent of the exercises done, and the mean score of those.
struct Progress {
    int finishRate = 0;
    int score = 0;
};

Progress progressOf(const Pupil& pupil, const Package& package);
Progress progressOf(const Pupil& pupil, const Unit& unit);
/// How far the pupil is with a unit as homework; exercises not done count as 0.
Progress progressOf(const Pupil& pupil, const HomeworkUnit& unit);
Progress progressOf(const Pupil& pupil, const HomeworkUnit& unit, const Package& package);
Progress progressOf(const Pupil& pupil, const Homework& homework);
/// Whether it was done well enough for the ranking.
bool isGood(const Pupil& pupil, const Homework& homework);

/// Enters them for the first exercises of the unit, as of long ago: without gold or rewards.
void makeMistakes(Pupil& pupil, const Unit& unit, int stillWrong, int fixed);

}  // namespace school
