#include "clientlib/shellui/bars/SUIconBar.h"
#include "clientlib/subapp/PlatformFailure.h"
#include "praxo/testing/PlayerTest.h"

namespace {

using rt::Value;

class PanelsTest : public testing_support::PlayerTest {
protected:
    void playToTheReport(const char* report) {
        host.answers[Key::A2P_LEARN_FINISH_EXERCISE] = Value::fromJson(report);
        run.start({question});
        answerAndGoOn();
        pupil.waitToTouch("btnComplete");
    }
    /// 2 for each full star, 1 for a half.
    QString stars() {
        QString states;
        for (const auto& star : pupil.waitFor<shellui::SUIconBar>("starBar")->icons())
            states += QString::number(star->currentFrame());
        return states;
    }

    Value question = scripted::exerciseOf("SA2_IQ_SGF", "I ___ Tom.", {"+am", "is"});
};

TEST_F(PanelsTest, TheReportOfACourseShowsThePackagesAverage) {
    playToTheReport(
        R"({"course_id":4,"package_avg_score":75,"correct_rate":100,"gold":12,"experience":30})");
    EXPECT_EQ(stars(), "22210");
    EXPECT_EQ(pupil.read("txtGold") + " " + pupil.read("txtExp"), "12 30");
    EXPECT_FALSE(pupil.sees("btnReg") || pupil.sees("scoreTxt") || pupil.sees("progressTxt"));
}

TEST_F(PanelsTest, AGuestRegistersOnlyWithHerParents) {
    playToTheReport(R"({"isGuest":true,"correct_rate":120})");
    EXPECT_EQ(stars(), "22222");
    EXPECT_FALSE(pupil.sees("txtGold"));
    for (const bool mayGoOn : {false, true}) {
        host.answers[Key::A2P_LEARN_SHOW_PARENT_CONFIRM] = mayGoOn;
        pupil.tap("btnReg");
        pupil.wait(100);
        EXPECT_EQ(host.sent(Key::A2P_LEARN_GUEST_TO_REG).size(), size_t(mayGoOn));
    }
    EXPECT_FALSE(host.hasQuit);
}

TEST_F(PanelsTest, ASubjectivePackageShowsHowMuchIsDone) {
    run.startData.set("type", 10);
    playToTheReport(R"({"package_finish_rate":40})");
    EXPECT_EQ(pupil.read("progressTxt"), "40%");
    EXPECT_FALSE(pupil.sees("starBar"));
}

TEST_F(PanelsTest, AfterReadingAloudTheReportListsWordsToPractise) {
    run.player->doRAExercise = true;
    run.player->failedWords = {"i", "i'M", "it", "Apple"};
    run.config->score_style = Value::object({{"panel", "score"}});
    playToTheReport(R"({"correct_rate":88})");
    EXPECT_EQ(pupil.read("raWrongWordTxt").simplified(), "I I'm it Apple");
    EXPECT_EQ(pupil.read("scoreTxt"), "88");
    EXPECT_FALSE(pupil.sees("starBar"));
}

TEST_F(PanelsTest, NoneOfManyWordsToPractiseIsCutOff) {
    run.player->doRAExercise = true;
    for (int i = 0; i < 40; ++i)
        run.player->failedWords += "elephant";
    playToTheReport(R"({"correct_rate":20})");
    const auto words = pupil.waitFor<rt::TextField>("raWrongWordTxt");
    EXPECT_LE(words->textBounds().height(), words->height());
}

TEST_F(PanelsTest, AReportWithoutDataCanStillBeClosed) {
    playToTheReport("null");
    pupil.tap("btnComplete");
    EXPECT_TRUE(host.hasQuit);
}

TEST_F(PanelsTest, TheExplanationOpensAfterTheResultAndItsSoundPausesWithTheApp) {
    const Value plain = question.clone();
    question.set("explain", Value::object({{"text", "I|am"}, {"sound", "why.mp3"}}));
    question.set("preload", QStringList{"why.mp3"});
    run.start({question, plain});
    ways::waitForExercise(pupil);
    EXPECT_FALSE(pupil.sees("btnExplain"));
    ways::answerExercise(pupil, Attempt::Right);
    pupil.doubleTap("btnExplain");
    EXPECT_TRUE(pupil.sees(Thing::text("I am")));
    pupil.tap("sounditem/btnPlay");
    run.player->onDeactivate();
    EXPECT_FALSE(run.plays("why.mp3"));
    run.player->onActivate();
    EXPECT_TRUE(run.plays("why.mp3"));
    pupil.tap("sounditem/btnPlay");
    EXPECT_FALSE(run.plays("why.mp3"));
    ways::goOn(pupil);
    ways::answerExercise(pupil, Attempt::Right);
    EXPECT_FALSE(pupil.sees("btnExplain") || pupil.sees("sounditem"));
}

TEST_F(PanelsTest, AnAnswerThatTheTeacherHasMarkedLeadsOnToTheStudyReport) {
    host.answers.erase(Key::A2P_LEARN_COMMIT_SUBJECTIVE_EXERCISE);
    host.answers[Key::A2P_LEARN_SHOW_YES_NO_PANEL] =
        host.answers[Key::A2P_LEARN_SHOW_PARENT_CONFIRM] = true;
    run.start({question, question});
    ways::waitForExercise(pupil)->commitSubjectiveExe(Value::object(),
                                                      [](const Value&) { FAIL(); });
    host.sent(Key::A2P_LEARN_COMMIT_SUBJECTIVE_EXERCISE)
        .at(0)
        .onFail(std::make_shared<PlatformFailure>("cannot upload_answer after teacher marked"));
    pupil.waitToTouch("btnNext");
    EXPECT_EQ(host.sent(Key::A2P_LEARN_GET_REPORTS_URL).size(), 1u);
    EXPECT_FALSE(host.isWaiting);
    EXPECT_TRUE(messages().isEmpty());
}

}  // namespace
