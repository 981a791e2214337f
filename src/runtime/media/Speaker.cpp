#include "runtime/media/Speaker.h"

#include "runtime/base/Clock.h"
#include "runtime/base/Logger.h"
#include "runtime/media/MediaThread.h"

#include <QAudioDecoder>
#include <QAudioSink>
#include <QBuffer>
#include <QMediaDevices>
#include <QTimer>

#include <cstring>
#include <map>

namespace rt {

namespace {

/// Short, so that volume and pauses are heard at once; the thread has nothing else to do.
constexpr int bufferMs = 60;

QAudioFormat formatOf(const Samples& samples) {
    QAudioFormat format;
    format.setSampleFormat(QAudioFormat::Int16);
    format.setSampleRate(samples.sampleRate);
    format.setChannelCount(samples.channelCount);
    return format;
}

/// One playback, from which the sound card draws its samples.
class Playback : public QIODevice {
public:
    Playback(std::shared_ptr<Samples> samples, double position, double volume)
        : _samples(std::move(samples)),
          _position(formatOf(*_samples).bytesForDuration(qint64(position * 1000))),
          _volume(volume) {
        open(ReadOnly | Unbuffered);
    }

    std::function<void()> onStart;
    std::function<void()> onEnd;

    /// Begins once enough is decoded to keep ahead of the sound card.
    void startWhenReady() {
        const QAudioFormat format = formatOf(*_samples);
        const qint64 needed = _position + format.bytesForDuration(500'000);
        const bool isReady = _samples->isComplete || _samples->data.size() >= needed;
        if (_sink || !isReady) return;
        _sink = std::make_unique<QAudioSink>(QMediaDevices::defaultAudioOutput(), format);
        _sink->setBufferSize(format.bytesForDuration(bufferMs * 1000));
        _sink->setVolume(_volume);
        _sink->start(this);
    }

    void setVolume(double volume) {
        _volume = volume;
        if (_sink) _sink->setVolume(volume);
    }

    bool isSequential() const override { return true; }

protected:
    qint64 readData(char* target, qint64 size) override {
        if (onStart) std::exchange(onStart, nullptr)();
        const qint64 present = std::min(size, _samples->data.size() - _position);
        if (present > 0) {
            std::memcpy(target, _samples->data.constData() + _position, size_t(present));
            _position += present;
            return present;
        }
        if (_samples->isComplete) {
            if (onEnd) std::exchange(onEnd, nullptr)();
            return 0;
        }
        // Decoding fell behind.
        std::memset(target, 0, size_t(size));
        return size;
    }
    qint64 writeData(const char*, qint64) override { return -1; }

private:
    std::shared_ptr<Samples> _samples;
    qint64 _position;
    double _volume;
    std::unique_ptr<QAudioSink> _sink;
};

}  // namespace

/// Lives in the sound thread.
class Speaker::Worker : public QObject {
public:
    void play(Voice voice, const std::shared_ptr<Samples>& samples, double position, double volume,
              const std::function<void()>& onStart) {
        if (QMediaDevices::defaultAudioOutput().isNull()) return;
        auto playback = std::make_unique<Playback>(samples, position, volume);
        playback->onStart = [onStart] { later(onStart); };
        // The sound card still has the last samples to play.
        playback->onEnd = [this, voice] {
            QTimer::singleShot(1000, this, [this, voice] { stop(voice); });
        };
        _playbacks[voice] = std::move(playback);
        decode(samples);
        startReady();
    }

    void setVolume(Voice voice, double volume) {
        const auto found = _playbacks.find(voice);
        if (found != _playbacks.end()) found->second->setVolume(volume);
    }

    void stop(Voice voice) { _playbacks.erase(voice); }

private:
    void startReady() {
        for (const auto& [voice, playback] : _playbacks)
            playback->startWhenReady();
    }

    void decode(const std::shared_ptr<Samples>& samples) {
        if (samples->isDecoding || samples->isComplete) return;
        samples->isDecoding = true;
        auto* decoder = new QAudioDecoder(this);
        auto* file = new QBuffer(decoder);
        file->setData(samples->file);
        file->open(QBuffer::ReadOnly);
        connect(decoder, &QAudioDecoder::bufferReady, this, [this, samples, decoder] {
            const QAudioBuffer buffer = decoder->read();
            samples->data.append(buffer.constData<char>(), buffer.byteCount());
            startReady();
        });
        const auto end = [this, samples, decoder] {
            samples->isComplete = true;
            samples->data.squeeze();
            startReady();
            decoder->deleteLater();
        };
        connect(decoder, &QAudioDecoder::finished, this, end);
        connect(decoder, qOverload<QAudioDecoder::Error>(&QAudioDecoder::error), this,
                [decoder, end] {
                    later([reason = decoder->errorString()] {
                        Logger("Speaker").warn("a sound cannot be decoded: {0}", {reason});
                    });
                    end();
                });
        decoder->setAudioFormat(formatOf(*samples));
        decoder->setSourceDevice(file);
        decoder->start();
    }

    std::map<Voice, std::unique_ptr<Playback>> _playbacks;
};

Speaker& Speaker::instance() {
    static Speaker speaker;
    return speaker;
}

Speaker::Speaker() : _worker(new Worker) {
    moveToMediaThread(*_worker, "sound");
}

void Speaker::post(const std::function<void(Worker&)>& work) const {
    QMetaObject::invokeMethod(_worker, [work, worker = _worker.data()] { work(*worker); });
}

Speaker::Voice Speaker::play(const std::shared_ptr<Samples>& samples, double position,
                             double volume, const std::function<void()>& onStart) {
    const Voice voice = ++_lastVoice;
    post([=](Worker& worker) { worker.play(voice, samples, position, volume, onStart); });
    return voice;
}

void Speaker::setVolume(Voice voice, double volume) {
    post([=](Worker& worker) { worker.setVolume(voice, volume); });
}

void Speaker::stop(Voice voice) {
    post([=](Worker& worker) { worker.stop(voice); });
}

}  // namespace rt
