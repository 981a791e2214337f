/*
 * Hands out exercises along with what the pupil answered before, grades what comes back and lists
 * what went wrong. Graded commits go through gradeAll, which looks up each exercise, grades its
 * answer through once and adds up the earnings that report puts in the reply. The lists and the
 * commits share pupil.answersOfRun: exerciseList and errorData clear it, and until the next
 * clearing a repeated answer is not graded again. The error bank calls filter pupil.results by one
 * of two conditions, wrong now or wrong at some time.
 */
#include "schoolserver/server/calls/ExerciseCalls.h"

#include "schoolserver/server/Grades.h"

namespace school {

namespace {

// An entry can exist before anything was counted in it: commitSubjectiveExercise creates one
// without touching times or isRight. The check of times keeps such entries out of the error bank.
bool isStillWrong(const Result& result) {
    return result.times > 0 && !result.isRight;
}
// Stays true after a later right answer, since isRight is not looked at. The corrected exercises
// are found by comparing this with isStillWrong.
bool wasOnceWrong(const Result& result) {
    return result.wasWrong;
}

// Goes through the unit in curriculum order. An exercise without a result is left out before the
// condition is asked. The pointers lead into `unit`, so they hold only as long as the curriculum
// is left as it is.
template <class Condition>
std::vector<const Exercise*> exercisesOf(const Pupil& pupil, const Unit& unit,
                                         const Condition& condition) {
    std::vector<const Exercise*> found;
    for (const Package& package : unit.packages)
        for (const Exercise& exercise : package.exercises) {
            const auto result = pupil.results.find(exercise.id);
            if (result != pupil.results.end() && condition(result->second))
                found.push_back(&exercise);
        }
    return found;
}

/// The exercise with what the pupil answered before.
rt::Value exerciseRecord(const Pupil& pupil, const Exercise& exercise, bool withLastAnswer) {
    const auto result = pupil.results.find(exercise.id);
    if (result == pupil.results.end()) return exercise.data;
    // Setting fields on exercise.data itself would put one pupil's answers into the curriculum
    // that all pupils read, hence the clone.
    rt::Value record = exercise.data.clone();
    if (!result->second.sentAnswer.isNone())
        record.set("student_answer", result->second.sentAnswer);
    // Only the error bank asks for the last answer; exerciseList passes false and sends the
    // exercise without it.
    if (withLastAnswer && result->second.lastAnswer.isList())
        record.set("last_answer", result->second.lastAnswer);
    return record;
}

template <class Condition>
Answer errorData(const Call& call, Pupil& pupil, const Condition& condition) {
    const Unit* unit = call.school.curriculum.unit(call.number("unit_id"));
    if (!unit) return Answer::refusal("no such unit");
    // A new run begins here. Without the clearing, an answer equal to one of the previous run
    // would pass for a repeat and not be graded. An unknown unit is refused before this and leaves
    // the run as it was.
    pupil.answersOfRun.clear();
    rt::Value data = rt::Value::list();
    for (const Exercise* exercise : exercisesOf(pupil, *unit, condition))
        data.append(exerciseRecord(pupil, *exercise, true));
    // The tablet puts her language in place of this name.
    return rt::Value::object(
        {{"name", "error bank"}, {"segamentation_ready", true}, {"data", data}});
}

struct Committed {
    Earned earned;
    int correctRate = 0;
    // The package of the last graded answer. It stays null when no answer named a known exercise,
    // and the reply then goes out without course and package fields.
    const Package* package = nullptr;
    /// By exercise id, without those that a teacher marks.
    std::map<int, int> scores;
};

/// A tablet that has not heard the reply sends its answers again. They are known by the time that
/// each took, and count once.
Earned once(Pupil& pupil, const rt::Value& answer, const std::function<Earned()>& grading) {
    // Without statistics a repeat cannot be told from a new answer, so it is graded each time.
    if (!answer.has("statistics")) return grading();
    // The key is the whole answer as JSON, so any changed field makes it a new answer. A repeat
    // gets the stored earnings back: the reply shows the same gold, but grade does not run a
    // second time.
    const auto [entry, isNew] = pupil.answersOfRun.try_emplace(answer.toJson());
    if (isNew) entry->second = grading();
    return entry->second;
}

/// An exercise may have been replaced while she worked; the answers to the others count.
Committed gradeAll(const Call& call, Pupil& pupil, const GradedFor& work) {
    Committed sum;
    int count = 0, correct = 0;
    for (const rt::Value& answer : call.fields["results"].items()) {
        const Exercise* exercise = call.school.curriculum.exercise(answer["eid"].toInt());
        if (!exercise) continue;
        // An answer without a score takes its correct rate as the score: correct 80 alone gives a
        // mark of 80 and 80.
        const Mark mark{answer["correct"].toInt(),
                        answer["score"].toInt(answer["correct"].toInt())};
        const Earned earned =
            once(pupil, answer, [&] { return grade(pupil, *exercise, mark, answer["raw"], work); });
        sum.earned.gold += earned.gold;
        sum.earned.experience += earned.experience;
        sum.package = call.school.curriculum.package(exercise->packageId);
        // Subjective exercises are kept out of the scores, yet their correct rate still enters the
        // average below.
        if (!exercise->isSubjective()) sum.scores[exercise->id] = mark.score;
        correct += mark.correct;
        ++count;
    }
    // The check avoids a division by zero when all exercises were unknown. The division drops the
    // remainder: 100, 100 and 0 give 200 / 3 = 66.
    if (count) sum.correctRate = correct / count;
    return sum;
}

rt::Value report(const Committed& sum) {
    return rt::Value::object({{"experience", sum.earned.experience},
                              {"gold", sum.earned.gold},
                              {"correct_rate", sum.correctRate}});
}

/// The report tells how this run went, while lists, chest and ranking keep the best.
Pupil withScoresOf(const Committed& run, Pupil pupil, int homeworkUnitId = 0) {
    // `pupil` is a copy, so these writes never reach the stored record. That includes the entry
    // for unit 0 which is created here outside of homework. With a best score of 90 and a run of
    // 60, progress is worked out from 60 while the stored 90 stays.
    for (const auto& [id, score] : run.scores)
        pupil.results[id].bestScore = pupil.homework[homeworkUnitId].scores[id] = score;
    return pupil;
}

// The package must belong to a unit, and that unit to a course, as both lookups are used without a
// check.
void addPackage(rt::Value& report, const Call& call, const Package& package,
                const Progress& progress) {
    const Unit* unit = call.school.curriculum.unitOfPackage(package.id);
    report.set("course_id", call.school.curriculum.courseOfUnit(unit->id)->id);
    report.set("package_avg_score", progress.score);
    report.set("package_finish_rate", progress.finishRate);
}

}  // namespace

Answer exerciseList(const Call& call, Pupil& pupil) {
    const Curriculum& curriculum = call.school.curriculum;
    pupil.answersOfRun.clear();
    rt::Value list = rt::Value::list();
    for (const rt::Value& id : call.fields["exe_id"].items()) {
        const Exercise* exercise = curriculum.exercise(id.toInt());
        if (!exercise) continue;
        list.append(exerciseRecord(pupil, *exercise, false));
        const int unitId = curriculum.unitOfPackage(exercise->packageId)->id;
        // Remembers the unit last opened in each course. When the ids span several units of a
        // course, the last one in the request wins.
        pupil.lastUnits[curriculum.courseOfUnit(unitId)->id] = unitId;
    }
    return list;
}

// The pupil made here has no results, so the exercises go out as the curriculum has them, and what
// exerciseList notes in her record is dropped on return.
Answer devExerciseList(const Call& call) {
    Pupil nobody;
    return exerciseList(call, nobody);
}

Answer commitExerciseResults(const Call& call, Pupil& pupil) {
    const Committed sum = gradeAll(call, pupil, {.at = call.school.now()});
    rt::Value answer = report(sum);
    if (sum.package)
        addPackage(answer, call, *sum.package, progressOf(withScoresOf(sum, pupil), *sum.package));
    return answer;
}

Answer commitHomeworkResults(const Call& call, Pupil& pupil) {
    for (const Homework& homework : call.school.homeworkOf(pupil)) {
        const HomeworkUnit* unit = homework.unit(call.number("id"));
        if (!unit) continue;
        // Both values must be taken before gradeAll, which changes the pupil's record.
        const bool wasGood = isGood(pupil, homework);
        const QString workedAt = pupil.homework[unit->id].lastWorkedAt;
        const Committed sum = gradeAll(call, pupil, {unit->id, call.school.now()});
        // Once the homework is good, further runs keep the earlier time. The class ranking sorts
        // by it, so practising again would otherwise cost the pupil her place.
        if (wasGood) pupil.homework[unit->id].lastWorkedAt = workedAt;
        // Of all runs this is the one after which the lobby does not ask for it by itself.
        pupil.outdated.push_back("errorbank");
        rt::Value answer = report(sum);
        if (sum.package)
            addPackage(answer, call, *sum.package,
                       progressOf(withScoresOf(sum, pupil, unit->id), *unit, *sum.package));
        return answer;
    }
    return Answer::refusal("no such homework");
}

Answer commitErrorExercise(const Call& call, Pupil& pupil) {
    return report(gradeAll(call, pupil, {.at = call.school.now(), .isErrorBank = true}));
}

Answer commitSubjectiveExercise(const Call& call, Pupil& pupil) {
    // Here `results` is a single answer, not a list as in the other commits.
    const rt::Value sent = call.fields["results"];
    const Exercise* exercise = call.school.curriculum.exercise(sent["eid"].toInt());
    if (!exercise || !exercise->isSubjective()) return Answer::refusal("no such exercise");
    Result& result = pupil.results[exercise->id];
    // A teacher's mark closes the exercise. Until then a new upload replaces the answer and its
    // time.
    if (result.subjectiveStatus == Result::Marked)
        return Answer::refusal("cannot upload_answer after teacher marked");
    result.subjectiveStatus = Result::Sent;
    result.sentAnswer = sent["choice"];
    result.sentAt = call.school.now().toString(Qt::ISODate);
    return success;
}

Answer getAllErrorInfo(const Call& call, Pupil& pupil) {
    rt::Value entries = rt::Value::list();
    for (const Course& course : call.school.curriculum.courses)
        for (const Unit& unit : course.units) {
            const auto wrong = exercisesOf(pupil, unit, isStillWrong);
            if (wrong.empty()) continue;
            entries.append(rt::Value::object({{"course_unit_id", unit.id},
                                              {"course_id", course.id},
                                              {"course_unit_name", unit.name},
                                              {"amount", int(wrong.size())}}));
        }
    return entries;
}

Answer getUnitErrorInfo(const Call& call, Pupil& pupil) {
    return errorData(call, pupil, isStillWrong);
}

Answer getCurrentCourseErrorBank(const Call& call, Pupil& pupil) {
    rt::Value courses = rt::Value::list();
    for (const Course& course : call.school.curriculum.courses) {
        rt::Value units = rt::Value::list();
        for (const Unit& unit : course.units) {
            // Five once wrong and two still wrong are sent as 2 errors and 3 corrected. The
            // subtraction relies on each exercise that is still wrong having wasWrong set too.
            const auto once = int(exercisesOf(pupil, unit, wasOnceWrong).size());
            const auto still = int(exercisesOf(pupil, unit, isStillWrong).size());
            // A unit that is fully corrected stays in this list with an error count of 0, while
            // getAllErrorInfo leaves it out.
            if (once == 0) continue;
            units.append(rt::Value::object({{"course_unit_id", unit.id},
                                            {"unit_name", unit.name},
                                            {"unit_group_short_name", unit.group["name"]},
                                            {"error_exercise_count", still},
                                            {"corrected_exercise_count", once - still},
                                            {"all_mobile_on", unit.isOnMobile}}));
        }
        if (units.size() > 0)
            courses.append(
                rt::Value::object({{"course_id", course.id}, {"course_unit_error_banks", units}}));
    }
    return courses;
}

Answer getErrorExercises(const Call& call, Pupil& pupil) {
    // Any other type, or none, gives the exercises that are still wrong.
    const bool all = call.text("exercise_type") == "all";
    return errorData(call, pupil, all ? wasOnceWrong : isStillWrong);
}

}  // namespace school
