#pragma once

#include "pupil/ways/Ways.h"

/// The course manager: the pupil's shelf and the catalogue.
namespace ways {

/// From the lobby, until the shelf stands.
void openCourseManager(Pupil& pupil);
/// The slot with that course.
Thing shelfSlot(const QString& course);
/// Selects the course and says yes to its download, which then runs.
void downloadCourse(Pupil& pupil, const QString& course);

/// Through an empty slot.
void openCatalogue(Pupil& pupil);
/// A category or a course of the page in the middle.
Thing catalogueTile(const QString& name);
void tapTile(Pupil& pupil, const QString& name);
/// From the shelf, until the course stands on it. The tab is "Base", "Expand" or "Velmar".
void addCourse(Pupil& pupil, const QString& tab, const QString& category, const QString& course);

/// The tablet's catalogue gains new categories on the base tab, "系列 1" and so on, each with a
/// course. The school has no covers for them.
void stockCatalogue(int count);

}  // namespace ways
