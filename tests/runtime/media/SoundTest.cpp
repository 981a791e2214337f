/*
 * Checks that the length of an MP3 is found from its frames, that what is no sound is refused, and
 * that a playing channel keeps time and reports its end once. The fixture plays on a ManualClock,
 * while the last case waits in real time.
 */
#include "runtime/base/Error.h"
#include "runtime/media/Sound.h"
#include "testing/Testing.h"

#include <QFile>

using namespace rt;

namespace {

QByteArray fixture(const char* name) {
    QFile file(FIXTURES + QString("/") + name);
    file.open(QFile::ReadOnly);
    return file.readAll();
}

}  // namespace

TEST(Sound, KnowsItsLengthWithoutBeingDecoded) {
    const QByteArray constant = fixture("constant.mp3");
    // A frame of 576 samples at 22050 Hz lasts about 26.12 ms, so the 41 frames of constant.mp3
    // make 1071.02 ms. Cut at 2100 bytes, 20 whole frames are left, and the broken one does not
    // count.
    const double frame = 576 * 1000.0 / 22050;
    const struct {
        const char* what;
        QByteArray file;
        double length;
    } cases[] = {
        {"varying bit rate, tag in front, description frame", fixture("varying.mp3"),
         59 * 1152 * 1000.0 / 44100},
        {"constant bit rate, tag at the end", constant, 41 * frame},
        {"cut off", constant.left(2100), 20 * frame},
        {"with foreign bytes inside", constant.left(2089) + "\xff\xf3 ???" + constant.mid(2089),
         41 * frame},
    };
    for (const auto& one : cases)
        EXPECT_NEAR(Sound(one.file).length(), one.length, 0.1) << one.what;
}

TEST(Sound, RefusesWhatIsNoSound) {
    for (const QByteArray& file : {QByteArray(), QByteArray("ID3"), fixture("film.mp4"),
                                   QByteArray(5000, '\xff'), QByteArray("RIFF....WAVEfmt ")})
        EXPECT_THROW(Sound{file}, Error) << file.left(20).toStdString();
}

class SilentSoundTest : public testing::Test {
protected:
    // Declared first, so it is in place before the sound is made and outlives it.
    ManualClock clock;
    Lifetime life;
    int ends = 0;
    Sound::Ptr sound = std::make_shared<Sound>(fixture("constant.mp3"));  // 1071 ms

    SoundChannel::Ptr play(double startTime = 0) {
        auto channel = sound->play(startTime);
        channel->on(SoundChannel::SOUND_COMPLETE, life, [this] { ++ends; });
        return channel;
    }
};

TEST_F(SilentSoundTest, LastsAsLongAsItWouldBeHeard) {
    const auto channel = play(500);
    clock.advance(200);
    EXPECT_EQ(channel->position(), 700);
    clock.advance(371);
    // From 500 on, 571.02 ms were left, so after 571 ms the end is still a fraction away and comes
    // with the next millisecond.
    EXPECT_EQ(ends, 0);
    clock.advance(1);
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(channel->position(), sound->length());
}

TEST_F(SilentSoundTest, EndsAlsoWhenNobodyHoldsIt) {
    // The channel is dropped at once and the sound after it, so playback has to keep itself alive
    // until the end.
    play();
    sound.reset();
    clock.advance(1100);
    EXPECT_EQ(ends, 1);
}

TEST_F(SilentSoundTest, AStoppedChannelKeepsItsPositionAndSendsNoEnd) {
    const auto channel = play();
    clock.advance(300);
    channel->stop();
    channel->stop();
    clock.advance(2000);
    EXPECT_EQ(channel->position(), 300);
    EXPECT_EQ(ends, 0);
}

TEST(SoundInRealTime, EndsAfterItsLength) {
    const auto sound = std::make_shared<Sound>(fixture("constant.mp3"));
    Lifetime life;
    bool hasEnded = false;
    const qint64 start = rt::clock().runTime();
    sound->play(700)->on(SoundChannel::SOUND_COMPLETE, life, [&] { hasEnded = true; });
    ASSERT_TRUE(testing_support::waitUntil([&] { return hasEnded; }));
    EXPECT_GE(rt::clock().runTime() - start, 371);
}
