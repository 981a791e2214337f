/*
 * Answers exercises as a pupil would, and picks the ones worth playing. Each Answering enters
 * itself in a map under the names of its controllers, and answerExercise finds the entry by the
 * controller that is on the screen. A checked exercise is then answered in a loop of tries, any
 * other by a single call. playLesson joins the steps into a run: start, answer, go on, close the
 * report, in that order, since each leaves the screen as the next expects it.
 */
#include "pupil/exercises/Exercises.h"

#include "praxo/allInOne/LearningsImporter.h"
#include "praxo/common/CheckedExerciseController.h"

#include <set>

using praxo::LearningsMapping;

namespace ways {

namespace {

// The tenth try is still answered; the pupil gives up when an eleventh would begin.
constexpr int MOST_TRIES = 10;

// The map is made at its first use, so constants in other source files can enter themselves during
// static initialization in whatever order that happens.
std::map<QString, const Answering*>& answerings() {
    static std::map<QString, const Answering*> all;
    return all;
}

Thing nextOrFinish() {
    return {"Next or Finish", [](const rt::DisplayObject& object) {
                return object.name() == "btnNext" || object.name() == "btnFinish";
            }};
}

bool isPlaying(const Pupil& pupil) {
    const auto player =
        std::dynamic_pointer_cast<BaseApp>(pupil.find(Thing::of<praxo::LearningBaseApp>()));
    // A player without a sound manager counts as no longer playing, even if it is still found on
    // the screen.
    return player && player->soundManager();
}

// The sitting is taken by value because its try number is counted up here; the way of answering
// sees the current number at each call.
void answerInTries(Sitting sitting, const Answering& answering,
                   const praxo::CheckedExerciseController& controller) {
    Pupil& pupil = sitting.pupil;
    for (; !controller.isSettled(); ++sitting.tryNumber) {
        if (sitting.tryNumber > MOST_TRIES) pupil.giveUp("the tries do not end");
        answering.way(sitting);
        // Without quick feedback there is no check to wait for, so one answer is all.
        if (!controller.app().LearningCfg().quickFeedback) return;
        // The way of answering may have moved the controller on by itself; Check is pressed only
        // while it still takes an answer.
        if (controller.isAnswering()) {
            if (sitting.isRight()) sitting.look("answered");
            pupil.tap("btnSubmit");
        }
        // Either another try has opened or the exercise is settled, and the loop's condition tells
        // which.
        pupil.waitUntil("the check is over",
                        [&] { return controller.isAnswering() || controller.isSettled(); });
    }
}

}  // namespace

void Sitting::look(const QString& moment) const {
    if (!pictures.isEmpty()) pupil.look(pictures + "-" + moment);
}

// The map keeps the address of this object, so it has to outlive every lookup. A later entry for
// the same controller replaces the earlier one.
Answering::Answering(QStringList controllers, Way way, Scores scores)
    : way(std::move(way)), scores(scores) {
    for (const QString& controller : controllers)
        answerings()[controller] = this;
}

const Answering& Answering::of(const QString& controller) {
    if (!answerings().contains(controller))
        throw rt::Error("no file in tests/pupil/exercises/types/ answers a " + controller);
    return *answerings().at(controller);
}

QStringList courseStyles() {
    return {"tots", "kids", "teens", "vorizeviz"};
}

QStringList builtControllers() {
    praxo::LearningsImporter::declareControllers();
    QStringList names;
    for (const QString& code : LearningsMapping::modules()) {
        const QString name = LearningsMapping::getModuleVoByName(code, "teens")->controllerClazz;
        // Several codes can share one controller, which is listed once, at its first code. The
        // controllers must have been declared before this question is asked.
        if (praxo::ControllerClass::isDeclared(name) && !names.contains(name)) names += name;
    }
    return names;
}

std::vector<Lesson> lessonsOf(const school::Curriculum& curriculum, const QString& controller) {
    std::vector<Lesson> lessons;
    for (const QString& code : LearningsMapping::modules()) {
        for (const QString& style : courseStyles()) {
            const auto module = LearningsMapping::getModuleVoByName(code, style);
            if (!module || module->controllerClazz != controller) continue;
            // A code that the curriculum does not use in this style adds no lesson; one that it
            // uses several times adds just the first place.
            const auto places = curriculum.findAll(code, style);
            if (!places.empty()) lessons.push_back({places.front(), *module});
        }
    }
    return lessons;
}

std::vector<Lesson> onePerSkin(const std::vector<Lesson>& lessons) {
    std::set<std::pair<QString, QString>> seen;
    std::vector<Lesson> firsts;
    // Lessons with skin and style a/kids, a/kids and a/teens leave the first and the third, in
    // their old order.
    for (const Lesson& lesson : lessons)
        if (seen.emplace(lesson.module.resCfgName, lesson.style()).second) firsts.push_back(lesson);
    return firsts;
}

std::shared_ptr<praxo::LearningBaseApp> thePlayer(Pupil& pupil) {
    return pupil.waitFor<praxo::LearningBaseApp>();
}

std::shared_ptr<praxo::AllInOneBaseController> waitForExercise(Pupil& pupil) {
    const auto player = thePlayer(pupil);
    std::shared_ptr<praxo::AllInOneBaseController> controller;
    pupil.waitUntil("an exercise is on the screen", [&] {
        // The controller is fetched anew at each look, so the one returned is the one that met the
        // condition.
        controller = std::dynamic_pointer_cast<praxo::AllInOneBaseController>(player->controller());
        if (const auto* course = dynamic_cast<praxo::ExerciseController*>(controller.get()))
            return course->isOnScreen();
        return controller && controller->moduleSkin() && pupil.canTouch("btnBack");
    });
    return controller;
}

void answerExercise(Pupil& pupil, Attempt attempt, const QString& pictures) {
    const auto player = thePlayer(pupil);
    const auto controller = waitForExercise(pupil);
    // The sitting holds references to the controller and the exercise data, so controller and cell
    // stay in locals until the last picture is taken.
    const auto cell = controller->curtExe();
    const Answering& answering = Answering::of(controller->curtModuleVo()->controllerClazz);
    const Sitting sitting{pupil, *controller, cell->exerciseData, attempt, pictures};
    if (sitting.isRight()) sitting.look("open");
    if (const auto* checked = dynamic_cast<praxo::CheckedExerciseController*>(controller.get()))
        answerInTries(sitting, answering, *checked);
    else
        answering.way(sitting);
    sitting.look(sitting.isRight() ? "solved" : "wrong");
}

void goOn(Pupil& pupil) {
    // An exercise may end without a tap, by showing the report or by ending the run. This is asked
    // again after the wait, because the wait can end either way.
    const auto isOver = [&] { return !isPlaying(pupil) || pupil.sees("btnComplete"); };
    pupil.waitUntil("she may go on", [&] { return isOver() || pupil.canTouch(nextOrFinish()); });
    if (!isOver()) pupil.tap(nextOrFinish());
}

void closeReport(Pupil& pupil) {
    // The run can end without a report, and then there is nothing to tap.
    pupil.waitUntil("the report", [&] { return !isPlaying(pupil) || pupil.sees("btnComplete"); });
    if (isPlaying(pupil)) pupil.tap("btnComplete");
    pupil.waitUntil("the run ends", [&] { return !isPlaying(pupil); });
}

void playLesson(Tablet& tablet, const Lesson& lesson, Attempt attempt) {
    startPractice(tablet, lesson.place.package->id, {lesson.place.exercise->id});
    answerExercise(tablet.pupil, attempt, lesson.name());
    goOn(tablet.pupil);
    closeReport(tablet.pupil);
}

}  // namespace ways
