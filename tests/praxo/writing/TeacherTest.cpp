/*
 * Runs the whole app on a tablet against a scripted school server and follows answers through
 * several runs. A pupil signs in, plays a package or the error bank, and the results kept by the
 * server are compared with what the screen shows afterwards.
 */
#include "pupil/exercises/Writing.h"
#include "pupil/ways/Runs.h"
#include "testing/AppTest.h"

namespace {

using scripted::Thing;
using TeacherTest = testing_support::AppTest;

TEST_F(TeacherTest, AnswersAreSentMarkedAndSeenAsMarked) {
    const school::Package& package = *server.school().curriculum.find("CLZ_IQ_PTS", "kids").package;
    auto& results = server.school().pupil("20150001")->results;
    ways::signInAtOnce(tablet, "20150001");
    // Plays the package once from start to report. What is handed in must leave each exercise
    // ready to go on, since goOn() follows it.
    const auto playAll = [&](const std::function<void()>& atEach) {
        ways::startPractice(tablet, package.id);
        for (size_t i = 0; i < package.exercises.size(); ++i) {
            ways::waitForExercise(pupil);
            atEach();
            ways::goOn(pupil);
        }
        ways::closeReport(pupil);
    };
    playAll([&] { ways::answerExercise(pupil, ways::Attempt::Right); });
    for (const school::Exercise& exercise : package.exercises) {
        EXPECT_EQ(results[exercise.id].subjectiveStatus, school::Result::Sent);
        EXPECT_FALSE(results[exercise.id].wasWrong) << "it would lie in the error bank";
    }

    // Eleven minutes later on the school's clock the answers come back marked: they can be read
    // but no longer edited.
    server.school().clockOffsetMs += 11 * 60'000;
    playAll([&] {
        pupil.tap(QPointF(600, 180));
        EXPECT_FALSE(ways::isKeyboardOpen());
        EXPECT_TRUE(pupil.sees("btnReports"));
        EXPECT_TRUE(pupil.sees(Thing::textWith("They can jump.")) ||
                    pupil.sees(Thing::textWith("I do not know.")));
    });
}

TEST_F(TeacherTest, TheErrorBankBringsBackTheGapsThatWereRight) {
    const school::Place essay = server.school().curriculum.find("CLZ_IQ_TLG2", "kids");
    ways::signInAtOnce(tablet, "20150006");
    ways::startErrorBank(tablet, essay.unit->id);
    for (const char* type : {"essay", "cloze"}) {
        ways::waitForExercise(pupil);
        // Both ticks are there before anything is typed, because the gaps that were right are
        // restored and only the wrong ones are asked.
        EXPECT_EQ(pupil.all("right").size(), 2) << type;
        ways::answerExercise(pupil, ways::Attempt::Right);
        ways::goOn(pupil);
    }
    ways::closeReport(pupil);
    for (const auto& [id, result] : server.school().pupil("20150006")->results)
        if (server.school().curriculum.exercise(id)->module().startsWith("CLZ"))
            EXPECT_TRUE(result.isRight) << id;
}

}  // namespace
