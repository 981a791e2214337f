#pragma once

#include "schoolserver/courses/Course.h"
#include "schoolserver/courses/HomeworkPlan.h"

#include <QDateTime>

#include <map>
#include <optional>
#include <vector>

namespace school {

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

/// What a class was given on one day, as the school keeps it.
struct GivenHomework {
    int id = 0;
    HomeworkPlan plan;
    qint64 day = 0;  // the Julian one
    std::vector<int> units;
    int recommended = 0;

    bool operator==(const GivenHomework&) const = default;

    template <class Self, class Field>
    static void fields(Self& self, Field&& field) {
        field("id", self.id);
        field("plan", self.plan);
        field("day", self.day);
        field("units", self.units);
        field("recommended", self.recommended);
    }
};

/// Gives out new homework every week, unit after unit of the class's course. What was given stays
/// as it was when the plans and the course change.
class HomeworkBook {
public:
    HomeworkBook() = default;
    /// For a new school, which is taken to have had these plans for long.
    explicit HomeworkBook(std::vector<HomeworkPlan> plans);

    /// For a school with records of its own: plans that they lack begin on this Julian day.
    void beginNewPlans(qint64 today);

    /// What the classes were given in the last weeks until `now`, newest first.
    std::vector<Homework> given(const std::vector<int>& clazzs, const Curriculum& curriculum,
                                const QDateTime& now);

    bool operator==(const HomeworkBook&) const = default;

    template <class Self, class Field>
    static void fields(Self& self, Field&& field) {
        field("given", self._given);
        field("begun", self._begun);
    }

private:
    /// All that the plans hold for the days after a class's last homework, or since they began.
    void giveOut(const Curriculum& curriculum, qint64 firstDay, qint64 today);
    qint64 lastDayOf(int clazzId, qint64 today) const;
    int freeId(int id) const;

    std::vector<HomeworkPlan> _plans;
    std::vector<GivenHomework> _given;
    /// The Julian day on which each plan began, by its rhythm.
    std::map<QString, qint64> _begun;
};

/// The Monday of that week.
QDate weekBegin(const QDate& day);

}  // namespace school
