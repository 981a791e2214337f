#include "pupil/exercises/Exercises.h"
#include "runtime/media/Sound.h"
#include "testing/AppTest.h"

#include <set>

namespace {

using praxo::LearningsMapping;
using ways::Attempt;
using ways::Lesson;

const QString ACCOUNT = "20150001";

/// For each controller that is built.
class ModulesTest : public testing_support::AppTest, public testing::WithParamInterface<QString> {
protected:
    void playAndExpectScore(const Lesson& lesson, Attempt attempt) {
        SCOPED_TRACE(lesson.name().toStdString());
        const int id = lesson.place.exercise->id;
        auto& results = server.school().pupil(ACCOUNT)->results;
        results.erase(id);
        ways::playLesson(tablet, lesson, attempt);

        const auto& expected = ways::Answering::of(GetParam()).scores;
        if (!expected.isRecorded) return;
        EXPECT_EQ(results[id].times, 1);
        if (attempt == Attempt::Right)
            EXPECT_GE(results[id].bestScore, expected.rightAtLeast);
        else
            EXPECT_LE(results[id].bestScore, expected.wrongAtMost);
    }

    const std::vector<Lesson> lessons = ways::lessonsOf(server.school().curriculum, GetParam());
};

TEST_P(ModulesTest, EveryCodeAndSkinHasALessonThatSheSolves) {
    std::set<QString> missing;
    for (const QString& code : LearningsMapping::modules()) {
        for (const QString& style : ways::courseStyles()) {
            const auto module = LearningsMapping::getModuleVoByName(code, style);
            if (module && module->controllerClazz == GetParam())
                missing.insert({code, module->resCfgName});
        }
    }
    ways::signInAtOnce(tablet, ACCOUNT);
    pupil.dragsByTheEdge = true;
    for (const Lesson& lesson : lessons) {
        const bool isNew =
            missing.erase(lesson.module.module) + missing.erase(lesson.module.resCfgName) > 0;
        if (isNew) playAndExpectScore(lesson, Attempt::Right);
    }
    EXPECT_THAT(missing, testing::IsEmpty())
        << "the school has no exercise of these codes and skins";
}

TEST_P(ModulesTest, WrongAnswersLeadOnInBothLooksAndScoreLess) {
    ways::signInAtOnce(tablet, ACCOUNT);
    std::set<bool> looks;
    for (const Lesson& lesson : lessons)
        if (looks.insert(LearningsMapping::isTeens(lesson.style())).second)
            playAndExpectScore(lesson, Attempt::Wrong);
}

TEST_P(ModulesTest, ADoubleTapSilencesNothingThatItHasStarted) {
    ways::signInAtOnce(tablet, ACCOUNT);
    tablet.tell(NotificationName::STOP_SND_BG);
    const school::Place& place = lessons.front().place;
    ways::startPractice(tablet, place.package->id, {place.exercise->id});
    ways::waitForExercise(pupil);
    for (const auto& thing : pupil.all(Thing::answering())) {
        pupil.comesTrue([] { return rt::Sound::timeLeft() == 0; });
        if (thing->name() != "btnBack" && pupil.canTouch(thing)) pupil.doubleTap(thing);
    }
}

INSTANTIATE_TEST_SUITE_P(Of, ModulesTest, testing::ValuesIn(ways::builtControllers()),
                         [](const auto& row) { return row.param.toStdString(); });

const school::Package& choicePackage(const school::Curriculum& curriculum, const QString& style) {
    const auto isChoice = [&](const school::Exercise& exercise) {
        const auto module = LearningsMapping::getModuleVoByName(exercise.module(), style);
        return module && module->wrapper == "multiChoice";
    };
    for (const Lesson& lesson : ways::lessonsOf(curriculum, "MultiChoiceWordController")) {
        const school::Package& package = *lesson.place.package;
        if (lesson.style() == style && std::ranges::all_of(package.exercises, isChoice))
            return package;
    }
    throw rt::Error("no package of multiple choice in the style " + style);
}

using DoubleTapTest = testing_support::AppTest;

TEST_F(DoubleTapTest, WhoeverTapsEverythingTwiceTakesNoAnswerBack) {
    ways::signInAtOnce(tablet, ACCOUNT);
    pupil.tapsTwice = true;
    for (const char* controller :
         {"ListeningBaseController", "ReadingTFController", "MultiChoiceMultiWordController",
          "ClozeBaseController2", "ReadingBaseController", "ChooseByListeningController"}) {
        SCOPED_TRACE(controller);
        const Lesson lesson = ways::lessonsOf(server.school().curriculum, controller).front();
        ways::playLesson(tablet, lesson, Attempt::Right);
        const int exercise = lesson.place.exercise->id;
        EXPECT_EQ(server.school().pupil(ACCOUNT)->results[exercise].bestScore, 100);
    }
}

using StylesTest = testing_support::AppTest;

TEST_F(StylesTest, AWholePackageIsPlayedRightAndWrongInEachOfThem) {
    ways::signInAtOnce(tablet, ACCOUNT);
    auto& results = server.school().pupil(ACCOUNT)->results;
    results.clear();
    for (const QString& style : ways::courseStyles()) {
        const school::Package& package = choicePackage(server.school().curriculum, style);
        const auto isToBeRight = [](const school::Exercise& exercise) {
            return exercise.id % 2 == 1;
        };
        ways::startPractice(tablet, package.id);
        for (const school::Exercise& exercise : package.exercises) {
            ways::answerExercise(pupil, isToBeRight(exercise) ? Attempt::Right : Attempt::Wrong);
            ways::goOn(pupil);
        }
        ways::closeReport(pupil);
        for (const school::Exercise& exercise : package.exercises) {
            EXPECT_EQ(results[exercise.id].times, 1) << exercise.id;
            EXPECT_EQ(results[exercise.id].bestScore, isToBeRight(exercise) ? 100 : 0)
                << exercise.id;
        }
    }
}

}  // namespace
