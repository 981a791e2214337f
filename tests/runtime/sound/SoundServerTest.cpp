/*
 * Plays sounds through a pulseaudio server of the suite's own and measures what comes out. The
 * server has a sink without hardware; an Ear records that sink's monitor into a file, and soundsIn
 * turns the samples into the lengths of the sounds in them. SlowTablet keeps pausing this process
 * meanwhile, so that playing or recording that depends on timely wake-ups shows holes. The Ear has
 * to exist before a sound starts, or its beginning is missed.
 */
#include "runtime/base/Pcm.h"
#include "runtime/media/Recorder.h"
#include "runtime/media/Sound.h"
#include "testing/Testing.h"

#include <QCoreApplication>
#include <QFile>
#include <QProcess>
#include <QRandomGenerator>
#include <QStandardPaths>
#include <QTemporaryDir>
#include <QTemporaryFile>

#include <csignal>
#include <sys/prctl.h>

using namespace rt;
using testing_support::waitUntil;

namespace {

// Makes 16 samples per ms, that is 16 kHz: hum(30) has 480. The steady level of 8000 lies well
// above the 2000 from which soundsIn hears.
Sound::Ptr hum(int ms) {
    return std::make_shared<Sound>(Pcm{std::vector<qint16>(size_t(ms) * 16, 8000)}.toWav());
}

void wait(int ms) {
    waitUntil([] { return false; }, ms);
}

/// A program that ends with this one.
class Companion : public QProcess {
public:
    Companion(const QString& program, const QStringList& arguments, const QString& output = {}) {
        setStandardOutputFile(output.isEmpty() ? nullDevice() : output);
        setStandardErrorFile(nullDevice());
        // Runs in the child before the program starts. The kernel then kills the child when its
        // parent dies, even in a crash that skips the destructor.
        setChildProcessModifier([] { prctl(PR_SET_PDEATHSIG, SIGKILL); });
        start(program, arguments);
        waitForStarted();
    }
    ~Companion() override {
        kill();
        waitForFinished();
    }
};

/// Leaves this process a quarter of its time, as a slow tablet does.
class SlowTablet {
    // Stops this process for 60 ms and lets it run for 20, over and over, until kill finds no such
    // process. It must stand before _pausing, which reads it while being constructed.
    const QString _pauses = "while kill -STOP %1; do sleep 0.06; kill -CONT %1; sleep 0.02; done";
    Companion _pausing{"sh", {"-c", _pauses.arg(QCoreApplication::applicationPid())}};
};

/// How long each sound lasted, in ms. A hole makes two of one.
std::vector<double> soundsIn(std::span<const qint16> samples) {
    std::vector<double> lengths;
    bool isLoud = false;
    for (const qint16 sample : samples) {
        // A sound begins where a loud sample follows a quiet one. Each loud sample adds 1/16 ms,
        // so 480 in a row give 30.
        const bool wasLoud = std::exchange(isLoud, std::abs(sample) > 2000);
        if (isLoud && !wasLoud) lengths.push_back(0);
        if (isLoud) lengths.back() += 1.0 / 16;
    }
    return lengths;
}

/// Listens to the loudspeakers.
class Ear {
public:
    Ear() {
        // The first bytes show that the recorder is running.
        waitUntil([this] { return _file.size() > 0; });
    }

    std::vector<double> heard() {
        wait(500);
        const QByteArray bytes = _file.readAll();
        std::vector<qint16> samples(size_t(bytes.size()) / sizeof(qint16));
        std::memcpy(samples.data(), bytes.constData(), samples.size() * sizeof(qint16));
        return soundsIn(samples);
    }

private:
    struct File : QTemporaryFile {
        // Opened here because a temporary file has no name until then, and _recorder, constructed
        // next, needs the name.
        File() { open(); }
    } _file;
    Companion _recorder{
        "parec",
        {"--device=loudspeakers.monitor", "--rate=16000", "--channels=1", "--latency-msec=10"},
        _file.fileName()};
};

}  // namespace

/// With a sound server of its own.
class SoundServerTest : public testing::Test {
protected:
    static void SetUpTestSuite() {
        if (QStandardPaths::findExecutable("pulseaudio").isEmpty()) return;
        folder = std::make_unique<QTemporaryDir>();
        const QString socket = folder->filePath("socket");
        qputenv("PULSE_SERVER", "unix:" + socket.toUtf8());
        // The remapped source makes the microphone hear what the loudspeakers play, so a Recorder
        // can be tested with a known sound.
        server.reset(new Companion(
            "pulseaudio",
            {"-n", "--daemonize=no", "--use-pid-file=no", "--exit-idle-time=-1",
             "--load=module-native-protocol-unix auth-anonymous=1 socket=" + socket,
             "--load=module-null-sink sink_name=loudspeakers",
             "--load=module-remap-source master=loudspeakers.monitor source_name=microphone"}));
        ASSERT_TRUE(waitUntil([&] { return QFile::exists(socket); }));
    }
    static void TearDownTestSuite() {
        server.reset();
        folder.reset();
    }
    void SetUp() override {
        if (!server) GTEST_SKIP() << "pulseaudio is missing";
    }

    static void playToTheEnd(int ms) {
        const Lifetime life;
        bool hasEnded = false;
        hum(ms)->play()->on(SoundChannel::SOUND_COMPLETE, life, [&] { hasEnded = true; });
        ASSERT_TRUE(waitUntil([&] { return hasEnded; }));
    }

private:
    static inline std::unique_ptr<QTemporaryDir> folder;
    static inline std::unique_ptr<Companion> server;
};

TEST_F(SoundServerTest, SoundsMayStartAndStopAtAnyMoment) {
    const SlowTablet slow;
    // The fixed seed repeats the same choices in each run. Nothing is measured: starting and
    // stopping just has to get through without a crash.
    QRandomGenerator random(7);
    const std::vector<Sound::Ptr> sounds{hum(30), hum(100), hum(700), hum(5000)};
    std::vector<SoundChannel::Ptr> channels(6);
    for (int i = 0; i < 200; ++i) {
        SoundChannel::Ptr& channel = channels[random() % channels.size()];
        if (channel) channel->stop();
        channel = sounds[random() % sounds.size()]->play(random.bounded(20));
        wait(random.bounded(60));
    }
    for (const SoundChannel::Ptr& channel : channels)
        channel->stop();
}

TEST_F(SoundServerTest, AVoiceHasNoHolesOnASlowTablet) {
    Ear ear;
    {
        const SlowTablet slow;
        playToTheEnd(3000);
    }
    EXPECT_THAT(ear.heard(), testing::ElementsAre(testing::DoubleNear(3000, 20)));
}

TEST_F(SoundServerTest, AShortClickIsHeardToo) {
    Ear ear;
    playToTheEnd(30);
    EXPECT_THAT(ear.heard(), testing::ElementsAre(testing::DoubleNear(30, 20)));
}

TEST_F(SoundServerTest, AStopIsHeardAtOnce) {
    Ear ear;
    const SoundChannel::Ptr channel = hum(5000)->play();
    wait(1000);
    channel->stop();
    // The position at which the channel stopped must match the length that was heard.
    const double position = channel->position();
    EXPECT_THAT(ear.heard(), testing::ElementsAre(testing::DoubleNear(position, 100)));
}

TEST_F(SoundServerTest, ARecordingOnASlowTabletMissesNothing) {
    const SlowTablet slow;
    for (const int ms : {0, 5, 20, 50, 100, 200}) {
        // Dropped without a stop at the end of each turn, to show that the recorder started after
        // the loop still works.
        Recorder stoppedSoon;
        ASSERT_TRUE(stoppedSoon.start());
        wait(ms);
    }
    Recorder recorder;
    recorder.start();
    ASSERT_TRUE(waitUntil([&] { return recorder.isAwake(); }));
    playToTheEnd(2000);
    wait(500);
    EXPECT_THAT(soundsIn(recorder.stop().samples),
                testing::ElementsAre(testing::DoubleNear(2000, 20)));
}
