#pragma once

#include "schoolserver/courses/Records.h"

namespace school {

/// On which days a class gets homework.
struct HomeworkPlan {
    int clazzId = 0;
    int courseId = 0;
    std::vector<int> weekdays;  // 1 is Monday
    int targetScore = 80;
    int unitsEach = 2;
    /// How far the class is in its course; 0: through all of it.
    int unitsTaught = 0;
    /// What the teacher calls the work, after the name of each unit.
    QString packageGroup;

    bool operator==(const HomeworkPlan&) const = default;

    template <class Self, class Field>
    static void fields(Self& self, Field&& field) {
        field("clazz_id", self.clazzId);
        field("course_id", self.courseId);
        field("weekdays", self.weekdays);
        field("target_score", self.targetScore);
        field("units_each", self.unitsEach);
        field("units_taught", self.unitsTaught);
        field("package_group", self.packageGroup);
    }
};

}  // namespace school
