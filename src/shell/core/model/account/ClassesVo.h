#pragma once

#include "runtime/base/Value.h"

#include <QDateTime>
#include <QString>

#include <memory>
#include <optional>

/// A class that a pupil belongs to or may join.
struct ClassesVo : rt::SharedObject {
    using Ptr = std::shared_ptr<ClassesVo>;

    // States
    static constexpr int NOT_FOUND = 0;
    static constexpr int ENDED = 2;

    explicit ClassesVo(const rt::Value& json);

    unsigned id;
    unsigned code;  // what pupils type to find the class
    bool isPublic;  // of a full-time school
    std::optional<QDateTime> startTime;
    std::optional<QDateTime> endTime;
    QString schoolName;
    int schoolId;
    QString schoolCode;
    QString className;
    int state;
    rt::Value teachers;
    rt::Value course;

    /// -1 for a class without a course.
    int courseId() const { return course["id"].toInt(-1); }
    // As "2015年9月1日".
    QString startTimeStr() const;
    QString endTimeStr() const;
};

/// Stands for the tile with which a pupil joins a class, among the courses of the catalogue.
struct MockVo : rt::SharedObject {
    rt::Value data = nullptr;
};
