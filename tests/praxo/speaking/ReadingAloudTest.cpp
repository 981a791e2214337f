/*
 * Tests exercises whose takes are scored by an assessment service, from the recording to the
 * committed score. Mostly assessAs fixes the service's answer first, then take records silence and
 * goOn leaves the exercise; where no answer is fixed, the words passed to speakInto decide the
 * scores. AssessedTest repeats its tests for three modules, with a start in its constructor and
 * expectSheCanGoOn as the proof that a failure left the exercise usable. The other tests start
 * their own exercises, so they can change settings beforehand.
 */
#include "SpeakingTest.h"
#include "praxo/speech/ScoreLabels.h"
#include "runtime/base/Device.h"

#include <QScopeGuard>

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Itself JSON text, because the service delivers its result as a string inside its JSON answer.
// The 70 comes back in run.scores().
const QString PASSED = R"({"score": 70, "pass_result": "good"})";

/// What must hold in all three types whose takes are assessed.
class AssessedTest : public SpeakingTest, public testing::WithParamInterface<const char*> {
protected:
    AssessedTest() {
        assessAs(PASSED);
        // The sentence is given both as text and as a line, since RA_IQA_DRA reads its lines and
        // the other two read the text.
        run.start({spoken(GetParam(), "Good morning.", {"Good morning."})});
    }
    // A failure or a dropped take must leave no result behind: the microphone is closed and
    // btnFinish is absent. Setting the passing assessment then replaces whatever fault the test
    // had put on the same path.
    void expectSheCanGoOn() {
        waitUntilIdle();
        EXPECT_FALSE(rt::Recorder::isMicrophoneOpen());
        EXPECT_FALSE(pupil.sees("btnFinish"));
        assessAs(PASSED);
        take();
        ways::goOn(pupil);
        EXPECT_THAT(run.scores(), ElementsAre(70));
    }
};

TEST_P(AssessedTest, AnExpiredTokenIsRenewedTwice) {
    server.setFault(ASSESS, Fault::httpStatus(401));
    take();
    waitUntilIdle();
    // Every request for parameters says whether a new token is wanted. The first take asks
    // without, each of the two renewals asks with it, and only then does the third 401 end in a
    // message.
    std::vector<bool> wantsNewToken;
    for (const auto& message : host.sent(Key::A2P_LEARN_GET_ASSESS_AND_UPLOAD_PARAMS))
        wantsNewToken.push_back(message.data.toFlag());
    EXPECT_THAT(wantsNewToken, ElementsAre(false, true, true));
    EXPECT_THAT(messages(), ElementsAre(VocetUtils::VOCET_ERROR_REMOTE_SERVER));
    expectSheCanGoOn();
}

TEST_P(AssessedTest, AServiceThatHangsUpOrKeepsSilentLeavesHerAnotherTake) {
    for (const Fault& fault : {Fault::cut(), Fault::silence()}) {
        server.setFault(ASSESS, fault);
        take();
        // The long limit gives the silent service time to be given up. The record button comes
        // back without a result, one message per failed take.
        pupil.waitToTouch("speaker/btnRecord", 120'000);
    }
    EXPECT_THAT(messages(), ElementsAre(VocetUtils::VOCET_ERROR_REMOTE_SERVER,
                                        VocetUtils::VOCET_ERROR_REMOTE_SERVER));
    expectSheCanGoOn();
}

TEST_P(AssessedTest, ATakeWithoutResultPasses) {
    // Unlike a cut connection, an answered 503 lets the take pass with 60 and without a message.
    server.setFault(ASSESS, Fault::httpStatus(503));
    take();
    ways::goOn(pupil);
    EXPECT_THAT(messages(), IsEmpty());
    EXPECT_THAT(run.scores(), ElementsAre(60));
}

TEST_P(AssessedTest, RefusedParametersLeaveTheExitPanelOpen) {
    // Leaves the request for parameters pending, so that the test can choose the moment of its
    // failure.
    host.answers.erase(Key::A2P_LEARN_GET_ASSESS_AND_UPLOAD_PARAMS);
    take();
    pupil.wait(100);
    // Opens the exit panel while the parameters are still awaited, so the failure below arrives
    // under an open panel and mustn't close or block it.
    run.player->message2app(Key::P2A_LEARN_BACK, {}, {});
    host.sent(Key::A2P_LEARN_GET_ASSESS_AND_UPLOAD_PARAMS).at(0).onFail({});
    pupil.wait(2000);
    EXPECT_THAT(messages(), ElementsAre(VocetUtils::VOCET_ERROR_REMOTE_SERVER));
    pupil.tap("btnContinue");
    waitUntilIdle();
    EXPECT_TRUE(pupil.canTouch("btnBack"));
}

TEST_P(AssessedTest, AForceQuitDuringAnotherTakeSendsTheFormer) {
    take();
    pupil.waitToTouch("btnFinish");
    // Some types put btnRetry in the way of a new recording, others let her record again at once.
    if (pupil.sees("btnRetry")) pupil.tap("btnRetry");
    ways::speakInto(pupil, "");
    // Quits in the middle of the second take. The 70 belongs to the first one, which must not be
    // lost with the unfinished recording.
    run.player->forceQuit();
    EXPECT_THAT(run.scores(), ElementsAre(70));
}

TEST_P(AssessedTest, TheBackgroundAndTheBackButtonDropATakeAtAnyMoment) {
    for (const qint64 ms : {0, 1000, 3000}) {
        pupil.press("speaker/btnRecord");
        pupil.lift();
        pupil.wait(ms);
        // Asserts that a recording is running, since otherwise the check after the deactivation
        // would hold for nothing.
        ASSERT_TRUE(rt::Recorder::isMicrophoneOpen());
        background(0);
        EXPECT_FALSE(rt::Recorder::isMicrophoneOpen());
        run.player->onActivate();
    }
    ways::speakInto(pupil, "");
    pupil.tap("btnBack");
    EXPECT_FALSE(rt::Recorder::isMicrophoneOpen());
    pupil.tap("btnContinue");
    // Three takes were dropped by the background and one by the back button; none of the four may
    // reach the service.
    EXPECT_THAT(server.requests(ASSESS), IsEmpty());
    expectSheCanGoOn();
}

TEST_P(AssessedTest, ADoubleTapPlaysHerTakeAndALaterTapEndsIt) {
    take();
    pupil.waitToTouch("btnFinish");
    // The types name their playback button differently, so the one on screen decides.
    expectADoubleTapPlays(pupil.sees("headset") ? "headset/btnPlay" : "playbackContainer/btnPlay");
}

TEST_P(AssessedTest, ASlowAssessmentOutlastsTheBackground) {
    // Built by hand because assessAs offers no delay. The answer needs five seconds: after one the
    // speaker must still be locked, and it arrives during the six seconds in the background.
    Fault slow = Fault::answer(Value::object({{"dsr_result", PASSED}}).toJson());
    slow.delayMs = 5000;
    server.setFault(ASSESS, slow);
    take();
    pupil.waitFor("waitCycle");
    background(500);
    run.player->onActivate();
    pupil.wait(500);
    EXPECT_FALSE(pupil.canTouch("speaker"));
    background(6000);
    run.player->onActivate();
    ways::goOn(pupil);
    EXPECT_THAT(run.scores(), ElementsAre(70));
}

INSTANTIATE_TEST_SUITE_P(In, AssessedTest,
                         testing::Values("RA_IQA_SRA", "RA_IQA_DRA", "FC_APQT_VFC2"));

using ReadAloudTest = SpeakingTest;

TEST_F(ReadAloudTest, EveryTypePassesOverWhatHasNoEnglishWord) {
    assessAs(PASSED);
    // Three of the eight are left to read. Empty text, a lone "?" and Chinese with a "<1:5>" mark
    // are passed over, and one line without an English word is enough to pass over a whole
    // dialogue.
    run.start({spoken("RA_IQA_SRA", ""), spoken("RA_IQA_SRA", "Hello."), spoken("RA_IQA_SRA", "?"),
               spoken("RA_IQA_DRA", "", {"Hello.", "你好"}), spoken("RA_IQA_DRA", "", {"Hello."}),
               spoken("FC_APQT_VFC2", "你好<1:5>"), spoken("FC_APQT_VFC2", "Hello."),
               spoken("FC_APQT_VFC2", "")});
    for (int count = 0; count < 3; ++count) {
        take();
        ways::goOn(pupil);
    }
    // The last exercise in the list is one that is passed over, so the scores are sent only after
    // the player has moved beyond it.
    pupil.waitUntil("her answers are sent", [&] { return !run.scores().empty(); });
    EXPECT_THAT(run.scores(), ElementsAre(70, 70, 70));
    EXPECT_THAT(messages(), IsEmpty());
}

TEST_F(ReadAloudTest, SheIsPraisedHearsHerselfAndTheWordSheLeavesOutIsMarked) {
    // No assessment is fixed here: the scores follow from the words handed to speakInto.
    run.start({spoken("RA_IQA_SRA", "My brother likes yellow bananas.")});
    ways::speakInto(pupil, "My brother likes yellow bananas.");
    // Either of two sounds may serve as praise, so both are accepted.
    pupil.waitUntil("the praise", [&] {
        return plays("snd_perfect_0", "readAloud") || plays("snd_happy_0", "readAloud");
    });
    EXPECT_GE(pupil.read("scoreTxt").toInt(), 60);

    pupil.tap("headset/btnPlay");
    pupil.wait(1500);
    EXPECT_FALSE(pupil.canTouch("btnFinish")) << "her take is still playing";
    EXPECT_FALSE(rt::Recorder::isMicrophoneOpen());

    ways::speakInto(pupil, "My brother likes bananas.");
    pupil.waitToTouch("btnFinish");
    const QStringList scores = pupil.read(Thing::of<praxo::speech::ScoreLabels>()).split(' ');
    ASSERT_EQ(scores.size(), 5);
    // One score per word of the sentence, counted from zero: index 3 is "yellow", the word left
    // out.
    EXPECT_LT(scores[3].toInt(), 60);
    ways::goOn(pupil);
    EXPECT_THAT(run.player->failedWords, ElementsAre("yellow"));
    EXPECT_THAT(messages(), IsEmpty());
}

TEST_F(ReadAloudTest, TheThirdFailedTakeIsNotAskedForAgain) {
    assessAs(R"({"score": 5, "pass_result": "failed", "audio_quality": "noisy"})");
    run.start({spoken("RA_IQA_SRA", "Hello.")}, "teens");
    for (int count = 1; count <= 3; ++count) {
        take();
        // The outcome differs by round, so any of the three signs ends the wait and the checks
        // below decide which one was due.
        pupil.waitUntil("an answer", [&] {
            return pupil.sees("fail_noisy") || pupil.sees("scoreTxt") ||
                   plays("snd_do_another_0", "readAloud");
        });
        // Rounds one and two show the noise hint and play snd_normal_0; in round three the hint
        // stays away and snd_do_another_0 is played.
        EXPECT_EQ(pupil.sees("fail_noisy"), count < 3);
        const QString sound = count < 3 ? "snd_normal_0" : "snd_do_another_0";
        pupil.waitUntil(sound, [&] { return plays(sound, "readAloud"); });
    }
}

TEST_F(ReadAloudTest, NextComesBackAfterADroppedTakeAndCheckEndsOneEarly) {
    assessAs(PASSED);
    run.start({spoken("RA_IQA_SRA", "Hello.")});
    ways::speakInto(pupil, "");
    pupil.wait(1500);
    // The button isn't there yet at 1.5 seconds. The tap that follows waits for it and ends the
    // take before its five seconds are over.
    EXPECT_FALSE(pupil.sees("btnSubmit"));
    pupil.tap("btnSubmit");
    EXPECT_FALSE(rt::Recorder::isMicrophoneOpen());
    ways::speakInto(pupil, "");
    pupil.tap("btnBack");
    pupil.tap("btnContinue");
    // The second take was dropped by the exit panel, so the way onward and the 70 must still come
    // from the first.
    ways::goOn(pupil);
    EXPECT_THAT(run.scores(), ElementsAre(70));
}

TEST_F(ReadAloudTest, ADroppedTakeLeavesHerTheFormerOneToHear) {
    assessAs(PASSED);
    run.start({spoken("RA_IQA_SRA", "Hello.")});
    take();
    pupil.waitToTouch("btnFinish");
    ways::speakInto(pupil, "");
    pupil.tap("btnBack");
    pupil.tap("btnContinue");
    pupil.tap("headset/btnPlay");
    // After four seconds only the former, full take can still be playing. The dropped one had
    // hardly begun and would be over.
    pupil.wait(4000);
    EXPECT_FALSE(pupil.canTouch("btnFinish")) << "a take of five seconds";
}

TEST_F(ReadAloudTest, ATapOnAWordPlaysOnlyThatWord) {
    const Value exercise = spoken("RA_IQA_SRA", "Hello");
    // The word runs from 0.2 to 0.8 seconds, 600 ms in all, so 700 ms after the tap the sound must
    // have stopped. "HELLO" must be matched to "Hello" regardless of case.
    exercise["data"].at(0)["question"].set(
        "time", Value::fromJson(R"([{"word": "HELLO", "start": 0.2, "end": 0.8}])"));
    // Part of the start data, so it has to be set before run.start.
    run.startData.set("segamentation_ready", true);
    run.start({exercise});
    pupil.tap("question_txt");
    EXPECT_TRUE(run.plays("sample.mp3"));
    pupil.wait(700);
    EXPECT_FALSE(run.plays("sample.mp3"));
}

TEST_F(ReadAloudTest, ALongSentenceStaysOnItsBoard) {
    // Twelve repeats of six words make 72 words, which must shrink or wrap to stay within the
    // board.
    run.start(
        {spoken("RA_IQA_SRA", QString("We visit my grandmother every summer. ").repeated(12))});
    ways::waitForExercise(pupil);
    EXPECT_TRUE(pupil.areaOf("board").contains(pupil.areaOf("question_txt")));

    assessAs(R"({"score": 90, "frame_stats": [{"word": "WE", "score": 88}]})");
    take();
    // Finds a text by name or content and gives its font size. The cast to a reference throws if
    // the object found is no text field.
    const auto sizeOf = [this](const Thing& text) {
        return dynamic_cast<rt::TextField&>(*pupil.waitFor(text)).fontSize();
    };
    // The word's score has to be drawn smaller than the sentence it belongs to.
    EXPECT_LT(sizeOf(Thing::text("88")), sizeOf("question_txt"));
}

TEST_F(ReadAloudTest, AFixedTakeLastsByItsWords) {
    host.answers[Key::A2P_LEARN_GET_SAS_RECORD_MODE] = 1;
    host.answers[Key::A2P_LEARN_GET_RECORD_MODE_FIXED_FACTOR] = 2;
    assessAs(PASSED);
    run.start({spoken("RA_IQA_DRA", "", {"One two three four"})});
    ways::speakInto(pupil, "");
    const qint64 start = clock.runTime();
    pupil.waitUntil("the take ends", [] { return !rt::Recorder::isMicrophoneOpen(); });
    // Four words at a factor of 2 make eight seconds, clearly apart from the usual five.
    EXPECT_NEAR(clock.runTime() - start, 8000, 300);
}

TEST_F(ReadAloudTest, ATakeIsLoggedStepByStep) {
    assessAs(PASSED, "kept.wav");
    // The "<2:10>" mark belongs to the exercise text but must not appear in the logged sentence.
    Value exercise = spoken("RA_IQA_SRA", "Hello.<2:10>");
    // Above 2,147,483,647, so the code would not survive a signed 32-bit integer on its way to the
    // exercise_id field.
    exercise.set("code", "3000000001");
    run.start({exercise});
    take();
    pupil.tap("headset/btnPlay");
    ways::goOn(pupil);
    QStringList events;
    for (const Value& record : host.speechLog)
        events += record["event"].text();
    ASSERT_THAT(events,
                ElementsAre("record_start", "record_finish", "assess_and_upload_start",
                            "assess_and_upload_finish", "playback_start", "playback_finish"));
    // Index 3 is assess_and_upload_finish, the record that carries the result.
    const Value assessed = host.speechLog[3];
    EXPECT_EQ(assessed["sentence"].text(), "Hello.");
    EXPECT_EQ(assessed["game_name"].text(), "RA_IQA_SRA");
    EXPECT_EQ(assessed["result"]["upload_result"].text(), "kept.wav");
    EXPECT_EQ(server.requests(ASSESS).at(0).fields["exercise_id"].text(), "3000000001");
}

TEST_F(ReadAloudTest, WithoutARecorderEveryTypeCountsAPressAsATake) {
    const QString maker = std::exchange(rt::device().manufacturer, "simulator");
    // The device is shared by the whole process, so the guard restores the manufacturer even when
    // an assertion leaves the test early.
    const auto restore = qScopeGuard([&] { rt::device().manufacturer = maker; });
    run.start({spoken("RA_IQA_SRA", "Hello."), spoken("RA_IQA_DRA", "", {"Hello."}),
               spoken("FC_APQT_VFC2", "Hello."), spoken("RAR_IQ_PFR", "Talk.")});
    for (int count = 0; count < 4; ++count) {
        pupil.tap("speaker/btnRecord");
        ways::goOn(pupil);
    }
    // Without a recording the assessed types give 60 and the task for the teacher gives 100.
    EXPECT_THAT(run.scores(), ElementsAre(60, 60, 60, 100));
}

using DialogueTest = SpeakingTest;

TEST_F(DialogueTest, SheReadsEveryLineOnceAndKeepsHerBestTakes) {
    run.start({spoken("RA_IQA_DRA", "", {"+One.", "Two.", "+Three."})});
    // The app's line is not hers to record, also after a time in the background.
    ways::waitForExercise(pupil);
    background(100);
    run.player->onActivate();
    EXPECT_FALSE(pupil.canTouch("speaker"));

    for (const int score : {80, 50}) {
        QStringList hers;
        // Collects her lines until waitForHerLine returns an empty string, which ends the round.
        // The assessment is set after the line is known, because it depends on that line.
        for (QString line; !(line = ways::waitForHerLine(pupil)).isEmpty(); hers += line) {
            assessAs(QString(R"({"score": %1})").arg(line == "Two." ? 40 : score));
            take();
        }
        // The first line belongs to the app at the start, so she begins with "Two."; the lines
        // marked "+" become hers afterwards.
        EXPECT_THAT(hers, ElementsAre("Two.", "One.", "Three."));
        pupil.tap(score == 80 ? "btnRetry" : "playbackContainer/btnPlay");
    }
    pupil.wait(14'000);
    EXPECT_FALSE(pupil.canTouch("btnFinish")) << "three takes of five seconds";
    ways::goOn(pupil);
    // The best takes are 80, 40 and 80, together 200, or about 66.7 on average. Keeping the latest
    // takes would give 140 / 3, about 46.7.
    EXPECT_NEAR(run.scores().at(0), 200 / 3.0, 1);
    EXPECT_THAT(messages(), IsEmpty());
}

TEST_F(DialogueTest, AfterAFailedExitFinishComesOnlyWithTheResult) {
    assessAs(R"({"score": 80})");
    run.start({spoken("RA_IQA_SRA", "Hello."), spoken("RA_IQA_DRA", "", {"Hello."})});
    take();
    ways::goOn(pupil);
    waitUntilIdle();
    // Makes the host refuse the finish, so leaving fails and the player stays on the second
    // exercise, which has no result yet.
    host.failing = {Key::A2P_LEARN_FINISH_EXERCISE};
    leave();
    EXPECT_FALSE(pupil.sees("btnFinish")) << "it would lie over the record button";
    take();
    ways::goOn(pupil);
    // The finish that goOn attempted was still refused. Once the host accepts again, btnFinish
    // sends both scores.
    host.failing.clear();
    pupil.tap("btnFinish");
    EXPECT_THAT(run.scores(), ElementsAre(80, 80));
}

TEST_F(DialogueTest, AFullScoreStaysInsideItsBubble) {
    run.start({spoken("RA_IQA_DRA", "", {"+Hello."})});
    assessAs(R"({"score": 100})");
    take();
    const auto score = pupil.waitFor(Thing::text("100"));
    // These bounds are relative to the text field, so its x is added before comparing with the
    // width of the parent's first child.
    const QRectF digits = dynamic_cast<rt::TextField&>(*score).textBounds();
    EXPECT_LT(score->x() + digits.right(), score->parent()->getChildAt(0)->width());
}

}  // namespace
