#include "runtime/media/Recorder.h"

#include "runtime/base/Clock.h"
#include "runtime/media/MediaThread.h"

#include <QAudioSource>
#include <QDataStream>
#include <QMediaDevices>
#include <QPointer>
#include <QtEndian>

#include <atomic>

namespace rt {

namespace {

constexpr int sampleSize = 2;
constexpr int levelInterval = 50;  // ms

/// Keeps what the microphone hears. It lives in a thread of its own, so that no slow frame costs a
/// word.
class Microphone : public QIODevice {
public:
    void start() {
        QAudioFormat format;
        format.setSampleFormat(QAudioFormat::Int16);
        format.setSampleRate(Recorder::sampleRate);
        format.setChannelCount(1);
        open(WriteOnly | Unbuffered);
        _source = std::make_unique<QAudioSource>(QMediaDevices::defaultAudioInput(), format);
        _source->start(this);
    }

    QByteArray stop() {
        _source.reset();
        return _samples;
    }

    /// The loudest sample since the last call, from 0 to 1. For any thread.
    double level() { return _peak.exchange(0) / 32768.0; }

protected:
    qint64 readData(char*, qint64) override { return -1; }
    qint64 writeData(const char* samples, qint64 size) override {
        int peak = _peak;
        for (qint64 at = 0; at + sampleSize <= size; at += sampleSize)
            peak = std::max(peak, std::abs(int(qFromLittleEndian<qint16>(samples + at))));
        _peak = peak;
        _samples.append(samples, size);
        return size;
    }

private:
    QByteArray _samples;
    std::atomic_int _peak = 0;
    std::unique_ptr<QAudioSource> _source;
};

/// Null without one, and while a test steps through time.
Microphone* openMicrophone() {
    if (!clock().isRealTime() || QMediaDevices::defaultAudioInput().isNull()) return nullptr;
    auto* microphone = new Microphone;
    moveToMediaThread(*microphone, "microphone");
    QMetaObject::invokeMethod(microphone, [microphone] { microphone->start(); });
    return microphone;
}

QByteArray wavFile(const QByteArray& samples) {
    QByteArray file;
    QDataStream out(&file, QIODevice::WriteOnly);
    out.setByteOrder(QDataStream::LittleEndian);
    const auto size = quint32(samples.size());
    out.writeRawData("RIFF", 4);
    out << size + 36;
    out.writeRawData("WAVEfmt ", 8);
    out << quint32(16) << quint16(1) << quint16(1) << quint32(Recorder::sampleRate)
        << quint32(Recorder::sampleRate * sampleSize) << quint16(sampleSize)
        << quint16(sampleSize * 8);
    out.writeRawData("data", 4);
    out << size;
    return file + samples;
}

}  // namespace

struct Recorder::Take {
    qint64 start = clock().runTime();
    QPointer<Microphone> microphone = openMicrophone();

    ~Take() {
        if (microphone) microphone->deleteLater();
    }
    QByteArray samples() const {
        if (!microphone)
            return QByteArray((clock().runTime() - start) * sampleRate / 1000 * sampleSize, 0);
        QByteArray recorded;
        QMetaObject::invokeMethod(
            microphone, [this] { return microphone->stop(); }, Qt::BlockingQueuedConnection,
            &recorded);
        return recorded;
    }
};

Recorder::Recorder() = default;
Recorder::~Recorder() = default;

void Recorder::start() {
    _take = std::make_unique<Take>();
    _life.restart();
    clock().every(levelInterval, _life, [this] {
        const double level = _take->microphone ? _take->microphone->level() : 0;
        dispatchEventWith("level", false, level);
    });
}

QByteArray Recorder::stop() {
    if (!_take) return {};
    _life.restart();
    return wavFile(std::exchange(_take, nullptr)->samples());
}

bool Recorder::isRecording() const {
    return bool(_take);
}

void Recorder::dispose() {
    _life.restart();
    _take.reset();
    EventDispatcher::dispose();
}

}  // namespace rt
