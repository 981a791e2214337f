/*
 * Keeps the pupil's shelf of courses, and describes courses, units and packages together with the
 * pupil's progress. The shelf is a list of courses with positions; addCourse() and putOnShelf()
 * both see to it that a course or a position is not entered twice. The curriculum gives the
 * contents and the pupil's results give the numbers. Package records hold their exercises and are
 * listed by unit or, when packageRecords() is given a HomeworkUnit, with the numbers of that
 * homework.
 */
#include "schoolserver/server/calls/CourseCalls.h"

#include "schoolserver/server/Grades.h"

namespace school {

namespace {

// Positions count from 1, so 1 to 6 are valid and 0 is not.
const int shelfPlaces = 6;

bool isOnShelf(const Pupil& pupil, int courseId) {
    return std::ranges::find(pupil.courses, courseId, &ShelfPlace::courseId) != pupil.courses.end();
}

bool isTaken(const Pupil& pupil, int position) {
    return std::ranges::find(pupil.courses, position, &ShelfPlace::position) != pupil.courses.end();
}

/// A run begins at the exercise that was finished least often. In a homework only its own runs
/// count, or practice would hide what it still lacks.
int timesInHomework(const Pupil& pupil, const HomeworkUnit& unit, const Exercise& exercise) {
    // A homework not yet begun has no entry and counts as 0 runs.
    const auto done = pupil.homework.find(unit.id);
    return done == pupil.homework.end() ? 0 : done->second.timesOf(exercise.id);
}

rt::Value exerciseRecords(const Pupil& pupil, const Package& package, const HomeworkUnit* unit) {
    rt::Value records = rt::Value::list();
    for (const Exercise& exercise : package.exercises) {
        const auto found = pupil.results.find(exercise.id);
        // An exercise without a result is told with the values of a default one.
        const Result result = found == pupil.results.end() ? Result() : found->second;
        const int status = exercise.isSubjective() ? result.subjectiveStatus : int(Result::NotOpen);
        // Only the times follow the homework; the status comes from the pupil's overall result in
        // either case.
        const int times = unit ? timesInHomework(pupil, *unit, exercise) : result.times;
        records.append(rt::Value::object({{"id", exercise.id},
                                          {"template_id", exercise.data["template_id"].toInt()},
                                          {"finished_times", times},
                                          {"is_subjective", exercise.isSubjective()},
                                          {"subjective_status", status}}));
    }
    return records;
}

rt::Value packageRecord(const Pupil& pupil, const Package& package,
                        const HomeworkUnit* unit = nullptr) {
    // Score and rate must have the same source as the exercise times below: the homework if one is
    // given, otherwise the overall results.
    const Progress progress = unit ? progressOf(pupil, *unit, package) : progressOf(pupil, package);
    return rt::Value::object({{"id", package.id},
                              {"name", package.name},
                              {"type", package.type},
                              {"package_group", package.group},
                              {"avg_score", progress.score},
                              {"finish_rate", progress.finishRate},
                              {"exes", exerciseRecords(pupil, package, unit)}});
}

rt::Value unitRecord(const Pupil& pupil, const Unit& unit) {
    const Progress progress = progressOf(pupil, unit);
    return rt::Value::object({{"id", unit.id},
                              {"name", unit.name},
                              {"sub_name", unit.subName},
                              {"navi_name", unit.naviName},
                              {"unit_group", unit.group},
                              {"segamentation_ready", true},
                              {"correct_rate", progress.score},
                              {"finish_rate", progress.finishRate}});
}

}  // namespace

void putOnShelf(Pupil& pupil, int courseId) {
    // Course 0 stands for none, as with a class that has no course. A course already there keeps
    // its place.
    if (courseId == 0 || isOnShelf(pupil, courseId)) return;
    // Takes the lowest free place: with 1, 2 and 4 taken, the course goes to 3. On a full shelf
    // the loop runs out and nothing is added.
    for (int position = 1; position <= shelfPlaces; ++position)
        if (!isTaken(pupil, position)) {
            pupil.courses.push_back({courseId, position});
            return;
        }
}

rt::Value packageRecords(const Pupil& pupil, const std::vector<Package>& packages,
                         const HomeworkUnit* unit) {
    rt::Value records = rt::Value::list();
    for (const Package& package : packages)
        records.append(packageRecord(pupil, package, unit));
    return records;
}

Answer courseList(const Call& call, Pupil& pupil) {
    rt::Value list = rt::Value::list();
    for (const ShelfPlace& place : pupil.courses) {
        // A course that the curriculum lacks still goes out, with an empty name, so the app can
        // see that its position is taken.
        const Course* course = call.school.curriculum.course(place.courseId);
        list.append(rt::Value::object({{"course_id", place.courseId},
                                       {"position", place.position},
                                       {"name", course ? course->name() : QString()}}));
    }
    return list;
}

Answer addCourse(const Call& call, Pupil& pupil) {
    const int courseId = call.number("course_id");
    const int position = call.number("position");
    if (!call.school.curriculum.course(courseId)) return Answer::refusal("no such course");
    // Succeeds even if another position was asked for, and the course stays where it is. Asked
    // before the place is checked, since the course itself may hold that place.
    if (isOnShelf(pupil, courseId)) return success;
    // Unlike putOnShelf(), this looks for no other place when the wanted one is taken.
    if (position < 1 || position > shelfPlaces || isTaken(pupil, position))
        return Answer::refusal("the place is not free");
    pupil.courses.push_back({courseId, position});
    return success;
}

Answer removeCourse(const Call& call, Pupil& pupil) {
    // A course that is not on the shelf is no error; nothing changes.
    std::erase_if(pupil.courses, [id = call.number("course_id")](const ShelfPlace& place) {
        return place.courseId == id;
    });
    return success;
}

Answer courseInfo(const Call& call, Pupil& pupil) {
    // An id of 0 tells that no last unit is noted for this course.
    const auto last = pupil.lastUnits.find(call.number("course_id"));
    return rt::Value::object(
        {{"last_entered_unit_id", last == pupil.lastUnits.end() ? 0 : last->second}});
}

Answer unitList(const Call& call, Pupil& pupil) {
    const Course* course = call.school.curriculum.course(call.number("course_id"));
    if (!course) return Answer::refusal("no such course");
    rt::Value list = rt::Value::list();
    for (const Unit& unit : course->units)
        list.append(unitRecord(pupil, unit));
    return list;
}

Answer packageList(const Call& call, Pupil& pupil) {
    // The answer is keyed by unit id, so an unknown id is simply missing from it and the others
    // are still answered.
    rt::Value units = rt::Value::object();
    for (const rt::Value& id : call.fields["unit_id"].items())
        if (const Unit* unit = call.school.curriculum.unit(id.toInt()))
            units.set(id.toText(),
                      rt::Value::object({{"packages", packageRecords(pupil, unit->packages)}}));
    return units;
}

Answer devPackageList(const Call& call) {
    // A fresh Pupil has no results, so the packages come without progress. It may end with this
    // call, as the answer keeps no reference to it.
    Pupil nobody;
    return packageList(call, nobody);
}

Answer unitPackageInfo(const Call& call, Pupil& pupil) {
    const Unit* unit = call.school.curriculum.unit(call.number("unit_id"));
    const Package* package = call.school.curriculum.package(call.number("package_id"));
    if (!unit || !package) return Answer::refusal("no such package");
    return rt::Value::object(
        {{"unit", unitRecord(pupil, *unit)}, {"package", packageRecord(pupil, *package)}});
}

Answer packageBinResourceList(const Call& call, Pupil&) {
    const Course* course = call.school.curriculum.course(call.number("course_id"));
    if (!course) return Answer::refusal("no such course");
    // Any value but 2 falls back to 1, so packagePath() is asked for no other scale.
    const int scale = call.number("scale_factor") == 2 ? 2 : 1;
    rt::Value units = rt::Value::object();
    for (int u = 0; u < int(course->units.size()); ++u) {
        const Unit& unit = course->units[size_t(u)];
        rt::Value packages = rt::Value::object();
        for (int p = 0; p < int(unit.packages.size()); ++p) {
            const int id = unit.packages[size_t(p)].id;
            // Places are told from 1: the third package (p = 2) of the second unit (u = 1) gets
            // unit_position 2 and position 3. The md5 belongs to the file of the chosen scale.
            packages.set(QString::number(id),
                         rt::Value::object({{"md5", call.files.md5(packagePath(id, scale))},
                                            {"unit_position", u + 1},
                                            {"position", p + 1}}));
        }
        units.set(QString::number(unit.id), packages);
    }
    return units;
}

}  // namespace school
