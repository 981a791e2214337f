#include "pupil/ways/Courses.h"

#include "pupil/ways/Lists.h"
#include "pupil/ways/Runs.h"
#include "pupil/ways/Shell.h"
#include "shell/core/model/account/ClassesProxy.h"
#include "tour/Tour.h"

using namespace ways;

TOUR(CourseManager, "courses-") {
    signInAtOnce(tablet);
    openCourseManager(pupil);
    pupil.look("courses-shelf");
    addCourse(pupil, "Expand", "听说读写", "英语小脚丫");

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

TOUR(Catalogue, "catalogue-") {
    signInAtOnce(tablet);
    stockCatalogue(7);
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
