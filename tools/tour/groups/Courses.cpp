/*
 * Takes the pupil through the course manager: shelf, download, update and catalogue, for a pupil
 * and for a guest. Slow answers from the server and direct changes to the app's own storage bring
 * about states that would otherwise pass quickly or need a new release of a course.
 */
#include "pupil/ways/Courses.h"

#include "pupil/ways/Lists.h"
#include "pupil/ways/Runs.h"
#include "pupil/ways/Shell.h"
#include "shell/core/model/account/ClassesProxy.h"
#include "shell/core/model/packages/LocalStorageProxy.h"
#include "tour/Tour.h"

using namespace ways;

TOUR(CourseManager, "courses-") {
    signInAtOnce(tablet);
    openCourseManager(pupil);
    pupil.look("courses-shelf");
    addCourse(pupil, "Expand", "听说读写", "英语小脚丫");

    // Slows the packages down so that the progress can be caught at its second step; the fault is
    // cleared afterwards to let the rest finish quickly.
    tablet.server.setFault(".zip", school::Fault::delay(2000));
    downloadCourse(pupil, "英语小脚丫");
    pupil.waitFor(Thing::textWith("2/"));
    pupil.look("courses-download");
    tablet.server.clearFaults();
    pupil.waitFor("tipDownloaded");
    pupil.look("courses-downloaded");

    openCatalogue(pupil);
    pupil.tap("btnBase");
    tapTile(pupil, "启蒙英语");
    pupil.look("courses-coming-soon");
}

TOUR(CourseUpdate, "courses-update") {
    const QString name = "走出去学英语";
    signInAtOnce(tablet);
    openCourseManager(pupil);
    downloadCourse(pupil, name);
    pupil.waitFor("tipDownloaded");
    pupil.tap("selectedCoursePage/btnOk");
    auto& storage = shell<LocalStorageProxy>();
    // Marks a unit pack as outdated in the app's storage. The course is downloaded first and the
    // manager opened anew afterwards, so that it offers the update.
    storage.setDlcIsOutdate(storage.getUnitPackIds(21, 2101).at(0), 21);
    pupil.waitToTouch("btnConfig");
    openCourseManager(pupil);
    pupil.tap(Thing("cover").in(shelfSlot(name)));
    pupil.waitToTouch("btnUpdate");
    pupil.look("courses-update");
}

TOUR(Catalogue, "catalogue-") {
    signInAtOnce(tablet);
    stockCatalogue(7);
    // Without classes, the tab tapped below asks the pupil to join one.
    shell<ClassesProxy>().clearClassList();
    openCourseManager(pupil);
    openCatalogue(pupil);
    pupil.look("catalogue-pages");
    pupil.tap("btnVelmar");
    pupil.look("catalogue-join-class");
}

TOUR(GuestCourses, "guest-courses") {
    signInAtOnce(tablet, "");
    openCourseManager(pupil);
    pupil.look("guest-courses-shelf");
    openCatalogue(pupil);
    pupil.tap("btnVelmar");
    pupil.look("guest-courses-empty-tab");
}
