#pragma once

#include "schoolserver/server/Call.h"

namespace school {

Answer exerciseList(const Call& call, Pupil& pupil);
/// For a player that runs without the shell, and so without a pupil.
Answer devExerciseList(const Call& call);
Answer commitExerciseResults(const Call& call, Pupil& pupil);
Answer commitHomeworkResults(const Call& call, Pupil& pupil);
Answer commitErrorExercise(const Call& call, Pupil& pupil);
Answer commitSubjectiveExercise(const Call& call, Pupil& pupil);

// The error bank: exercises that the pupil did wrong.
Answer getAllErrorInfo(const Call& call, Pupil& pupil);
Answer getUnitErrorInfo(const Call& call, Pupil& pupil);
Answer getCurrentCourseErrorBank(const Call& call, Pupil& pupil);
Answer getErrorExercises(const Call& call, Pupil& pupil);

}  // namespace school
