/*
 * Checks recording and the handling of sound data. Under a ManualClock the recorder hears silence
 * or the samples given to feed, and advancing the clock is what makes a take grow. The Pcm cases
 * need no clock: they follow samples through WAV files and to another sample rate.
 */
#include "runtime/media/Recorder.h"
#include "runtime/media/Sound.h"
#include "testing/Testing.h"

#include <QScopedValueRollback>

#include <numbers>

using namespace rt;

namespace {

Pcm steady(qint16 sample, int ms) {
    // Sixteen samples make one millisecond at 16 kHz, so 120 ms are 1920 samples.
    return {std::vector<qint16>(size_t(ms) * 16, sample)};
}

Pcm tone(double hertz, int rate) {
    Pcm sound{.sampleRate = rate};
    for (int i = 0; i < rate / 10; ++i)
        sound.samples.push_back(qint16(16384 * std::sin(2 * std::numbers::pi * hertz * i / rate)));
    return sound;
}

}  // namespace

TEST(Recorder, RecordsSilenceInATestAsLongAsItRuns) {
    ManualClock clock;
    Recorder recorder;
    Lifetime life;
    int levels = 0;
    recorder.on("level", life, [&] { ++levels; });
    EXPECT_TRUE(recorder.stop().isEmpty());
    recorder.start();
    clock.advance(1510);
    EXPECT_TRUE(recorder.isRecording());
    EXPECT_EQ(Sound(recorder.stop().toWav()).length(), 1510);
    EXPECT_GT(levels, 10);
    EXPECT_FALSE(recorder.isRecording());

    recorder.start();
    recorder.dispose();
    EXPECT_FALSE(recorder.isRecording());
}

TEST(Recorder, DoesNotStartOnATabletWithoutAMicrophone) {
    Recorder recorder;
    const bool hasMicrophone = !Recorder::inputNames().isEmpty();
    EXPECT_EQ(recorder.start(), hasMicrophone);
    EXPECT_EQ(recorder.isRecording(), hasMicrophone);
}

TEST(Recorder, HearsWhatItIsFedButNotDuringAPauseOrInTheNextTake) {
    ManualClock clock;
    Recorder recorder;
    // Fed 360 ms in a row: the take hears the 100s, the pause swallows the 200s, and 60 ms of the
    // 300s follow after resuming. The other 60 ms must not turn up in the next take.
    for (const qint16 sample : {100, 200, 300})
        Recorder::feed(steady(sample, 120));
    recorder.start();
    clock.advance(120);
    recorder.pause();
    clock.advance(120);
    recorder.resume();
    clock.advance(60);
    EXPECT_EQ(recorder.elapsed(), 180);
    const Pcm take = recorder.stop();
    EXPECT_EQ(take.part(0, 120).samples, steady(100, 120).samples);
    EXPECT_EQ(take.part(120, 999).samples, steady(300, 60).samples);

    recorder.start();
    clock.advance(100);
    EXPECT_EQ(peakOf(recorder.stop().samples), 0);
}

TEST(Recorder, AListenerMayLetItGo) {
    ManualClock clock;
    const QScopedValueRollback<qint64> waking(Recorder::fedWakingMs, 100);
    auto recorder = std::make_shared<Recorder>();
    const Lifetime life;
    recorder->on(Recorder::AWAKE, life, [&] { recorder.reset(); });
    recorder->start();
    clock.advance(200);
    EXPECT_FALSE(recorder || Recorder::isMicrophoneOpen());
}

TEST(Pcm, ReadsWavFilesOfSixteenBitsOnly) {
    const QByteArray mono = Pcm{{100, 300, -50, -150}, 8000}.toWav();
    EXPECT_THAT(Pcm::fromWav(mono)->samples, testing::ElementsAre(100, 300, -50, -150));
    EXPECT_EQ(Pcm::fromWav(mono)->sampleRate, 8000);
    // Three bytes short, the data ends within the third sample, which is dropped.
    EXPECT_THAT(Pcm::fromWav(mono.chopped(3))->samples, testing::ElementsAre(100, 300));

    const auto changed = [&](int position, char byte) {
        return QByteArray(mono).replace(position, 1, QByteArray(1, byte));
    };
    // Byte 22 is the channel count; with two channels the pairs are averaged, (100 + 300) / 2 =
    // 200 and (-50 - 150) / 2 = -100.
    EXPECT_THAT(Pcm::fromWav(changed(22, 2))->samples, testing::ElementsAre(200, -100));
    for (const QByteArray& file : {changed(22, 0), changed(34, 8), changed(20, 3), mono.left(30)})
        EXPECT_FALSE(Pcm::fromWav(file));
}

TEST(Pcm, KeepsATonesLoudnessAtAnotherRateUnlessTheRateCannotHoldIt) {
    const Pcm low = tone(1000, 48000).resampled(16000);
    EXPECT_EQ(low.length(), 100);
    // A sine of half the full scale has a loudness of 0.5 / √2, about 0.354. At 16 kHz nothing
    // above 8 kHz can be held, so the tone of 14 kHz must vanish and not return as one of 2 kHz.
    EXPECT_NEAR(loudnessOf(low.samples), 0.354, 0.01);
    EXPECT_LT(loudnessOf(tone(14000, 48000).resampled(16000).samples), 0.01);
}
