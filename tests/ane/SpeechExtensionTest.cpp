/*
 * Runs AneVocet together with the app's own speech extension, from the microphone to the server.
 * Sounds are fed to the recorder, time moves by a manual clock, and a local server answers
 * assessments and uploads. Methods return at once and their outcome comes later through callbacks,
 * which the fixture writes into one list, so tests compare codes and their order. The recurring
 * rules are that a request finishes exactly once, that a failed or dropped take leaves the former
 * one in its track, and that a destroyed object is not heard of again.
 */
#include "ane/AneVocet.h"
#include "runtime/base/Device.h"
#include "runtime/media/Recorder.h"
#include "testing/LocalServer.h"
#include "testing/Testing.h"

using namespace testing_support;
using rt::Value;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

constexpr int vad = VocetRecordMode::VANTU_SAS_RECORD_MODE_VAD;
constexpr int fixed = VocetRecordMode::VANTU_SAS_RECORD_MODE_FIXED;

/// Levels and how many ms each lasts.
using Sounds = std::vector<std::pair<double, int>>;

class SpeechExtensionTest : public testing::Test {
protected:
    SpeechExtensionTest() {
        // Gives tracks 0 and 1; a record needs them prepared first.
        vocet->prepare(2);
        vocet->setAssessUrl(server.url("/service"));
        vocet->setUploadUrl(server.url("/service"));
    }
    ~SpeechExtensionTest() override { rt::device() = rt::describeThisMachine(); }

    void feed(const Sounds& sounds) {
        // 16 samples per ms, so 100 ms become 1600 samples, and a level of 0.5 becomes 16384.
        for (const auto& [level, ms] : sounds)
            rt::Recorder::feed({std::vector<qint16>(size_t(ms) * 16, qint16(level * 32768))});
    }
    /// Lets time pass, and answers the finishes that came since the last call.
    QStringList finishes(qint64 ms = 0) {
        clock.advance(ms);
        // Callbacks are queued, not called directly. This marker is queued behind those already
        // waiting, so once it has run they have run too.
        const auto isDrained = std::make_shared<bool>();
        rt::later([isDrained] { *isDrained = true; });
        waitUntil([&] { return *isDrained; });
        // Empties the list, so a finish that comes twice shows up in the next call.
        return std::exchange(finished, {});
    }
    void record(int track, int ms) {
        vocet->setRecordMode(VocetRecordMode(fixed, ms));
        vocet->startRecord(track, onFinish);
        // The exact length is enough for the take to end, and later steps make no sense without
        // it.
        ASSERT_THAT(finishes(ms), ElementsAre("0"));
    }

    // Declared before vocet, so manual time rules from its construction on and until it is gone.
    rt::ManualClock clock;
    LocalServer server;
    AneVocet::Ptr vocet = std::make_shared<AneVocet>("test");
    QStringList finished;
    AneVocet::OnFinish onFinish = [this](int code) { finished += QString::number(code); };
    AneVocet::OnAnswer onAnswer = [this](int code, int status, const QString& body) {
        // Trimmed, because an empty body would leave a blank at the end: "-21 0".
        finished += QString("%1 %2 %3").arg(code).arg(status).arg(body).trimmed();
    };
};

}  // namespace

TEST_F(SpeechExtensionTest, ATakeEndsAsItsModeSays) {
    // At most 6000 ms, ended by 1000 ms without speech, and given up after 3000 ms if nobody
    // begins.
    const VocetRecordMode listening(vad, 6000, 1000, 3000);
    // Speech over a hum: 500 of hum, 500 of speech and 1000 of pause make 2000. The short pause of
    // 900 stays below 1000, so the take goes on: 500 + 900 + 2000 + 1000 = 4400. Endless speech is
    // cut at 6000.
    const struct {
        const char* what;
        VocetRecordMode mode;
        Sounds sounds;
        int length;
    } cases[] = {
        {"fixed", VocetRecordMode(fixed, 370), {}, 370},
        {"nobody speaks", listening, {}, 3000},
        {"a hum is no speech", listening, {{0, 100}, {0.02, 9000}}, 3000},
        {"speech over a hum", listening, {{0.02, 500}, {0.2, 500}, {0.02, 9000}}, 2000},
        {"a short pause", listening, {{0.2, 500}, {0, 900}, {0.2, 2000}}, 4400},
        {"no end of speech", listening, {{0.2, 9000}}, 6000},
    };
    for (const auto& [what, mode, sounds, length] : cases) {
        vocet->setRecordMode(mode);
        feed(sounds);
        EXPECT_EQ(vocet->startRecord(0, onFinish), 0);
        // One ms before its end the take must still be running.
        EXPECT_THAT(finishes(length - 1), IsEmpty()) << what;
        EXPECT_THAT(finishes(20000), ElementsAre("0")) << what;
        EXPECT_EQ(vocet->getTrackDuration(0), length) << what;
    }
}

TEST_F(SpeechExtensionTest, AStoppedTakeIsKeptAndFinishesOnce) {
    // A stop by hand gives -20 when listening for speech, but 0 for a fixed length. The sound is
    // kept in both.
    for (const auto& [mode, code] : {std::pair(vad, "-20"), std::pair(fixed, "0")}) {
        vocet->setRecordMode(VocetRecordMode(mode));
        vocet->startRecord(1, onFinish);
        clock.advance(500);
        vocet->pauseRecord(1);
        // The pause does not count, or the minute would show up in the length checked below.
        clock.advance(60000);
        vocet->resumeRecord(1);
        clock.advance(200);
        EXPECT_EQ(vocet->stopRecord(1), 0);
        EXPECT_EQ(vocet->stopRecord(1), 0);
        // Looked at without waiting: stopRecord itself must not call back.
        EXPECT_THAT(finished, IsEmpty());
        EXPECT_THAT(finishes(60000), ElementsAre(code));
        // 500 and 200 ms were recorded, and 700 ms at 8000 samples a second are 5600.
        EXPECT_EQ(rt::Pcm::fromWav(vocet->getRecord(1, 8000))->samples.size(), 5600u);
    }
    EXPECT_TRUE(vocet->getRecord(0).isEmpty());
    // Preparing again empties the tracks, even with the same count.
    vocet->prepare(2);
    EXPECT_TRUE(vocet->getRecord(1).isEmpty());
}

TEST_F(SpeechExtensionTest, TellsTheStartAndThenTheVolumesOfRecordingAndPlayback) {
    const auto onVolume = [this](double volume, double peak, double ms) {
        finished += QString("%1 %2 %3").arg(volume).arg(peak).arg(ms);
    };
    vocet->setAudioStartCallback([this](int) { finished += "start"; });
    vocet->setRecordMode(VocetRecordMode(fixed, 120));
    feed({{0.5, 50}, {0.25, 70}});
    // A volume is told after each full 50 ms, with the highest level so far and the time. The
    // remaining 20 of the 120 ms are too short for a third.
    const auto whole = ElementsAre("start", "0.5 0.5 50", "0.25 0.5 100", "0");
    vocet->startRecord(0, onFinish, onVolume);
    EXPECT_THAT(finishes(120), whole);

    vocet->startPlayback(0, onFinish, onVolume);
    // Paused before anything was heard; the second that passes must not use up the sound.
    vocet->puasePlayback(0);
    clock.advance(1000);
    vocet->resumePlayback(0);
    EXPECT_THAT(finishes(120), whole);

    // From 50 to 110 ms there are 60 ms at 0.25. Time and peak start anew with the range, so the
    // 0.5 before it leaves no trace.
    vocet->startPlaybackRange(0, 50, 110, onFinish, onVolume);
    EXPECT_THAT(finishes(60), ElementsAre("start", "0.25 0.25 50", "0"));
    vocet->startPlayback(0, onFinish, onVolume);
    // Stopped at once, it still tells its start and its finish, but no volume.
    vocet->stopPlayback(0);
    EXPECT_THAT(finishes(1000), ElementsAre("start", "0"));
}

TEST_F(SpeechExtensionTest, ATakeBeginsWhenTheMicrophoneIsAwake) {
    rt::Recorder::fedWakingMs = 300;
    vocet->setAudioStartCallback([this](int) { finished += "start"; });
    for (const auto& [mode, length] : {std::pair(VocetRecordMode(fixed, 370), 370),
                                       std::pair(VocetRecordMode(vad, 6000, 1000, 500), 500)}) {
        vocet->setRecordMode(mode);
        vocet->startRecord(0, onFinish);
        // The microphone needs 300 ms, so nothing may begin after 250.
        EXPECT_THAT(finishes(250), IsEmpty());
        EXPECT_THAT(finishes(50), ElementsAre("start"));
        EXPECT_THAT(finishes(length - 51), IsEmpty());
        EXPECT_THAT(finishes(60000), ElementsAre("0"));
        // The waking time is not part of the take, nor of the 500 ms that the second mode waits
        // for speech.
        EXPECT_EQ(vocet->getTrackDuration(0), length);
    }
    // Longer than the minute that passes below: the take then begins without waiting any further,
    // and ends as usual.
    rt::Recorder::fedWakingMs = 100'000;
    vocet->startRecord(0, onFinish);
    EXPECT_THAT(finishes(60000), ElementsAre("start", "0")) << "it never wakes up";
    rt::Recorder::fedWakingMs = 0;
}

TEST_F(SpeechExtensionTest, WhatCannotStartFinishesWithTheReason) {
    record(0, 100);
    rt::device().allowsMicrophone = false;
    // A refusal is not returned here. The call answers 0 and the reason comes through the
    // callback.
    EXPECT_EQ(vocet->startRecord(0, onFinish), 0);
    EXPECT_EQ(vocet->startPlayback(1, onFinish), 0);
    EXPECT_EQ(vocet->startPlayback(-1, onFinish), 0);
    EXPECT_EQ(vocet->assessAndUploadRecord(1, "Hi", onAnswer), 0);
    EXPECT_EQ(vocet->uploadRecord({0, 1}, onAnswer), 0);
    vocet->startPlayback(0, onFinish);
    // Refused with -13 and not -12, so the running playback is noticed before the forbidden
    // microphone. The refusal arrives ahead of the playback's own 0, which needs 100 ms.
    vocet->startRecord(1, onFinish);
    EXPECT_THAT(finishes(1000), ElementsAre("-12", "-21", "-6", "-21 0", "-21 0", "-13", "0"));
}

TEST_F(SpeechExtensionTest, ATakeThatLosesItsMicrophoneFinishesOnceAndKeepsTheFormerOne) {
    record(0, 1000);
    vocet->startRecord(0, onFinish);
    clock.advance(300);
    // The permission goes away in the middle of the take, which ends with -12 and discards its 300
    // ms.
    rt::device().allowsMicrophone = false;
    EXPECT_THAT(finishes(60000), ElementsAre("-12"));
    EXPECT_EQ(vocet->getTrackDuration(0), 1000);
}

TEST_F(SpeechExtensionTest, ADroppedTakeLeavesTheFormerOneAlsoWhenItHasJustEndedOrNeverBegun) {
    record(0, 1000);
    vocet->setRecordMode(VocetRecordMode(fixed, 300));
    // 200 drops a running take. At 300 it has just reached its length, but its finish is still in
    // the queue; the drop has to work there too.
    for (const int ms : {200, 300}) {
        vocet->startRecord(0, onFinish);
        clock.advance(ms);
        EXPECT_EQ(vocet->dropRecord(0), 0);
        EXPECT_THAT(finishes(60000), ElementsAre("0"));
        EXPECT_EQ(vocet->getTrackDuration(0), 1000);
    }
    record(0, 500);
    rt::device().allowsMicrophone = false;
    vocet->startRecord(0, onFinish);
    // The take never began, so there is nothing of its own to drop, and the 500 ms of the former
    // one must stay.
    vocet->dropRecord(0);
    EXPECT_EQ(vocet->getTrackDuration(0), 500);
}

TEST_F(SpeechExtensionTest, ARequestFinishesOnceWhateverTheServerDoes) {
    record(0, 100);
    record(1, 100);
    const auto assess = [this] { vocet->assessAndUploadRecord(0, "Hi", onAnswer); };
    const auto uploadOne = [this] { vocet->uploadRecord(0, onAnswer); };
    const auto uploadTwo = [this] { vocet->uploadRecord({0, 1}, onAnswer); };
    // The code sorts the outcome: -18 for the 503, -17 for a refusal or an unusable answer, -16
    // when the transfer fails. A single upload unwraps its one element, so the list of "a" becomes
    // a, while two tracks get the list as compact JSON. Fewer elements than tracks is unusable as
    // well.
    const struct {
        std::function<void()> start;
        LocalAnswer answer;
        const char* finish;
    } cases[] = {
        {assess, {"{}"}, "0 200 {}"},
        {assess, {"busy", 503}, "-18 503 busy"},
        {assess, {"who?", 401}, "-17 401 who?"},
        {assess, {.body = "{}", .fault = LocalAnswer::Fault::Short}, "-16 0"},
        {uploadOne, {R"([ "a" ])"}, "0 200 a"},
        {uploadTwo, {R"([ "a", "b" ])"}, R"(0 200 ["a","b"])"},
        {uploadTwo, {R"(["a"])"}, R"(-17 200 ["a"])"},
        {uploadOne, {"<html>"}, "-17 200 <html>"},
    };
    for (const auto& [start, answer, finish] : cases) {
        server.on("/service", answer);
        start();
        // The answer comes in real time, so the manual clock stays put until it is there.
        ASSERT_TRUE(waitUntil([&] { return !finished.isEmpty(); })) << finish;
        // Ten minutes more would bring out a timeout that was left running after the answer.
        EXPECT_THAT(finishes(600'000), ElementsAre(finish));
    }
}

TEST_F(SpeechExtensionTest, ARequestWithoutAnAnswerTimesOutOrIsCancelled) {
    record(0, 100);
    // Far longer than the test runs, so the requests stay open.
    server.on("/service", {.body = "{}", .delayMs = 10'000'000});
    QList<double> progress;
    vocet->uploadRecord(0, onAnswer,
                        [&](qint64 total, qint64 now) { progress += double(now) / total; });
    // At 1 the body has been sent, but the request is not finished.
    ASSERT_TRUE(waitUntil([&] { return progress.contains(1); }));
    EXPECT_EQ(progress.first(), 0);

    vocet->assessAndUploadRecord(0, "Hi", onAnswer);
    // Another track's number must not touch the request of track 0.
    vocet->assessCancel(1);
    EXPECT_THAT(finishes(), IsEmpty());
    vocet->assessCancel(0);
    EXPECT_THAT(finishes(), ElementsAre("-19 0"));
    // The upload of the same track was spared by the cancel and now runs into its timeout.
    EXPECT_THAT(finishes(600'000), ElementsAre("-16 0"));
}

TEST_F(SpeechExtensionTest, NothingIsHeardOfAnObjectThatWasDestroyedEvenInItsCallback) {
    const LogCapture log(rt::LogLevel::Warn);
    record(0, 100);
    vocet->uploadRecord(0, onAnswer);
    // Destroys the object from inside its own callback, while the finish of the take on track 1 is
    // still to come and must be dropped.
    vocet->startPlayback(0, [this](int) { vocet = nullptr; });
    vocet->stopPlayback(0);
    vocet->startRecord(1, onFinish);
    vocet->stopRecord(1);
    EXPECT_THAT(finishes(), IsEmpty());
    vocet = std::make_shared<AneVocet>();
    // The upload of the old object is cut off as well: its timeout reaches neither the new object
    // nor the log.
    EXPECT_THAT(finishes(600'000), IsEmpty());
    EXPECT_THAT(log.lines, IsEmpty());
}
