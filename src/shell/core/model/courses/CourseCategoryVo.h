#pragma once

#include "shell/core/model/courses/CourseVo.h"

#include <vector>

/// The courses of one category of the catalogue.
class CourseCategoryVo : public rt::SharedObject {
public:
    using Ptr = std::shared_ptr<CourseCategoryVo>;

    QString name;
    int id = 0;
    int position = 0;
    bool isNew = false;
    bool isNewShow = false;
    bool isMock = false;

    /// A record that is there already is not added again.
    void addCourseVo(const CourseVo::Ptr& course);
    const std::vector<CourseVo::Ptr>& getCourseVoList() const { return _courses; }
    std::vector<int> getCourseIds() const;

    bool needNewTip() const { return isNew || isNewShow; }
    /// Whether one of the courses is meant for the place.
    bool containLoaction(const QString& province, const QString& city = {}) const;

    // See CourseOrder.h.
    int compareIsNew(const CourseCategoryVo& other) const;
    int comparePosition(const CourseCategoryVo& other) const;
    int compareLocation(const CourseCategoryVo& other, const QString& province = {},
                        const QString& city = {}) const;
    int compareClassCourseId(const CourseCategoryVo& other, int classCourseId) const;

    /// Empties the record; it can be filled again.
    void dispose() override;

private:
    bool hasCourse(int courseId) const;

    std::vector<CourseVo::Ptr> _courses;
    CourseLocations _locations;
};
