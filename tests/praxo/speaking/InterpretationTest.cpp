/*
 * Drives tasks recorded for a teacher through the player and checks what leaves it: the commit
 * messages noted by the host, the requests seen by the school server, the scores and the messages
 * shown. A take is recorded, sent to the upload path on btnSubmit, and its returned address is
 * then committed as a choice. Tests steer the outcome through the server's fault and the host's
 * answers, which must be in place before the tap that sends. UploadedTest repeats its tests for
 * three modules, and its constructor has already brought the task to the point where recording is
 * possible.
 */
#include "SpeakingTest.h"
#include "praxo/interpretationPrep/TabCardView.h"
#include "runtime/net/HttpClient.h"

using learning::SubjectiveStatus;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

/// Outside production every countdown lasts five seconds.
class InterpretationTest : public SpeakingTest {
protected:
    // Gives the number of choices in each commit, in the order of sending, so that ElementsAre(2,
    // 1) means two commits, the first with two recordings.
    std::vector<int> sentRecordings() const {
        std::vector<int> counts;
        for (const auto& message : host.sent(Key::A2P_LEARN_COMMIT_SUBJECTIVE_EXERCISE))
            counts.push_back(message.data["choice"].size());
        return counts;
    }
};

TEST_F(InterpretationTest, TwoOralModulesInARowSendEachAnswerOnce) {
    // The third task is INVALID: it is answered and scores 100 like the others, but adds no
    // commit, hence two counts for three tasks.
    run.start({task("RAR_IQ_SECT", SubjectiveStatus::VALID, 2),
               task("RAR_IQ_SCET", SubjectiveStatus::VALID),
               task("RAR_IQ_SCET", SubjectiveStatus::INVALID)},
              "teens");
    for (int index = 0; index < 3; ++index) {
        // Without this wait the next round could still act on the exercise that is just being
        // left.
        pupil.waitUntil("the next one",
                        [&] { return run.player->status().curtExeIndex() == index; });
        answerAndGoOn();
    }
    EXPECT_THAT(sentRecordings(), ElementsAre(2, 1));
    QStringList logged;
    for (const Value& record : host.speechLog)
        if (record["event"].text().startsWith("upload")) logged += record["track_index"].toJson();
    // Each upload leaves two records: the first lists its tracks, the second holds a single index.
    // Two questions give "[0,1]" and "1", one question gives "[0]" and "0".
    EXPECT_THAT(logged, ElementsAre("[0,1]", "1", "[0]", "0"));
    EXPECT_THAT(run.scores(), ElementsAre(100, 100, 100));
    EXPECT_THAT(messages(), IsEmpty());
}

TEST_F(InterpretationTest, AnAnswerThatIsNoListOfAddressesIsAFailedUpload) {
    run.start({task("RAR_IQ_PFR", SubjectiveStatus::VALID)});
    take();
    // Valid JSON and a list, but its element is an object instead of an address. The fault holds
    // for one request.
    server.setFault(UPLOAD, Fault::answer(R"([{"error": "full"}])").once());
    pupil.tap("btnSubmit");
    pupil.waitFor(Thing::text("上传失败，是否重新上传?"));
    EXPECT_THAT(sentRecordings(), IsEmpty());
    // This fault stays until the next setFault. The single message expected below also shows that
    // the malformed answer before it raised none.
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
    // The first task has been uploaded before, so btnSubmit asks first and btnNo leaves the old
    // upload in place. The second is CLOSED and can be heard and looked through, but offers no
    // speaker.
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

TEST_F(InterpretationTest, TheSoundOfAMarkedTaskPlaysToItsEnd) {
    run.start({task("RAR_IQ_PFR2", SubjectiveStatus::CLOSED)});
    pupil.tap("questionMicContainer/btnPlay");
    // The button is locked while the sound runs, so its becoming touchable again marks the end of
    // playback.
    EXPECT_FALSE(pupil.canTouch("questionMicContainer/btnPlay"));
    pupil.waitToTouch("questionMicContainer/btnPlay");
    EXPECT_FALSE(run.plays("sample.mp3"));
}

TEST_F(InterpretationTest, FinishEndsATakeEarlyAndTheSoundServesTheNextExerciseToo) {
    // Production keeps the real length of the countdown, which the reading of "01:30" depends on.
    run.player->setEnvMode(praxo::LearningsConst::MODE_PRODUCTION);
    const Value exercise = task("RAR_IQ_PFR2", SubjectiveStatus::INVALID);
    // The hint counts in minutes: 1.5 gives 90 seconds, read as "01:30". It is set before the
    // clone below, so both exercises carry it.
    exercise["data"].at(0).set("hint", "1.5");
    run.start({exercise, exercise.clone()});
    // The first exercise is left with btnNext and the last with btnFinish. The btnFinish tapped
    // inside the loop is a different step: it ends the running take.
    for (const char* onward : {"btnNext", "btnFinish"}) {
        ways::speakInto(pupil, "");
        EXPECT_EQ(pupil.read("cdTxt"), "01:30");
        pupil.tap("btnFinish");
        // Checked without a wait, since the tap itself has to close the microphone.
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
    // Five seconds with the exit panel open: a countdown that ran on would read "00:53"
    // afterwards.
    pupil.wait(5000);
    EXPECT_EQ(pupil.read("countDown"), "00:58");
    pupil.tap("btnContinue");
    // 58 seconds are left, so a limit of 65 seconds leaves seven for the change to the next page.
    pupil.waitFor(Thing::text("No time is given."), 65'000);
    leave();
    EXPECT_THAT(run.scores(), ElementsAre(100));
}

TEST_F(InterpretationTest, ManyTabsStandSideBySideWithTitlesThatCanBeRead) {
    Value page = spoken("PREP_Q_INT", "[Grammar]Listen.", {"apple"});
    for (int i = 1; i < 8; ++i)
        page["data"].append(page["data"].at(0).clone());
    run.start({page});
    ways::waitForExercise(pupil);
    // Maps the left edge of a tab to its right edge. The map sorts by left edge, so the order in
    // which the tabs are found doesn't matter. With x as the centre, a tab of width 100 at 150 is
    // stored as 100 to 200.
    std::map<double, double> faces;
    for (const auto& object : pupil.all(Thing::of<praxo::interpretationPrep::TabCardView>())) {
        const auto& tab = static_cast<praxo::interpretationPrep::TabCardView&>(*object);
        const double width = tab.getItem("touch")->width();
        faces[tab.x() - width / 2] = tab.x() + width / 2;
        EXPECT_LT(tab.titleWidth(), width);
        EXPECT_GE(tab.fontSize(), 16);
    }
    // Two tabs with the same left edge would share one key and bring the size below eight, so this
    // also rules out tabs lying exactly on each other.
    ASSERT_EQ(faces.size(), 8u);
    for (auto face = faces.begin(); std::next(face) != faces.end(); ++face)
        EXPECT_LE(face->second, std::next(face)->first);
}

/// What must hold in all three types whose takes go to the teacher.
class UploadedTest : public InterpretationTest, public testing::WithParamInterface<const char*> {
protected:
    static inline const QString ASKS_AGAIN = "上传失败，是否重新上传?";
    /// The test take, the beep, and the take itself.
    static constexpr qint64 MOMENTS[] = {0, 400, 2000};

    // Runs before every test body, so a test that needs another host answer or fault sets it after
    // the start but before it submits.
    UploadedTest() {
        run.start({task(GetParam(), SubjectiveStatus::VALID)});
        hearQuestion();
    }
    // Records a take and stops where it can be sent. The oral type needs btnFinish before it
    // offers btnSubmit.
    void answer() {
        take();
        if (isOral()) pupil.tap("btnFinish");
        pupil.waitToTouch("btnSubmit");
    }
    // Both checks watch for two seconds instead of looking once, because a beep or take still
    // pending when the player was deactivated would open the microphone late. The second one
    // covers the time after the return.
    void interruptTakeAfter(qint64 ms) {
        pupil.tap("speaker/btnRecord");
        pupil.wait(ms);
        background(0);
        EXPECT_FALSE(pupil.comesTrue(rt::Recorder::isMicrophoneOpen, 2000));
        run.player->onActivate();
        EXPECT_FALSE(pupil.comesTrue(rt::Recorder::isMicrophoneOpen, 2000));
    }
    /// Once, and with the whole take.
    void expectItArrives() {
        ways::goOn(pupil);
        EXPECT_FALSE(rt::Recorder::isMicrophoneOpen());
        // One commit with one choice: a second commit or a second recording would change the list.
        EXPECT_THAT(sentRecordings(), ElementsAre(1));
        EXPECT_THAT(run.scores(), ElementsAre(100));
        const Value commit = host.sent(Key::A2P_LEARN_COMMIT_SUBJECTIVE_EXERCISE).at(0).data;
        // A take lasts five seconds, so a length within 500 ms of 5000 shows that it wasn't cut
        // short or mixed with a dropped one.
        EXPECT_NEAR(lengthOf(commit["choice"].at(0).text()), 5000, 500);
    }
    /// Of a recording at the school, in ms.
    double lengthOf(const QString& address) {
        // Downloads the address and measures the decoded sound. The callbacks write to these
        // locals by reference, so the wait must finish before the function returns.
        QByteArray wav;
        bool hasCome = false;
        rt::HttpClient http;
        http.onData = [&](const QByteArray& chunk) { wav += chunk; };
        http.onComplete = [&](const rt::HttpResponse&) { hasCome = true; };
        http.send({address});
        pupil.waitUntil("the recording", [&] { return hasCome; });
        return rt::Pcm::fromWav(wav).value().length();
    }
    void expectSheCanGoOn() {
        // No headset means that no dropped take is left to be listened to.
        EXPECT_FALSE(pupil.sees("headset"));
        answer();
        pupil.tap("btnSubmit");
        expectItArrives();
    }
};

TEST_P(UploadedTest, TheBackgroundDropsATakeAtAnyMoment) {
    for (const qint64 ms : MOMENTS)
        interruptTakeAfter(ms);
    expectSheCanGoOn();
}

TEST_P(UploadedTest, ADroppedTakeLeavesTheFormerOneWhole) {
    answer();
    // The oral type has to go back through btnRetry and its question before it can record again;
    // the others record straight over the former take.
    if (isOral()) {
        pupil.tap("btnRetry");
        hearQuestion();
    }
    for (const qint64 ms : MOMENTS)
        interruptTakeAfter(ms);
    // Only the oral type needs a new answer here. The others submit the former take, whose full
    // length is checked on arrival.
    if (isOral()) answer();
    pupil.tap("btnSubmit");
    expectItArrives();
}

TEST_P(UploadedTest, ADoubleTapPlaysHerTakeAndALaterTapEndsIt) {
    take();
    expectADoubleTapPlays("headset/btnPlay");
}

TEST_P(UploadedTest, AnExpiredTokenIsReplacedAtTheNextTry) {
    const Value fresh = host.answers[Key::A2P_LEARN_GET_UPLOAD_PARAMS];
    // Cloned so that setting the token leaves the valid parameters untouched for the second try.
    Value expired = fresh.clone();
    expired.set("token", "expired");
    host.answers[Key::A2P_LEARN_GET_UPLOAD_PARAMS] = expired;
    answer();
    pupil.tap("btnSubmit");
    pupil.waitFor(Thing::text(ASKS_AGAIN));
    host.answers[Key::A2P_LEARN_GET_UPLOAD_PARAMS] = fresh;
    pupil.tap("btnYes");
    expectItArrives();
    EXPECT_THAT(messages(), IsEmpty());
}

TEST_P(UploadedTest, WithoutATokenSheCanSendLater) {
    const Value params = host.answers[Key::A2P_LEARN_GET_UPLOAD_PARAMS];
    // With no answer stored the request stays pending, which keeps uploadProgress on screen until
    // the test fails it by hand.
    host.answers.erase(Key::A2P_LEARN_GET_UPLOAD_PARAMS);
    answer();
    pupil.tap("btnSubmit");
    pupil.waitFor("uploadProgress");
    host.sent(Key::A2P_LEARN_GET_UPLOAD_PARAMS).at(0).onFail({});
    EXPECT_THAT(messages(), ElementsAre(VocetUtils::VOCET_ERROR_REMOTE_SERVER));
    host.answers[Key::A2P_LEARN_GET_UPLOAD_PARAMS] = params;
    pupil.tap("btnSubmit");
    expectItArrives();
}

TEST_P(UploadedTest, AFailingOrSilentServiceIsExplainedAndSheMayGoOnWithoutIt) {
    answer();
    const char* button = "btnSubmit";
    for (const Fault& fault : {Fault::httpStatus(503), Fault::cut(), Fault::silence()}) {
        server.setFault(UPLOAD, fault);
        // Taps btnSubmit in the first round and btnYes afterwards, since later tries start from
        // the question left by the failed one.
        pupil.tap(std::exchange(button, "btnYes"));
        pupil.waitFor(Thing::text(ASKS_AGAIN), 120'000);
    }
    // A status of 503 counts as a server error; a cut connection and silence both count as network
    // errors.
    EXPECT_THAT(messages(),
                ElementsAre(VocetUtils::VOCET_ERROR_REMOTE_SERVER, VocetUtils::VOCET_ERROR_NETWORK,
                            VocetUtils::VOCET_ERROR_NETWORK));
    pupil.tap("btnNo");
    ways::goOn(pupil);
    EXPECT_THAT(sentRecordings(), IsEmpty());
    EXPECT_THAT(run.scores(), ElementsAre(100));
}

TEST_P(UploadedTest, ASlowUploadOutlastsTheBackground) {
    // The answer takes five seconds. One second passes before the first checks, so it must still
    // be under way; the six seconds that follow let it end while the player is in the background.
    server.setFault(UPLOAD, Fault::delay(5000));
    answer();
    pupil.tap("btnSubmit");
    background(500);
    run.player->onActivate();
    pupil.wait(500);
    EXPECT_TRUE(pupil.sees("uploadProgress"));
    EXPECT_FALSE(pupil.canTouch("btnSubmit"));
    background(6000);
    run.player->onActivate();
    expectItArrives();
    EXPECT_THAT(messages(), IsEmpty());
}

INSTANTIATE_TEST_SUITE_P(In, UploadedTest,
                         testing::Values("RAR_IQ_PFR", "RAR_IQ_PFR2", "RAR_IQ_SECT"));

}  // namespace
