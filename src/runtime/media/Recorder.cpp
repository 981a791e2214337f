/*
 * Gathers 16-bit mono samples into a recording, from a microphone in a thread of its own or, when
 * the clock is not in real time, from fed sound. A Take exists just as long as a recording runs.
 * On a timer, listen() has it collect what came and then sends the events. pause(), resume() and
 * stop() collect as well, so that samples fall on the right side of the change.
 */
#include "runtime/media/Recorder.h"

#include "runtime/base/Clock.h"
#include "runtime/base/Device.h"
#include "runtime/media/MediaThread.h"

#include <QAudioSource>
#include <QMediaDevices>
#include <QPointer>

#include <atomic>
#include <cstring>
#include <mutex>

namespace rt {

namespace {

using Chunk = std::vector<qint16>;

constexpr int levelInterval = 50;  // ms
/// Whoever waits for a microphone must not wait for good.
constexpr qint64 longestWaking = 2000;  // ms

/// Keeps what the microphone hears. It lives in a thread of its own, so that no slow frame costs a
/// word.
class Microphone : public QIODevice {
public:
    void start() {
        QAudioFormat format;
        format.setSampleFormat(QAudioFormat::Int16);
        format.setSampleRate(Recorder::sampleRate);
        format.setChannelCount(1);
        // Must be open before the source starts, which writes into it through writeData().
        open(WriteOnly | Unbuffered);
        _source = std::make_unique<QAudioSource>(QMediaDevices::defaultAudioInput(), format);
        connect(_source.get(), &QAudioSource::stateChanged, this, [this] { check(); });
        _source->start(this);
        // Finds an error that start() has left, even if no change of state told of it.
        check();
    }
    ~Microphone() override {
        if (_source) _source->disconnect(this);
    }

    /// What came since the last call. For any thread.
    Chunk takeSamples() {
        const std::lock_guard lock(_mutex);
        // Takes whole samples only: of 7 bytes, 6 make three samples, and the last waits for its
        // other half.
        Chunk samples(size_t(_bytes.size()) / sizeof(qint16));
        const size_t size = samples.size() * sizeof(qint16);
        if (size > 0) std::memcpy(samples.data(), _bytes.constData(), size);
        _bytes.remove(0, qsizetype(size));
        return samples;
    }
    bool hasFailed() const { return _hasFailed; }

protected:
    qint64 readData(char*, qint64) override { return -1; }
    qint64 writeData(const char* bytes, qint64 size) override {
        const std::lock_guard lock(_mutex);
        _bytes.append(bytes, size);
        return size;
    }

private:
    void check() {
        const QAudio::Error error = _source->error();
        if (error != QAudio::NoError && error != QAudio::UnderrunError) _hasFailed = true;
    }

    std::mutex _mutex;
    QByteArray _bytes;
    std::atomic_bool _hasFailed = false;
    // Last of the fields and so destroyed first, while the bytes and the mutex that it writes with
    // still exist.
    std::unique_ptr<QAudioSource> _source;
};

/// A test that steps through time needs none.
bool isMicrophoneMissing() {
    return clock().isRealTime() && QMediaDevices::defaultAudioInput().isNull();
}

/// Null in such a test.
Microphone* openMicrophone() {
    if (!clock().isRealTime()) return nullptr;
    auto* microphone = new Microphone;
    moveToMediaThread(*microphone, "microphone");
    // Runs in the microphone's thread, so that the source is made where it works.
    QMetaObject::invokeMethod(microphone, [microphone] { microphone->start(); });
    return microphone;
}

// Fed sound and how much of it was heard. With 100 samples, 80 of them heard, take(50) gives the
// last 20 and 30 zeros.
struct Fed {
    Chunk samples;
    size_t heard = 0;

    /// Filled up with silence.
    Chunk take(size_t count) {
        const auto first = samples.begin() + std::ptrdiff_t(heard);
        const size_t present = std::min(count, samples.size() - heard);
        heard += present;
        Chunk taken(first, first + std::ptrdiff_t(present));
        taken.resize(count);
        return taken;
    }
} fed;

QStringList namesOf(const QList<QAudioDevice>& devices) {
    QStringList names;
    for (const QAudioDevice& device : devices)
        names += device.description();
    return names;
}

}  // namespace

struct Recorder::Take {
    QPointer<Microphone> microphone = openMicrophone();
    Pcm sound{.sampleRate = sampleRate};
    Chunk latest{};
    const qint64 begunAt = clock().runTime();
    qint64 collectedAt = begunAt;
    /// Up to the last collection.
    qint64 elapsed = 0;
    bool isPaused = false;
    // The order of the fields matters, since this reads the microphone above. A fed recording
    // without waking time is awake at once, and "awake" is then not sent.
    bool isAwake = !microphone && fedWakingMs == 0;
    bool isAwakeTold = isAwake;

    static inline int count = 0;

    Take() { ++count; }
    ~Take() {
        --count;
        // It lives in another thread, which has to delete it. The pointer is null if that has
        // already happened.
        if (microphone) microphone->deleteLater();
        forgetFed();
    }

    void collect() {
        const qint64 now = clock().runTime();
        // Each collection covers the time since the last one: 50 ms of fed sound are 50 * 16000 /
        // 1000 = 800 samples.
        const qint64 passed = now - std::exchange(collectedAt, now);
        const bool isFed = !microphone && now - begunAt >= fedWakingMs;
        latest = microphone ? microphone->takeSamples()
                            : fed.take(isFed ? size_t(passed * sampleRate / 1000) : 0);
        // The first samples wake it, or the end of the longest wait, even if nothing came.
        isAwake = isAwake || !latest.empty() || now - begunAt >= longestWaking;
        // The samples are already taken from their source here, so those of a pause are dropped
        // and do not turn up after it.
        if (isPaused || !isAwake) return;
        elapsed += passed;
        sound.samples.insert(sound.samples.end(), latest.begin(), latest.end());
    }
};

Recorder::Recorder() = default;
Recorder::~Recorder() = default;

bool Recorder::start() {
    stop();
    if (!device().allowsMicrophone || isMicrophoneMissing()) {
        // What was fed for the refused recording must not get into the next one.
        forgetFed();
        return false;
    }
    _take = std::make_unique<Take>();
    clock().every(levelInterval, _life, [this] { listen(); });
    return true;
}

void Recorder::listen() {
    const bool hasFailed = _take->microphone && _take->microphone->hasFailed();
    if (hasFailed || !device().allowsMicrophone) {
        // Stops before it tells, so that a listener finds no recording running and can start a new
        // one.
        stop();
        dispatchEventWith(ERROR);
        return;
    }
    _take->collect();
    if (!_take->isAwake) return;
    // Keeps the recorder alive if a listener drops the last reference to it.
    const auto self = shared(this);
    if (!std::exchange(_take->isAwakeTold, true)) dispatchEventWith(AWAKE);
    // Looks at the take again, because a listener to "awake" may have stopped or paused the
    // recording.
    if (_take && !_take->isPaused) dispatchEventWith(LEVEL, false, peakOf(_take->latest));
}

void Recorder::pause() {
    if (!_take) return;
    // Still unpaused, so what was said up to now is kept.
    _take->collect();
    _take->isPaused = true;
}

void Recorder::resume() {
    if (!_take) return;
    // Still paused, so the samples and the time of the pause are dropped.
    _take->collect();
    _take->isPaused = false;
}

Pcm Recorder::stop() {
    if (!_take) return {};
    _life.restart();
    _take->collect();
    // The sound is moved out before the take is destroyed at the end of the statement, which also
    // closes the microphone and forgets the fed sound.
    return std::move(std::exchange(_take, nullptr)->sound);
}

void Recorder::dispose() {
    stop();
    EventDispatcher::dispose();
}

bool Recorder::isRecording() const {
    return bool(_take);
}

bool Recorder::isAwake() const {
    return _take && _take->isAwake;
}

qint64 Recorder::elapsed() const {
    if (!_take) return 0;
    const bool counts = _take->isAwake && !_take->isPaused;
    // Adds the time since the last collection: 400 ms collected 20 ms ago make 420.
    return _take->elapsed + (counts ? clock().runTime() - _take->collectedAt : 0);
}

std::span<const qint16> Recorder::latest() const {
    // Points into the take, so it holds only until the next collection or the end of the
    // recording.
    return _take ? _take->latest : std::span<const qint16>();
}

bool Recorder::isMicrophoneOpen() {
    return Take::count > 0;
}

void Recorder::feed(const Pcm& sound) {
    const Chunk samples = sound.resampled(sampleRate).samples;
    fed.samples.insert(fed.samples.end(), samples.begin(), samples.end());
}

void Recorder::forgetFed() {
    fed = {};
}

QStringList Recorder::inputNames() {
    return clock().isRealTime() ? namesOf(QMediaDevices::audioInputs()) : QStringList();
}

QStringList Recorder::outputNames() {
    return clock().isRealTime() ? namesOf(QMediaDevices::audioOutputs()) : QStringList();
}

}  // namespace rt
