#pragma once

#include "runtime/base/Value.h"

#include <QString>
#include <QStringList>

/// The videos of one course.
class CourseVideosVo : public rt::SharedObject {
public:
    /// Takes what the list of videos says of the course.
    CourseVideosVo(const QString& courseId, const QString& courseName, const rt::Value& videos);

    QStringList mv;  // keys, by which the files are named
    QStringList name;
    /// Parts of the navigation names of the units that the videos belong to.
    QStringList naviKeys;
    QString courseId;
    QString courseName;
    int mode;      // 1 chooses the first variant of the group labels
    int position;  // among the courses

    /// -1 when no video belongs to the unit.
    int getMvIndexByNaviName(const QString& naviName) const;
};
