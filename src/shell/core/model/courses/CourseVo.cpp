/*
 * Answers for one course how far its download has come, who may see it and how it ranks against
 * another course. Each compare method judges a single criterion, so a sort can combine them in the
 * order it needs.
 */
#include "shell/core/model/courses/CourseVo.h"

#include "shell/core/model/courses/CourseOrder.h"

#include <algorithm>

bool CourseVo::checkAssetsDownloaded() const {
    // A total of 0 means that nothing is counted yet, so 0 of 0 is not complete.
    return assetsTotal != 0 && assetsDownloaded == assetsTotal;
}

double CourseVo::getDownloadProgress() const {
    return assetsTotal > 0 ? double(assetsDownloaded) / assetsTotal : 0;
}

void CourseVo::addAssetsSize(qint64 bytes) {
    assetsDownloadedSize += std::max<qint64>(bytes, 0);
}

void CourseVo::removeAssetsSize(qint64 bytes) {
    // Stops at 0: taking 500 bytes from a counted 300 leaves 0, not -200.
    assetsDownloadedSize = std::max<qint64>(assetsDownloadedSize - bytes, 0);
}

bool CourseVo::validateBySchool(const QString& schoolCode) const {
    return !isSchoolLimit() || school_codes.contains(schoolCode);
}

void CourseVo::setStyleId(const QString& id) {
    const bool isKnown = id == "tots" || id == "kids" || id == "teens";
    // An unknown id replaces the earlier style too, it does not keep it.
    _styleId = isKnown ? id : "vorizeviz";
}

void CourseVo::setLocations(const rt::Value& list) {
    if (list.isList()) locationsMap = CourseLocations(list);
}

bool CourseVo::containLoaction(const QString& province, const QString& city) const {
    return locationsMap.contain(province, city);
}

int CourseVo::compareSchoolLimit(const CourseVo& other) const {
    return compareTrueFirst(isSchoolLimit(), other.isSchoolLimit());
}

int CourseVo::compareIsNew(const CourseVo& other) const {
    return compareTrueFirst(needNewTip(), other.needNewTip());
}

int CourseVo::comparePosition(const CourseVo& other) const {
    return compareSmallerFirst(position, other.position);
}

int CourseVo::compareLocation(const CourseVo& other, const QString& province,
                              const QString& city) const {
    // Without a province the courses tie, which leaves their order to other criteria.
    if (province.isEmpty()) return 0;
    return compareTrueFirst(containLoaction(province, city), other.containLoaction(province, city));
}

int CourseVo::compareClassCourseId(const CourseVo& other, int classCourseId) const {
    return compareTrueFirst(courseId == classCourseId, other.courseId == classCourseId);
}
