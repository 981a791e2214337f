/*
 * Calls by which a pupil sees her homework, opens its chests, looks up the gold earned and learns
 * whether a new mark is waiting.
 */
#pragma once

#include "schoolserver/server/Call.h"

namespace school {

Answer homeworkCourseList(const Call& call, Pupil& pupil);
Answer getDailyHomeworkFinished(const Call& call, Pupil& pupil);
Answer allHomeworkList(const Call& call, Pupil& pupil);
Answer homeworkPackageList(const Call& call, Pupil& pupil);
Answer gainHomeworkReward(const Call& call, Pupil& pupil);
Answer homeworkRewardsList(const Call& call, Pupil& pupil);
Answer checkNewStudyReport(const Call& call, Pupil& pupil);

}  // namespace school
