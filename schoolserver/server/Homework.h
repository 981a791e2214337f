#pragma once

#include "schoolserver/courses/Course.h"

#include <QDateTime>

#include <optional>
#include <vector>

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

/// A unit of the course that the pupils are to work through.
struct HomeworkUnit {
    int id = 0;
    const Unit* unit = nullptr;
};

struct Homework {
    int id = 0;
    HomeworkPlan plan;
    const Course* course = nullptr;
    QDateTime givenAt;
    std::vector<HomeworkUnit> units;
    /// For pupils who want to do more.
    const Unit* recommended = nullptr;

    const HomeworkUnit* unit(int id) const;
};

/// Gives out new homework every week, unit after unit of the class's course, and keeps that of the
/// last weeks. The numbers of a homework and its units stay the same on every day.
class HomeworkBook {
public:
    HomeworkBook() = default;
    explicit HomeworkBook(std::vector<HomeworkPlan> plans) : _plans(std::move(plans)) {}

    /// What the classes were given until `now`, newest first.
    std::vector<Homework> given(const std::vector<int>& clazzs, const Curriculum& curriculum,
                                const QDateTime& now) const;

private:
    std::vector<HomeworkPlan> _plans;
};

/// The Monday of that week.
QDate weekBegin(const QDate& day);

}  // namespace school
