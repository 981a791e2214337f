/*
 * Runs the page's recorder against a test server and checks which finish events it sends. The
 * constructor listens to five events; each adds its name to the heard list, with " failed"
 * appended if it brings no success, and leaves its data in last. A test starts an action and calls
 * finishes(), which waits for the events and empties the list for the next action. Tests that need
 * a take on track 1 make it with record() first.
 */
#include "ToolkitTest.h"
#include "ane/VocetUtils.h"
#include "orvel/plugins/record/RecordControlPlugin.h"
#include "pupil/ways/Lists.h"
#include "runtime/base/Device.h"

namespace {

using Recorder = orvel::RecordControlPlugin;
using school::Fault;
using testing::ElementsAre;

const QString ASSESSING = "/qm/upload/process_audio";
const QString SENTENCE = "I like apples.";

class RecorderTest : public ToolkitTest {
protected:
    RecorderTest() {
        recorder.initRecord("quiz", true, 1, 5, 60, 2);
        for (const QString& event :
             {Recorder::RECORD_FINISH, Recorder::PLAYBACK_FINISH, Recorder::UPLOAD_FINISH,
              Recorder::ASSESS_FINISH, Recorder::ASSESS_AND_UPLOAD_FINISH})
            recorder.on(event, life, [=, this](rt::Event& finish) {
                last = finish.data;
                heard << event + (last["success"].toFlag() ? "" : " failed");
            });
    }
    // The device is shared beyond this fixture, so a test that forbids the microphone must not
    // leave it so for the next.
    ~RecorderTest() override { rt::device().allowsMicrophone = true; }

    /// The finish events up to a while after the first.
    QStringList finishes() {
        pupil.waitUntil("the recorder reports", [&] { return !heard.isEmpty(); });
        // A second, unwanted event that comes within this half second lengthens the list and fails
        // the caller's comparison.
        pupil.wait(500);
        EXPECT_EQ(recorder.state(), Recorder::STATE_IDLE);
        return std::exchange(heard, {});
    }
    void record() {
        recorder.startRecord(1);
        pupil.wait(300);
        // The wait covers the spoken sentence and 200 ms more, so that the stop does not cut off
        // its end.
        pupil.wait(pupil.say(SENTENCE) + 200);
        recorder.stopRecord(1);
        EXPECT_THAT(finishes(), ElementsAre("record_finish"));
    }
    QStringList assess() {
        recorder.startAssessAndUpload(SENTENCE, SENTENCE, 1, 2, 1);
        return finishes();
    }

    Recorder& recorder = bench->recorder();
    // Overwritten by each finish event, so it has to be read before the next action reports.
    rt::Value last;
};

TEST_F(RecorderTest, ATakeThatSheEndsIsPlayedBackAssessedAndUploaded) {
    record();
    recorder.startPlayback(1);
    EXPECT_THAT(finishes(), ElementsAre("playback_finish"));

    EXPECT_THAT(assess(), ElementsAre("assess_and_upload_finish"));
    EXPECT_EQ(last["sentence"].text(), SENTENCE);
    EXPECT_EQ(last["trackIndex"].toInt(), 1);
    EXPECT_NE(last["dsr_result"]["pass_result"].text("failed"), "failed");

    recorder.startUpload(1);
    EXPECT_THAT(finishes(), ElementsAre("upload_finish"));
    EXPECT_TRUE(server.files().read(QUrl(last["upload_result"].text()).path()));
    EXPECT_EQ(last["error_display"].text(), "0");
}

TEST_F(RecorderTest, APauseIsNoPartOfTheTakeAndDoesNotUseUpItsTime) {
    recorder.changeRecordMode(1, 5, 2, false);
    recorder.startRecord(1);
    // The take ends by itself at about 2000 ms: 1000 before the pause and 1000 after it. If the
    // pause of 5000 ms counted, the finish event would already be there before the resume.
    pupil.wait(1000);
    recorder.pauseRecord(1);
    pupil.wait(5000);
    EXPECT_THAT(heard, ElementsAre());
    recorder.resumeRecord(1);
    EXPECT_THAT(finishes(), ElementsAre("record_finish"));
    EXPECT_NEAR(recorder.getTrackDuration(1), 2000, 150);
}

TEST_F(RecorderTest, OnlyATrackWithATakeCountsAsRecorded) {
    record();
    QList<bool> answers;
    // The direct return value is false even for track 1, which has a take. The real answer comes
    // later through the callback, in the order of the calls.
    for (const int track : {0, 1})
        EXPECT_FALSE(recorder.isTrackRecorded(track, [&](bool answer) { answers << answer; }));
    pupil.waitUntil("both answers", [&] { return answers.size() == 2; });
    EXPECT_THAT(answers, ElementsAre(false, true));
}

TEST_F(RecorderTest, APlainAssessmentIsScoredWithoutAToken) {
    record();
    recorder.startAssess(SENTENCE, 1);
    EXPECT_THAT(finishes(), ElementsAre("assess_finish"));
    // A plain assessment delivers its answer as text in "data", which must be parsed, while the
    // combined one delivers a ready "dsr_result".
    EXPECT_EQ(VocetAnswer::read(last["data"].text()).dsrResult.value().sentence, SENTENCE);
}

TEST_F(RecorderTest, OnlyTheLastAttemptOfAnAssessmentReports) {
    record();
    // Two refusals are followed by a third request that gets through, and the pupil's page hears
    // of one success.
    server.setFault(ASSESSING, {.status = 401, .times = 2});
    EXPECT_THAT(assess(), ElementsAre("assess_and_upload_finish"));

    // With server errors ignored, a single 503 is not tried again: the event counts as a success
    // but carries no result.
    recorder.setIgnoreServeError(true);
    server.setFault(ASSESSING, {.status = 503, .times = 1});
    EXPECT_THAT(assess(), ElementsAre("assess_and_upload_finish"));
    EXPECT_TRUE(last["dsr_result"].isNone());

    server.setFault(ASSESSING, Fault::httpStatus(401));
    EXPECT_THAT(assess(), ElementsAre("assess_and_upload_finish failed"));
    // Three requests for the two refusals and the success, one for the ignored 503, and three for
    // the lasting 401, after which the recorder gives up.
    EXPECT_EQ(server.requests(ASSESSING).size(), 3u + 1 + 3);
    pupil.waitFor(Thing::text(VocetUtils::VOCET_ERROR_REMOTE_SERVER));
}

TEST_F(RecorderTest, WhatCannotStartEndsInOneFailure) {
    // Nothing has been recorded in this test, so neither track 0 nor track 1 has a take to work
    // with.
    recorder.startPlayback(0);
    EXPECT_THAT(finishes(), ElementsAre("playback_finish failed"));
    recorder.startUpload(0);
    EXPECT_THAT(finishes(), ElementsAre("upload_finish failed"));
    EXPECT_THAT(assess(), ElementsAre("assess_and_upload_finish failed"));
    // The failed assessment puts up a panel, which is answered before the microphone is tried.
    ways::answerPanel(pupil, "okBtn");

    rt::device().allowsMicrophone = false;
    recorder.startRecord();
    EXPECT_THAT(finishes(), ElementsAre("record_finish failed"));
    pupil.waitFor(Thing::text(VocetUtils::VOCET_ERROR_NOT_PERMISSION_ANDROID));
}

TEST_F(RecorderTest, WhatEndsInTheBackgroundIsReportedOnceOnReturn) {
    const auto awayAndBack = [&] {
        pupil.goToBackground();
        pupil.wait(3000);
        // Nothing may report while the app is away; the event is held back until comeBack().
        EXPECT_THAT(heard, ElementsAre());
        pupil.comeBack();
        return finishes();
    };
    recorder.startRecord();
    pupil.wait(300);
    EXPECT_THAT(awayAndBack(), ElementsAre("record_finish failed"));

    record();
    // The delay is shorter than the 3000 ms spent away, so the answer falls due in the background
    // and still has to count as a success.
    server.setFault(ASSESSING, Fault::delay(1000));
    recorder.startAssessAndUpload(SENTENCE, SENTENCE, 1, 2, 1);
    EXPECT_THAT(awayAndBack(), ElementsAre("assess_and_upload_finish"));
}

TEST_F(RecorderTest, ATakeThatIsBrokenOffLeavesTheFormerOneWhole) {
    record();
    const double length = recorder.getTrackDuration(1);
    // Records on the same track again. The duration must stay exactly equal afterwards, since a
    // broken take may not replace or shorten the finished one.
    recorder.startRecord(1);
    pupil.wait(300);
    pupil.goToBackground();
    pupil.comeBack();
    EXPECT_THAT(finishes(), ElementsAre("record_finish failed"));
    EXPECT_EQ(recorder.getTrackDuration(1), length);
}

TEST_F(RecorderTest, LeavingThePageReleasesItAndNothingReportsAnyMore) {
    record();
    recorder.startUpload(1);
    // The upload is still under way here. The wait that follows gives a late answer time to arrive
    // and be wrongly reported.
    ways::pageBehavior().exit();
    pupil.wait(2000);
    EXPECT_FALSE(recorder.isRecordInited());
    EXPECT_THAT(heard, ElementsAre());
}

}  // namespace
