#pragma once

#include "schoolserver/server/Call.h"

namespace school {

/// Puts a course on the first free place; nothing happens when it is there or no place is free.
void putOnShelf(Pupil& pupil, int courseId);

/// Packages as the app lists them, with how far the pupil is; `unit` when they are homework.
rt::Value packageRecords(const Pupil& pupil, const std::vector<Package>& packages,
                         const HomeworkUnit* unit = nullptr);

Answer courseList(const Call& call, Pupil& pupil);
Answer addCourse(const Call& call, Pupil& pupil);
Answer removeCourse(const Call& call, Pupil& pupil);
Answer courseInfo(const Call& call, Pupil& pupil);
Answer unitList(const Call& call, Pupil& pupil);
Answer packageList(const Call& call, Pupil& pupil);
/// For a player that runs without the shell, and so without a pupil.
Answer devPackageList(const Call& call);
Answer unitPackageInfo(const Call& call, Pupil& pupil);
Answer packageBinResourceList(const Call& call, Pupil& pupil);

}  // namespace school
