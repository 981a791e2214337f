/*
 * Puts six recording types through the same three troubles: a refused microphone, an unreachable
 * service and a forced quit. The name of the type decides the path: those starting with "RAR" go
 * to the teacher and have to be submitted, the others are assessed by the service. start() brings
 * up one exercise and hears its question, answer() records a take, and handIn() also submits it
 * where that is needed.
 */
#include "SpeakingTest.h"
#include "runtime/base/Device.h"

#include <QScopeGuard>

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

/// What must hold in all six types that record her, be the take assessed or sent to the teacher.
class EverySpeakingTypeTest : public SpeakingTest, public testing::WithParamInterface<const char*> {
protected:
    static bool goesToTeacher() { return QString(GetParam()).startsWith("RAR"); }

    void start() {
        assessAs(R"({"score": 70})");
        run.start({goesToTeacher() ? task(GetParam(), learning::SubjectiveStatus::VALID)
                                   : spoken(GetParam(), "Good morning.", {"Good morning."})});
        hearQuestion();
    }
    // Stops as soon as btnSubmit can be touched but does not tap it, so a test can step in between
    // recording and sending.
    void answer() {
        take();
        if (isOral()) pupil.tap("btnFinish");
        if (goesToTeacher()) pupil.waitToTouch("btnSubmit");
    }
    void handIn() {
        answer();
        if (goesToTeacher()) pupil.tap("btnSubmit");
    }
};

TEST_P(EverySpeakingTypeTest, ARefusedMicrophoneIsExplained) {
    start();
    {
        rt::device().allowsMicrophone = false;
        // The device is shared state, so the guard restores the permission however the block is
        // left. The block ends before handIn(), which needs the microphone.
        const auto allow = qScopeGuard([] { rt::device().allowsMicrophone = true; });
        pupil.tap("speaker/btnRecord");
        waitUntilIdle();
    }
    EXPECT_THAT(messages(), ElementsAre(VocetUtils::VOCET_ERROR_NOT_PERMISSION_ANDROID));
    EXPECT_FALSE(rt::Recorder::isMicrophoneOpen());
    EXPECT_FALSE(pupil.sees("btnFinish"));
    EXPECT_FALSE(pupil.sees("headset"));

    handIn();
    ways::goOn(pupil);
    // Work for the teacher scores 100 once it is handed in; an assessed take keeps the 70 set in
    // start().
    EXPECT_THAT(run.scores(), ElementsAre(goesToTeacher() ? 100 : 70));
    EXPECT_EQ(host.sent(Key::A2P_LEARN_COMMIT_SUBJECTIVE_EXERCISE).size(), size_t(goesToTeacher()));
}

TEST_P(EverySpeakingTypeTest, AnAbsentServiceIsExplainedAtEveryTryAndSheIsNotHeld) {
    // Both addresses point to a local port where no service is expected to answer, so whichever
    // one the type asks for fails.
    for (const auto& key :
         {Key::A2P_LEARN_GET_UPLOAD_URL, Key::A2P_LEARN_GET_ASSESS_ANE_UPLOAD_URL})
        host.answers[key] = "http://127.0.0.1:1/nobody";
    start();
    handIn();
    if (goesToTeacher()) {
        // Yes tries once more and fails again, No gives up. That makes the two messages expected
        // below, and the exercise still counts 100.
        pupil.tap("btnYes");
        pupil.tap("btnNo");
        ways::goOn(pupil);
        EXPECT_THAT(run.scores(), ElementsAre(100));
    } else {
        waitUntilIdle();
        // The second try here is a second take; no score is expected, only that she can leave.
        take();
        waitUntilIdle();
        leave();
        EXPECT_TRUE(host.hasQuit);
    }
    const QString text =
        goesToTeacher() ? VocetUtils::VOCET_ERROR_NETWORK : VocetUtils::VOCET_ERROR_REMOTE_SERVER;
    EXPECT_THAT(messages(), ElementsAre(text, text));
    EXPECT_FALSE(rt::Recorder::isMicrophoneOpen());
}

TEST_P(EverySpeakingTypeTest, AForceQuitCountsNoTakeThatIsStillToBeAssessedOrSent) {
    start();
    // With the service silent the assessed take stays pending, while the teacher's take waits at
    // btnSubmit; neither may count on a forced quit.
    server.setFault(ASSESS, Fault::silence());
    answer();
    run.player->forceQuit();
    EXPECT_THAT(run.scores(), IsEmpty());
}

INSTANTIATE_TEST_SUITE_P(In, EverySpeakingTypeTest,
                         testing::Values("RA_IQA_SRA", "RA_IQA_DRA", "FC_APQT_VFC2", "RAR_IQ_PFR",
                                         "RAR_IQ_PFR2", "RAR_IQ_SECT"));

}  // namespace
