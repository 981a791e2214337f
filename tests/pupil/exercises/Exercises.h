#pragma once

#include "praxo/common/AllInOneBaseController.h"
#include "pupil/ways/Runs.h"

/// The pupil's way through the exercise player. Each type adds its way of answering in types/.
namespace ways {

enum class Attempt { Right, Wrong };

/// The pupil in front of an exercise.
struct Sitting {
    Pupil& pupil;
    praxo::AllInOneBaseController& controller;
    const learning::ExerciseData& exercise;
    Attempt attempt;
    /// How the names of its pictures begin; empty when none are taken.
    QString pictures;
    /// From 1.
    int tryNumber = 1;

    bool isRight() const { return attempt == Attempt::Right; }
    /// A picture "exercise-<code>-<style>-<moment>" for the tour.
    void look(const QString& moment) const;
};

/// How the exercises of some controllers are answered. A constant of this class enters itself.
class Answering {
public:
    /// What the school must hold afterwards.
    struct Scores {
        int rightAtLeast = 100;
        int wrongAtMost = 99;
        /// False for an exercise that leaves no result.
        bool isRecorded = true;
    };
    /// For a CheckedExerciseController it gives the answer of one try, and is called again for the
    /// next; Check is pressed for it. For any other it goes on until Next or Finish is offered or
    /// the exercise has been left.
    using Way = std::function<void(const Sitting&)>;

    Answering(QStringList controllers, Way way)
        : Answering(std::move(controllers), std::move(way), Scores()) {}
    Answering(QStringList controllers, Way way, Scores scores);

    /// Throws rt::Error when the controller has none.
    static const Answering& of(const QString& controller);

    const Way way;
    const Scores scores;
};

/// An exercise of the school, with what plays it.
struct Lesson {
    school::Place place;
    praxo::ModuleVo module;

    QString style() const { return place.course->style(); }
    /// How its pictures begin.
    QString name() const { return "exercise-" + module.module + "-" + style(); }
};

QStringList courseStyles();
/// The names of the controllers that are built.
QStringList builtControllers();
/// The first exercise of each of the controller's codes in each style that has one.
std::vector<Lesson> lessonsOf(const school::Curriculum& curriculum, const QString& controller);
/// Of these the first for each skin and style.
std::vector<Lesson> onePerSkin(const std::vector<Lesson>& lessons);

/// Waits for it.
std::shared_ptr<praxo::LearningBaseApp> thePlayer(Pupil& pupil);
/// Until an exercise has slid in; answers its controller.
std::shared_ptr<praxo::AllInOneBaseController> waitForExercise(Pupil& pupil);
/// Waits for an exercise, and answers it in every try until she may go on.
void answerExercise(Pupil& pupil, Attempt attempt, const QString& pictures = {});
inline void answerExercise(Tablet& tablet, Attempt attempt) {
    answerExercise(tablet.pupil, attempt);
}
/// Next or Finish, unless the exercise has gone by itself.
void goOn(Pupil& pupil);
/// Closes the report, if there is one, and waits for the end of the run.
void closeReport(Pupil& pupil);
/// A whole run of that one exercise. She must be signed in.
void playLesson(Tablet& tablet, const Lesson& lesson, Attempt attempt);

}  // namespace ways
