#include "schoolserver/server/Homework.h"

#include <algorithm>

namespace school {

namespace {

const int weeksKept = 4;
const QTime givenAtTime(8, 0);

/// The homework of the plan's n-th weekday in the week that begins on `monday`.
Homework writeHomework(const HomeworkPlan& plan, int planIndex, const Course& course,
                       const QDate& monday, int n) {
    const QDate day = monday.addDays(plan.weekdays[size_t(n)] - 1);
    const auto dayNumber = int(day.toJulianDay() % 1'000'000);
    const auto lesson = monday.toJulianDay() / 7 * qint64(plan.weekdays.size()) + n;
    const auto allUnits = int(course.units.size());
    const int unitCount = plan.unitsTaught > 0 ? std::min(plan.unitsTaught, allUnits) : allUnits;
    const auto unitAt = [&](int i) {
        return &course.units[size_t((lesson * plan.unitsEach + i) % unitCount)];
    };

    Homework homework;
    homework.id = dayNumber * 10 + planIndex;
    homework.plan = plan;
    homework.course = &course;
    homework.givenAt = QDateTime(day, givenAtTime);
    const int count = std::min(plan.unitsEach, unitCount);
    for (int i = 0; i < count; ++i)
        homework.units.push_back({homework.id * 10 + i, unitAt(i)});
    if (unitCount > count) homework.recommended = unitAt(count);
    return homework;
}

}  // namespace

const HomeworkUnit* Homework::unit(int unitId) const {
    for (const HomeworkUnit& unit : units)
        if (unit.id == unitId) return &unit;
    return nullptr;
}

std::vector<Homework> HomeworkBook::given(const std::vector<int>& clazzs,
                                          const Curriculum& curriculum,
                                          const QDateTime& now) const {
    std::vector<Homework> all;
    const QDate firstMonday = weekBegin(now.date()).addDays(-7 * (weeksKept - 1));
    for (size_t i = 0; i < _plans.size(); ++i) {
        const HomeworkPlan& plan = _plans[i];
        const Course* course = curriculum.course(plan.courseId);
        const bool isTheirs = std::ranges::find(clazzs, plan.clazzId) != clazzs.end();
        if (!isTheirs || !course || course->units.empty()) continue;
        for (int week = 0; week < weeksKept; ++week)
            for (int n = 0; n < int(plan.weekdays.size()); ++n)
                all.push_back(
                    writeHomework(plan, int(i), *course, firstMonday.addDays(week * 7), n));
    }
    std::erase_if(all, [&](const Homework& homework) { return homework.givenAt > now; });
    std::ranges::sort(all, [](const Homework& a, const Homework& b) {
        return std::pair(a.givenAt, a.id) > std::pair(b.givenAt, b.id);
    });
    return all;
}

QDate weekBegin(const QDate& day) {
    return day.addDays(1 - day.dayOfWeek());
}

}  // namespace school
