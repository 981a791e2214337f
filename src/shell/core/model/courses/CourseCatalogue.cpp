/*
 * Merges the catalogue data with the course rows of the database. load first gathers the stored
 * records, then runs the entries through saveAndUpdateCourse, and last picks the free course,
 * which depends on the fields just copied. The two maps share their records, so a change made
 * through one is seen through the other.
 */
#include "shell/core/model/courses/CourseCatalogue.h"

#include "runtime/base/Texts.h"
#include "shell/core/model/database/DBProxy.h"
#include "shell/core/model/packages/LocalStorageProxy.h"

namespace {

void copyUnstoredFields(CourseVo& course, const rt::Value& entry) {
    const QString categoryType = entry["category_type"].text();
    course.setStyleId(entry["course_style_id"].text());
    course.school_codes = rt::toTexts(entry["school_codes"]);
    course.categoryId = entry["category_id"].toInt();
    course.categoryName = entry["category_name"].text();
    course.categoryType = categoryType.isEmpty() ? "A" : categoryType;
    course.default_selected = entry["default_selected"].toFlag();
    course.setLocations(entry["locations"]);
}

void copyStoredFields(CourseVo& course, const rt::Value& entry) {
    course.name = entry["name"].text();
    course.ename = entry["ename"].text();
    course.timestamp = entry["timestamp"].toInt();
    course.position = entry["position"].toInt();
    course.categoryPosition = entry["category_position"].toInt();
    course.comingSoon = entry["coming_soon"].toFlag();
}

}  // namespace

void CourseCatalogue::load(const rt::Value& data, const QString& courseType) {
    _course_data = data;
    _course_type = courseType;
    if (const auto db = _storage.facade().proxy<DBProxy>())
        for (const CourseVo::Ptr& course : db->getCourseList())
            _allDBCourseDic.emplace(course->courseId, course);
    for (const auto& [id, entry] : _course_data.members())
        saveAndUpdateCourse(id.toInt(), entry, false);
    chooseFreeCourse();
}

// A course marked default_selected wins at once; else it is the first one, by ascending id,
// without a school limit. With 3 limited, 5 open and 8 marked, 5 is noted first and 8 chosen in
// the end. No match leaves -1.
void CourseCatalogue::chooseFreeCourse() {
    _freeCourseId = -1;
    for (const auto& [id, course] : _dbCourseDic) {
        if (course->default_selected) {
            _freeCourseId = id;
            return;
        }
        const bool isFirstForAll = _freeCourseId < 0 && !course->isSchoolLimit();
        if (isFirstForAll) _freeCourseId = id;
    }
}

// Reuses the known record or makes one, and puts it into the current catalogue either way.
CourseVo::Ptr CourseCatalogue::recordOf(int courseId) {
    CourseVo::Ptr& course = _allDBCourseDic[courseId];
    if (!course) {
        course = std::make_shared<CourseVo>();
        course->courseId = courseId;
    }
    return _dbCourseDic[courseId] = course;
}

CourseVo::Ptr CourseCatalogue::saveAndUpdateCourse(int courseId, const rt::Value& entry,
                                                   bool isNew) {
    const CourseVo::Ptr course = recordOf(courseId);
    // Done before the timestamp check, so an unchanged course gets these fields, too.
    copyUnstoredFields(*course, entry);
    // Equal timestamps mean that the stored fields and the covers are taken as current.
    const bool isUnchanged = course->timestamp == entry["timestamp"].toInt();
    if (!isNew && isUnchanged) return course;

    if (!isNew) {
        _storage.cleanCourseCover(courseId);
        _storage.cleanCategoryCover(course->categoryId);
    }
    // Has to be read before copyStoredFields overwrites comingSoon: a course that was announced
    // and is open now counts as new.
    const bool isReadyNow = course->comingSoon && !entry["coming_soon"].toFlag();
    if (isNew || isReadyNow) course->isNew = true;
    copyStoredFields(*course, entry);
    if (const auto db = _storage.facade().proxy<DBProxy>()) db->saveAndUpdateCourseVo(course);
    return course;
}

// Courses that had isNew set are written back in one go; resetting isNewShow alone causes no
// write.
void CourseCatalogue::oldCourseState() {
    DBProxy::Records changed;
    for (const auto& [id, course] : _dbCourseDic) {
        course->isNewShow = false;
        if (!course->isNew) continue;
        course->isNew = false;
        changed.push_back(course);
    }
    const auto db = _storage.facade().proxy<DBProxy>();
    if (db && !changed.empty()) db->saveAndUpdateVoList(changed);
}

CourseVo::Ptr CourseCatalogue::getCourseVoById(int id) const {
    const auto found = _dbCourseDic.find(id);
    return found == _dbCourseDic.end() ? nullptr : found->second;
}

std::vector<CourseVo::Ptr> CourseCatalogue::getCourseList() const {
    std::vector<CourseVo::Ptr> courses;
    for (const auto& [id, course] : _dbCourseDic)
        courses.push_back(course);
    return courses;
}
