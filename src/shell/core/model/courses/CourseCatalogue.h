#pragma once

#include "shell/core/model/courses/CourseVo.h"

#include <map>
#include <vector>

class LocalStorageProxy;

/// The courses that the app offers, and their rows in the database.
/// Others ask LocalStorageProxy, which tells more of each operation.
class CourseCatalogue {
public:
    using Courses = std::map<int, CourseVo::Ptr>;

    explicit CourseCatalogue(LocalStorageProxy& storage) : _storage(storage) {}

    void load(const rt::Value& data, const QString& courseType);
    CourseVo::Ptr saveAndUpdateCourse(int courseId, const rt::Value& entry, bool isNew);
    void removeCourse(int courseId) { _dbCourseDic.erase(courseId); }
    void oldCourseState();

    const rt::Value& course_data() const { return _course_data; }
    void setCourseData(const rt::Value& data) { _course_data = data; }
    const QString& course_type() const { return _course_type; }
    int freeCourseId() const { return _freeCourseId; }

    const Courses& dbCourseDic() const { return _dbCourseDic; }
    CourseVo::Ptr getCourseVoById(int id) const;
    std::vector<CourseVo::Ptr> getCourseList() const;

private:
    CourseVo::Ptr recordOf(int courseId);
    void chooseFreeCourse();

    LocalStorageProxy& _storage;
    rt::Value _course_data;
    QString _course_type;
    int _freeCourseId = -1;
    /// Those of the catalogue.
    Courses _dbCourseDic;
    /// Also those that were in it once: a course that comes back is the same record again.
    Courses _allDBCourseDic;
};
