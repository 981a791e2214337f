/*
 * Shows a pupil her homework, ranks her class, opens chests and adds up the gold earned. Each call
 * that needs homework asks school.homeworkOf anew and works out the state with progressOf instead
 * of reading a stored flag. unitRecord builds the fields of a unit for both the homework list and
 * the package list, and homeworkRecord puts the units together with the ranking. The id of a
 * homework unit that is sent there is what homeworkPackageList and gainHomeworkReward look up
 * later.
 */
#include "schoolserver/server/calls/HomeworkCalls.h"

#include "schoolserver/server/Grades.h"
#include "schoolserver/server/calls/CourseCalls.h"

namespace school {

namespace {

const int rankedPupils = 3;
const int allDone = 100;

// Finished means that everything was worked on, whatever the score. The ranking asks isGood
// instead.
bool isFinished(const Pupil& pupil, const Homework& homework) {
    return progressOf(pupil, homework).finishRate == allDone;
}

// Compares dates, so homework given at any hour of the week's first day counts.
bool isOfThisWeek(const School& school, const Homework& homework) {
    return homework.givenAt.date() >= weekBegin(school.now().date());
}

/// A homework unit as the homework list and the package list read it.
rt::Value unitRecord(const Pupil& pupil, const Homework& homework, const HomeworkUnit& unit) {
    enum { Closed = 1, Opened = 2 };
    const auto result = pupil.homework.find(unit.id);
    // An entry can exist before the chest was opened, since commitHomeworkResults creates one too.
    // A negative chestGold marks a closed chest; 0 already counts as opened.
    const bool isOpened = result != pupil.homework.end() && result->second.chestGold >= 0;
    const Progress progress = progressOf(pupil, unit);
    // `id` is the homework unit and `unit_id` the curriculum unit behind it. They must not be
    // swapped, as later calls search by the first.
    return rt::Value::object(
        {{"id", unit.id},
         {"homework_id", homework.id},
         {"unit_id", unit.unit->id},
         {"course_id", homework.course->id},
         {"unit", unit.unit->title()},
         {"unit_name", unit.unit->name},
         {"unit_sub_name", unit.unit->subName},
         {"package_group", rt::Value::object({{"name", homework.plan.packageGroup}})},
         {"unit_mobile_on", unit.unit->isOnMobile},
         {"segamentation_ready", true},
         {"finish_rate", progress.finishRate},
         {"score", progress.score},
         {"state", isOpened ? Opened : Closed},
         {"max_gold", maxChestGold},
         {"result_id", unit.id}});
}

/// The first pupils of the class whose homework was good enough.
rt::Value ranking(School& school, const Homework& homework) {
    struct Place {
        QString finishedAt;
        const Pupil* pupil;
    };
    std::vector<Place> places;
    const auto classmates = school.pupils([&](const Pupil& pupil) {
        return std::ranges::find(pupil.clazzs, homework.plan.clazzId) != pupil.clazzs.end();
    });
    for (const Pupil* pupil : classmates) {
        if (!isGood(*pupil, homework)) continue;
        Place place{{}, pupil};
        // Homework is finished when its last unit is, so the latest time counts. The times are
        // compared as text, which needs a format that sorts in order of time. Units without a
        // result are passed over.
        for (const HomeworkUnit& unit : homework.units) {
            const auto result = pupil->homework.find(unit.id);
            if (result != pupil->homework.end())
                place.finishedAt = std::max(place.finishedAt, result->second.lastWorkedAt);
        }
        places.push_back(place);
    }
    // Earliest first; pupils with the same time keep the order in which the school lists them.
    std::ranges::stable_sort(places, {}, &Place::finishedAt);
    // Only ever shortens the list. With one place, an unconditional resize would add two with a
    // null pupil, which the loop below would follow.
    if (int(places.size()) > rankedPupils) places.resize(rankedPupils);

    rt::Value ranks = rt::Value::list();
    for (const Place& place : places)
        ranks.append(rt::Value::object({{"type", place.pupil->type},
                                        {"passport_id", place.pupil->passportId},
                                        {"name", place.pupil->name}}));
    return ranks;
}

rt::Value homeworkRecord(School& school, const Pupil& pupil, const Homework& homework) {
    const Progress progress = progressOf(pupil, homework);
    // The class may no longer be found; its name then goes out empty.
    const Clazz* clazz = school.clazz(homework.plan.clazzId);
    rt::Value units = rt::Value::list();
    for (const HomeworkUnit& unit : homework.units)
        units.append(unitRecord(pupil, homework, unit));
    // Without a recommended unit this stays an empty value, and the field is sent all the same.
    rt::Value recommended;
    if (const Unit* unit = homework.recommended)
        recommended = rt::Value::object({{"id", unit->id},
                                         {"name", unit->name},
                                         {"sub_name", unit->subName},
                                         {"segamentation_ready", true}});
    return rt::Value::object({{"id", homework.id},
                              {"course_id", homework.course->id},
                              {"course_name", homework.course->name()},
                              {"clazz", clazz ? clazz->name : QString()},
                              {"created_at", homework.givenAt.toString("yyyy-MM-dd hh:mm:ss")},
                              {"score", progress.score},
                              {"finish_rate", progress.finishRate},
                              {"homework_units", units},
                              {"rank", ranking(school, homework)},
                              {"recommend_unit", recommended}});
}

}  // namespace

Answer homeworkCourseList(const Call& call, Pupil& pupil) {
    pupil.homeworkAskedAt = call.school.now().toMSecsSinceEpoch();
    struct Count {
        int open = 0;
        bool isNew = false;
    };
    // Keyed by course id, so several homeworks of a course share one entry and the courses go out
    // in ascending order of id.
    std::map<int, Count> courses;
    for (const Homework& homework : call.school.homeworkOf(pupil)) {
        if (!isOfThisWeek(call.school, homework)) continue;
        // The entry is made before the progress is looked at, so a course whose homework is all
        // done is still listed, with a count of 0.
        Count& count = courses[homework.course->id];
        const int finishRate = progressOf(pupil, homework).finishRate;
        // A comparison adds 0 or 1. Finish rates of 0, 40 and 100 in one course give a count of 2,
        // and the untouched one makes the course new.
        count.open += finishRate < allDone;
        count.isNew |= finishRate == 0;
    }
    rt::Value list = rt::Value::list();
    for (const auto& [id, count] : courses)
        list.append(rt::Value::object({{"id", id}, {"new", count.isNew}, {"count", count.open}}));
    return list;
}

Answer getDailyHomeworkFinished(const Call& call, Pupil& pupil) {
    const std::vector<Homework> all = call.school.homeworkOf(pupil);
    // Homework of earlier weeks never stands in the way, and a pupil without homework counts as
    // finished.
    const bool isFinishedNow = std::ranges::all_of(all, [&](const Homework& homework) {
        return !isOfThisWeek(call.school, homework) || isFinished(pupil, homework);
    });
    return rt::Value::object({{"finished", isFinishedNow}});
}

Answer allHomeworkList(const Call& call, Pupil& pupil) {
    const std::vector<Homework> all = call.school.homeworkOf(pupil);
    auto from = all.begin();
    // The page begins with the homework of this id, not after it. An unknown id gives an empty
    // page, while the totals below are still right.
    if (call.fields.has("id")) from = std::ranges::find(all, call.number("id"), &Homework::id);
    // A size of zero or less would give a page without any homework, so at least one is shown.
    const int pageSize = std::max(1, call.fields["page_size"].toInt(5));

    rt::Value page = rt::Value::list();
    for (; from != all.end() && page.size() < pageSize; ++from)
        page.append(homeworkRecord(call.school, pupil, *from));
    // Counts over all homework, not just this page or this week.
    const auto unfinished = int(std::ranges::count_if(
        all, [&](const Homework& homework) { return !isFinished(pupil, homework); }));
    return rt::Value::object(
        {{"homeworks", page},
         {"sum", int(all.size())},
         {"unfinished_count", unfinished},
         {"last_check_time", call.school.now().toString("yyyy-MM-dd hh:mm:ss")}});
}

Answer homeworkPackageList(const Call& call, Pupil& pupil) {
    for (const Homework& homework : call.school.homeworkOf(pupil)) {
        const HomeworkUnit* unit = homework.unit(call.number("homework_unit_id"));
        if (!unit) continue;
        rt::Value record = unitRecord(pupil, homework, *unit);
        record.set("packages", packageRecords(pupil, unit->unit->packages, unit));
        record.set("target_score", homework.plan.targetScore);
        // The `score` that unitRecord set is for this unit alone; this one covers the whole
        // homework and is the one to hold against the target.
        record.set("homework_score", progressOf(pupil, homework).score);
        return record;
    }
    return Answer::refusal("no such homework");
}

Answer gainHomeworkReward(const Call& call, Pupil& pupil) {
    for (const Homework& homework : call.school.homeworkOf(pupil)) {
        const HomeworkUnit* unit = homework.unit(call.number("id"));
        if (!unit) continue;
        // A negative result means that the chest stays closed. 0 is a valid amount and is reported
        // as success.
        const int gold = openChest(pupil, *unit, call.school.now());
        if (gold < 0) return Answer::refusal("the score is too low");
        return rt::Value::object({{"gold", gold}});
    }
    return Answer::refusal("no such homework");
}

Answer homeworkRewardsList(const Call&, Pupil& pupil) {
    // The order holds as long as the day is written so that text order is date order.
    std::map<QString, std::map<int, int>, std::greater<>> days;  // newest first
    int amount = 0;
    for (const Reward& reward : pupil.rewards) {
        days[reward.day][reward.kind] += reward.gold;
        amount += reward.gold;
    }
    rt::Value rewards = rt::Value::list();
    for (const auto& [day, kinds] : days) {
        // Rewards of 30 and 20 of kind 1 and 10 of kind 2 on one day become 50 and 10, with a sum
        // of 60. The sum sits beside the kinds, so a reader must not add it to them.
        rt::Value gold = toValue(kinds);
        int sum = 0;
        for (const auto& [kind, part] : kinds)
            sum += part;
        gold.set("sum", sum);
        rewards.append(rt::Value::list({day, gold}));
    }
    return rt::Value::object({{"rewards", rewards}, {"reward_amount", amount}});
}

// Only looks and marks nothing as seen, so the reply stays the same until isMarkSeen is set
// elsewhere.
Answer checkNewStudyReport(const Call&, Pupil& pupil) {
    const bool isNew = std::ranges::any_of(pupil.results, [](const auto& result) {
        return result.second.subjectiveStatus == Result::Marked && !result.second.isMarkSeen;
    });
    return rt::Value::object({{"new", isNew}});
}

}  // namespace school
