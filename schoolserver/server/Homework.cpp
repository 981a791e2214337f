#include "schoolserver/server/Homework.h"

#include <algorithm>

namespace school {

namespace {

const int weeksKept = 4;
const QTime givenAtTime(8, 0);

/// With another class, course or weekday a plan is a new one.
QString rhythmOf(const HomeworkPlan& plan) {
    return QString("%1: %2 on %3")
        .arg(QString::number(plan.clazzId), QString::number(plan.courseId),
             toValue(plan.weekdays).toText());
}

GivenHomework writeHomework(const HomeworkPlan& plan, const Course& course, qint64 lesson) {
    const auto allUnits = int(course.units.size());
    const int unitCount = plan.unitsTaught > 0 ? std::min(plan.unitsTaught, allUnits) : allUnits;
    const auto unitAt = [&](int i) {
        return course.units[size_t((lesson * plan.unitsEach + i) % unitCount)].id;
    };

    GivenHomework homework;
    homework.plan = plan;
    const int count = std::min(plan.unitsEach, unitCount);
    for (int i = 0; i < count; ++i)
        homework.units.push_back(unitAt(i));
    if (unitCount > count) homework.recommended = unitAt(count);
    return homework;
}

/// Units that are no longer taught are left out.
Homework readHomework(const GivenHomework& given, const Curriculum& curriculum) {
    Homework homework;
    homework.id = given.id;
    homework.plan = given.plan;
    homework.course = curriculum.course(given.plan.courseId);
    homework.givenAt = QDateTime(QDate::fromJulianDay(given.day), givenAtTime);
    for (int i = 0; const int id : given.units) {
        if (const Unit* unit = curriculum.unit(id))
            homework.units.push_back({given.id * 10 + i, unit});
        ++i;
    }
    homework.recommended = curriculum.unit(given.recommended);
    return homework;
}

}  // namespace

const HomeworkUnit* Homework::unit(int unitId) const {
    for (const HomeworkUnit& unit : units)
        if (unit.id == unitId) return &unit;
    return nullptr;
}

HomeworkBook::HomeworkBook(std::vector<HomeworkPlan> plans) : _plans(std::move(plans)) {
    for (const HomeworkPlan& plan : _plans)
        _begun[rhythmOf(plan)] = 0;
}

void HomeworkBook::beginNewPlans(qint64 today) {
    std::map<QString, qint64> begun;
    for (const HomeworkPlan& plan : _plans) {
        const auto [known, isNew] = _begun.try_emplace(rhythmOf(plan), today);
        // A day that is still to come was noted by a clock that was wrong.
        begun.emplace(known->first, std::min(known->second, today));
    }
    _begun = begun;
}

qint64 HomeworkBook::lastDayOf(int clazzId, qint64 today) const {
    qint64 last = 0;
    // A day that is still to come was given by a clock that was wrong.
    for (const GivenHomework& one : _given)
        if (one.plan.clazzId == clazzId && one.day <= today) last = std::max(last, one.day);
    return last;
}

int HomeworkBook::freeId(int id) const {
    while (std::ranges::find(_given, id, &GivenHomework::id) != _given.end())
        ++id;
    return id;
}

void HomeworkBook::giveOut(const Curriculum& curriculum, qint64 firstDay, qint64 today) {
    std::vector<qint64> lastDays;
    for (const HomeworkPlan& plan : _plans)
        lastDays.push_back(lastDayOf(plan.clazzId, today));
    for (size_t i = 0; i < _plans.size(); ++i) {
        const HomeworkPlan& plan = _plans[i];
        const Course* course = curriculum.course(plan.courseId);
        if (!course || course->units.empty()) continue;
        const qint64 begin = std::max({firstDay, lastDays[i] + 1, _begun[rhythmOf(plan)]});
        for (qint64 day = begin; day <= today; ++day) {
            // The first Julian day was a Monday.
            const auto weekday = std::ranges::find(plan.weekdays, int(day % 7) + 1);
            if (weekday == plan.weekdays.end()) continue;
            const auto lesson =
                day / 7 * std::ssize(plan.weekdays) + (weekday - plan.weekdays.begin());
            GivenHomework homework = writeHomework(plan, *course, lesson);
            homework.day = day;
            homework.id = freeId(int(day % 1'000'000) * 10 + int(i));
            _given.push_back(homework);
        }
    }
}

std::vector<Homework> HomeworkBook::given(const std::vector<int>& clazzs,
                                          const Curriculum& curriculum, const QDateTime& now) {
    const qint64 firstDay = weekBegin(now.date()).toJulianDay() - 7 * (weeksKept - 1);
    const qint64 today = now.date().toJulianDay() - (now.time() < givenAtTime ? 1 : 0);
    giveOut(curriculum, firstDay, today);

    std::vector<Homework> all;
    for (const GivenHomework& one : _given) {
        const bool isTheirs = std::ranges::find(clazzs, one.plan.clazzId) != clazzs.end();
        if (!isTheirs || one.day < firstDay || one.day > today) continue;
        const Homework homework = readHomework(one, curriculum);
        if (homework.course && !homework.units.empty()) all.push_back(homework);
    }
    std::ranges::sort(all, [](const Homework& a, const Homework& b) {
        return std::pair(a.givenAt, a.id) > std::pair(b.givenAt, b.id);
    });
    return all;
}

QDate weekBegin(const QDate& day) {
    return day.addDays(1 - day.dayOfWeek());
}

}  // namespace school
