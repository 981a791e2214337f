/*
 * Drives the course manager by taps, from the shelf to the catalogue and back. Courses are found
 * by the name they show, through shelfSlot() or catalogueTile(), and the tap goes to the cover
 * inside. stockCatalogue() touches no screen and writes to the app's storage instead.
 */
#include "pupil/ways/Courses.h"

#include "pupil/ways/Lists.h"
#include "pupil/ways/Shell.h"
#include "shell/core/model/packages/LocalStorageProxy.h"

namespace ways {

void openCourseManager(Pupil& pupil) {
    // The config button may be on show already; else the exercise page is opened first.
    if (!pupil.sees("btnConfig")) pupil.tap("exercise");
    pupil.tap("btnConfig");
    pupil.waitToTouch("selectedCoursePage/btnOk");
}

Thing shelfSlot(const QString& course) {
    return Thing("selectedCoursePage/item_*").showing(course);
}

void downloadCourse(Pupil& pupil, const QString& course) {
    pupil.tap(Thing("cover").in(shelfSlot(course)));
    pupil.look("courses-selected");
    pupil.tap("btnDownload");
    // The question names the course, so this waits for the one about this course.
    pupil.waitFor(Thing::textWith("确定要下载“" + course));
    pupil.look("courses-question");
    pupil.tap("msgUI/okBtn");
}

void openCatalogue(Pupil& pupil) {
    pupil.tap("btnAddCourse");
    pupil.waitFor(Thing::text("请选择课本"));
}

Thing catalogueTile(const QString& name) {
    return onScreen(Thing("slideView/course*").showing(name));
}

void tapTile(Pupil& pupil, const QString& name) {
    pupil.tap(Thing("cover").in(catalogueTile(name)));
}

void addCourse(Pupil& pupil, const QString& tab, const QString& category, const QString& course) {
    openCatalogue(pupil);
    // A tab whose button is not on show is passed over, and the catalogue stays as it opened.
    if (pupil.sees("btn" + tab)) pupil.tap("btn" + tab);
    pupil.look("courses-categories");
    tapTile(pupil, category);
    tapTile(pupil, course);
    pupil.look("courses-category");
    pupil.tap("btnAdd");
    pupil.waitFor(shelfSlot(course));
}

void stockCatalogue(int count) {
    for (int i = 1; i <= count; ++i) {
        // Entry 3 gets the id 903, for its course as for its category, and the category position
        // 13.
        const auto entry = rt::Value::object({{"name", QString("课本 %1").arg(i)},
                                              {"position", 1},
                                              {"category_id", 900 + i},
                                              {"category_name", QString("系列 %1").arg(i)},
                                              {"category_position", 10 + i},
                                              {"category_type", "C"}});
        shell<LocalStorageProxy>().saveAndUpdateCourse(900 + i, entry, true);
    }
}

}  // namespace ways
