/*
 * Groups course records and compares such groups for sorting. The places of a course are merged in
 * when it is added, so its locations have to be set before that, and a location check need not go
 * through the courses.
 */
#include "shell/core/model/courses/CourseCategoryVo.h"

#include "shell/core/model/courses/CourseOrder.h"

#include <algorithm>

// Compares pointers, not ids: two records with the same courseId would both be kept.
void CourseCategoryVo::addCourseVo(const CourseVo::Ptr& course) {
    if (std::ranges::find(_courses, course) != _courses.end()) return;
    _courses.push_back(course);
    _locations.add(course->locationsMap);
}

std::vector<int> CourseCategoryVo::getCourseIds() const {
    std::vector<int> ids;
    for (const CourseVo::Ptr& course : _courses)
        ids.push_back(course->courseId);
    return ids;
}

bool CourseCategoryVo::hasCourse(int courseId) const {
    return std::ranges::any_of(
        _courses, [=](const CourseVo::Ptr& course) { return course->courseId == courseId; });
}

bool CourseCategoryVo::containLoaction(const QString& province, const QString& city) const {
    return _locations.contain(province, city);
}

int CourseCategoryVo::compareIsNew(const CourseCategoryVo& other) const {
    return compareTrueFirst(needNewTip(), other.needNewTip());
}

int CourseCategoryVo::comparePosition(const CourseCategoryVo& other) const {
    return compareSmallerFirst(position, other.position);
}

int CourseCategoryVo::compareLocation(const CourseCategoryVo& other, const QString& province,
                                      const QString& city) const {
    // Without a province the places cannot decide, so the answer is a tie.
    if (province.isEmpty()) return 0;
    return compareTrueFirst(containLoaction(province, city), other.containLoaction(province, city));
}

// The category that holds the course goes first. When both or neither hold it, 1 - 1 or 0 - 0
// gives a tie.
int CourseCategoryVo::compareClassCourseId(const CourseCategoryVo& other, int classCourseId) const {
    return compareTrueFirst(hasCourse(classCourseId), other.hasCourse(classCourseId));
}

// The name, id and position stay as they are.
void CourseCategoryVo::dispose() {
    _courses.clear();
    _locations = {};
    isNew = isNewShow = isMock = false;
}
