#include "SpeakingTest.h"
#include "runtime/base/Device.h"

#include <QScopeGuard>

using learning::SubjectiveStatus;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

/// Outside production every countdown lasts five seconds.
class InterpretationTest : public SpeakingTest {
protected:
    static Value task(const QString& module, SubjectiveStatus status, int questions = 1) {
        Value exercise = spoken(module, "Talk.");
        exercise["data"].at(0).set("replay_times", 2);
        for (int i = 1; i < questions; ++i)
            exercise["data"].append(exercise["data"].at(0).clone());
        exercise.set("is_subjective", true);
        exercise.set("subjective_status", int(status));
        return exercise;
    }
    std::vector<int> sentRecordings() const {
        std::vector<int> counts;
        for (const auto& message : host.sent(Key::A2P_LEARN_COMMIT_SUBJECTIVE_EXERCISE))
            counts.push_back(message.data["choice"].size());
        return counts;
    }
};

TEST_F(InterpretationTest, TwoOralModulesInARowSendEachAnswerOnce) {
    run.start({task("RAR_IQ_SECT", SubjectiveStatus::VALID, 2),
               task("RAR_IQ_SCET", SubjectiveStatus::VALID),
               task("RAR_IQ_SCET", SubjectiveStatus::INVALID)},
              "teens");
    for (int index = 0; index < 3; ++index) {
        pupil.waitUntil("the next one",
                        [&] { return run.player->status().curtExeIndex() == index; });
        answerAndGoOn();
    }
    EXPECT_THAT(sentRecordings(), ElementsAre(2, 1));
    EXPECT_THAT(run.scores(), ElementsAre(100, 100, 100));
    EXPECT_THAT(messages(), IsEmpty());
}

TEST_F(InterpretationTest, AnAnswerThatIsNoListOfAddressesIsAFailedUpload) {
    run.start({task("RAR_IQ_PFR", SubjectiveStatus::VALID)});
    take();
    server.setFault(UPLOAD, Fault::answer(R"([{"error": "full"}])").once());
    pupil.tap("btnSubmit");
    pupil.waitFor(Thing::text("上传失败，是否重新上传?"));
    EXPECT_THAT(sentRecordings(), IsEmpty());
    server.setFault(UPLOAD, Fault::httpStatus(500));
    pupil.tap("btnYes");
    pupil.waitUntil("the message", [&] { return !messages().isEmpty(); });
    EXPECT_THAT(messages(), ElementsAre(VocetUtils::VOCET_ERROR_REMOTE_SERVER));
    server.setFault(UPLOAD, Fault::answer(R"([ "http:\/\/school\/a,b.wav" ])"));
    pupil.tap("btnYes");
    pupil.waitFor("success");
    const Value commit = host.sent(Key::A2P_LEARN_COMMIT_SUBJECTIVE_EXERCISE).at(0).data;
    EXPECT_EQ(commit["choice"].at(0).text(), "http://school/a,b.wav");
}

TEST_F(InterpretationTest, SheMayDeclineToSendAgainAndOnlyLooksAtWhatIsMarked) {
    run.start({task("RAR_IQ_PFR", SubjectiveStatus::UPLOADED),
               task("RAR_IQ_SECT", SubjectiveStatus::CLOSED, 2)});
    take();
    pupil.tap("btnSubmit");
    pupil.tap("btnNo");
    pupil.tap("btnNext");
    pupil.tap("btn_2");
    pupil.tap("btnPlayStatic");
    EXPECT_TRUE(run.plays("sample.mp3"));
    EXPECT_TRUE(pupil.sees("btnReports"));
    EXPECT_FALSE(pupil.sees("speaker"));
    pupil.tap("btnFinish");
    EXPECT_THAT(server.requests(UPLOAD), IsEmpty());
    EXPECT_THAT(run.scores(), ElementsAre(100, 100));
}

TEST_F(InterpretationTest, ARefusedMicrophoneOrTheBackgroundStartsNoTake) {
    run.start({task("RAR_IQ_PFR", SubjectiveStatus::INVALID)});
    {
        rt::device().allowsMicrophone = false;
        const auto allow = qScopeGuard([] { rt::device().allowsMicrophone = true; });
        pupil.tap("speaker/btnRecord");
        waitUntilIdle();
    }
    EXPECT_THAT(messages(), ElementsAre(VocetUtils::VOCET_ERROR_NOT_PERMISSION_ANDROID));
    // In the test take, during the beep, and in the take.
    for (const qint64 ms : {0, 400, 2000}) {
        pupil.tap("speaker/btnRecord");
        pupil.wait(ms);
        background(0);
        EXPECT_FALSE(pupil.comesTrue(rt::Recorder::isMicrophoneOpen, 2000));
        run.player->onActivate();
        EXPECT_FALSE(pupil.comesTrue(rt::Recorder::isMicrophoneOpen, 2000));
        EXPECT_FALSE(pupil.sees("btnFinish"));
    }
    take();
    pupil.waitToTouch("btnFinish");
}

TEST_F(InterpretationTest, FinishEndsATakeEarlyAndTheSoundServesTheNextExerciseToo) {
    run.player->setEnvMode(praxo::LearningsConst::MODE_PRODUCTION);
    const Value exercise = task("RAR_IQ_PFR2", SubjectiveStatus::INVALID);
    exercise["data"].at(0).set("hint", "1.5");
    run.start({exercise, exercise.clone()});
    for (const char* onward : {"btnNext", "btnFinish"}) {
        ways::speakInto(pupil, "");
        EXPECT_EQ(pupil.read("cdTxt"), "01:30");
        pupil.tap("btnFinish");
        EXPECT_FALSE(rt::Recorder::isMicrophoneOpen());
        pupil.waitFor("headset");
        EXPECT_TRUE(run.committed().isNone());
        pupil.tap(onward);
    }
    EXPECT_THAT(run.scores(), ElementsAre(100, 100));
}

TEST_F(InterpretationTest, ThePreparationPausesForTheExitPanelAndGoesOnByItself) {
    Value page = spoken("PREP_Q_INT", "[Words]Listen.", {"apple"});
    page.set("explain", Value::object({{"text", "1.5"}}));
    run.start({page, spoken("PREP_Q_INT", "No time is given.")});
    pupil.waitToRead("countDown", "00:58");
    pupil.tap("btnBack");
    pupil.wait(5000);
    EXPECT_EQ(pupil.read("countDown"), "00:58");
    pupil.tap("btnContinue");
    pupil.waitFor(Thing::text("No time is given."), 65'000);
    leave();
    EXPECT_THAT(run.scores(), ElementsAre(100));
}

}  // namespace
