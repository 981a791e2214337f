/*
 * Opens the course manager or, from there, the catalogue; odd seeds add a download or a stocked
 * catalogue.
 */
#include "pupil/ways/Courses.h"

#include "pupil/ways/Runs.h"
#include "restless/Place.h"

PLACE(course_shelf) {
    ways::signInAtOnce(tablet);
    ways::openCourseManager(pupil);
    // Set before the download, so that the delay holds from its beginning.
    tablet.server.setFault(".zip", school::Fault::delay(1000));
    if (seed % 2) ways::downloadCourse(pupil, "走出去学英语");
}

PLACE(course_catalogue) {
    ways::signInAtOnce(tablet);
    if (seed % 2) ways::stockCatalogue(14);
    ways::openCourseManager(pupil);
    ways::openCatalogue(pupil);
}
