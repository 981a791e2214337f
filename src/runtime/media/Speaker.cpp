/*
 * Plays sounds through PulseAudio. Speaker's calls are posted to a worker in the sound thread,
 * which keeps one Playback for each voice and decodes a sound when it is first played. The decoder
 * appends to the shared Samples while the playbacks send from them in the sound thread and in
 * PulseAudio's own, so the server's lock guards samples and playbacks alike. A sound that is
 * played out or broken does not remove itself: it queues a stop() in the sound thread.
 */
#include "runtime/media/Speaker.h"

#include "runtime/base/Clock.h"
#include "runtime/base/Logger.h"
#include "runtime/media/MediaThread.h"
#include "runtime/media/SoundServer.h"

#include <QAudioDecoder>
#include <QBuffer>

#include <algorithm>
#include <cstring>
#include <map>
#include <mutex>
#include <pulse/pulseaudio.h>

namespace rt {

namespace {

/// How much the sound server has in hand, since a slow tablet leaves the app no time for a while. A
/// new volume is heard so much later, a stop at once.
constexpr int aheadMs = 500;

/// One sound on its way to the sound server, which is locked for whatever is done here.
class Playback {
public:
    Playback(std::shared_ptr<Samples> samples, double volume)
        : volume(volume), _samples(std::move(samples)) {}

    // The callbacks and the drain hold a bare pointer to this object, so they are taken back
    // before the stream is let go. The caller must hold the server's lock, or one of them could be
    // running meanwhile.
    ~Playback() {
        if (!_stream) return;
        pa_stream_set_state_callback(_stream, nullptr, nullptr);
        pa_stream_set_started_callback(_stream, nullptr, nullptr);
        pa_stream_set_write_callback(_stream, nullptr, nullptr);
        if (_draining) {
            pa_operation_cancel(_draining);
            pa_operation_unref(_draining);
        }
        pa_stream_disconnect(_stream);
        pa_stream_unref(_stream);
    }

    double volume;
    // Both are called in the server's thread.
    std::function<void()> onStart;
    std::function<void()> onEnd;

    void start(pa_context* server, double position) {
        const pa_sample_spec format{PA_SAMPLE_S16NE, uint32_t(_samples->sampleRate),
                                    uint8_t(_samples->channelCount)};
        if (!pa_sample_spec_valid(&format)) return onEnd();
        // Whole frames come out: 500 ms of 44100 Hz stereo are 22050 frames of 4 bytes, so 88200
        // bytes.
        const auto bytes = [&](double ms) {
            return uint32_t(pa_usec_to_bytes(pa_usec_t(ms * 1000), &format));
        };
        // This may lie beyond what is decoded so far. feed() then finds a negative size and sends
        // nothing until the data has grown past it.
        _position = bytes(position);
        _stream = pa_stream_new(server, "sound", &format, nullptr);
        pa_stream_set_state_callback(_stream, endIfBroken, this);
        pa_stream_set_started_callback(_stream, tellStart, this);
        pa_stream_set_write_callback(_stream, feedMore, this);
        constexpr auto any = uint32_t(-1);
        // Only the target length is set; -1 leaves the rest to the server. With
        // PA_STREAM_ADJUST_LATENCY the target counts for the whole way to the sound card, not just
        // for this stream's buffer.
        const pa_buffer_attr buffer{any, bytes(aheadMs), any, any, any};
        pa_stream_connect_playback(_stream, nullptr, &buffer, PA_STREAM_ADJUST_LATENCY, nullptr,
                                   nullptr);
    }

    /// Sends as much as is decoded and wanted.
    void feed() {
        if (!_stream || _draining || pa_stream_get_state(_stream) != PA_STREAM_READY) return;
        const qsizetype size = std::min(qsizetype(pa_stream_writable_size(_stream)),
                                        _samples->data.size() - _position);
        if (size > 0) {
            const char* from = _samples->data.constData() + _position;
            // Voices that play the same sound share its samples, so the volume goes into a copy.
            // PulseAudio copies the part once more, as no free callback is given, so it may end
            // with this block.
            std::vector<qint16> part(size_t(size) / sizeof(qint16));
            std::memcpy(part.data(), from, size_t(size));
            for (qint16& sample : part)
                sample = qint16(sample * volume);
            pa_stream_write(_stream, part.data(), size_t(size), nullptr, 0, PA_SEEK_RELATIVE);
            _position += size;
        }
        // Before the decoding is complete, an empty rest only means that more is to come. Once the
        // drain has begun nothing more is sent, and its end means that the last sample was played.
        if (_samples->isComplete && _position >= _samples->data.size())
            _draining = pa_stream_drain(_stream, tellEnd, this);
    }

private:
    static Playback& from(void* self) { return *static_cast<Playback*>(self); }
    static void tellStart(pa_stream* stream, void* self) {
        // It starts again after a hole.
        pa_stream_set_started_callback(stream, nullptr, nullptr);
        from(self).onStart();
    }
    static void tellEnd(pa_stream*, int, void* self) { from(self).onEnd(); }
    static void feedMore(pa_stream*, size_t, void* self) { from(self).feed(); }
    static void endIfBroken(pa_stream* stream, void* self) {
        if (!PA_STREAM_IS_GOOD(pa_stream_get_state(stream))) from(self).onEnd();
    }

    std::shared_ptr<Samples> _samples;
    qsizetype _position = 0;
    pa_stream* _stream = nullptr;
    pa_operation* _draining = nullptr;
};

}  // namespace

/// Lives in the sound thread.
class Speaker::Worker : public QObject {
public:
    ~Worker() override {
        // Left to the member destructors, the playbacks would go after the lock is released.
        const std::lock_guard lock(_server);
        _playbacks.clear();
    }

    void play(Voice voice, const std::shared_ptr<Samples>& samples, double position, double volume,
              const std::function<void()>& onStart) {
        const std::lock_guard lock(_server);
        pa_context* server = _server.connection();
        if (!server) return;
        auto& playback = _playbacks[voice] = std::make_unique<Playback>(samples, volume);
        playback->onStart = [onStart] { later(onStart); };
        // This is called in the server's thread or inside start(), where erasing would destroy the
        // playback while it is in use. A second call does no harm, since stop() passes over a
        // voice that is gone.
        playback->onEnd = [this, voice] {
            QMetaObject::invokeMethod(
                this, [this, voice] { stop(voice); }, Qt::QueuedConnection);
        };
        playback->start(server, position);
        decode(samples);
    }

    void setVolume(Voice voice, double volume) {
        const std::lock_guard lock(_server);
        const auto found = _playbacks.find(voice);
        if (found != _playbacks.end()) found->second->volume = volume;
    }

    void stop(Voice voice) {
        const std::lock_guard lock(_server);
        _playbacks.erase(voice);
    }

private:
    // The server may have asked when nothing was decoded yet, so new samples are pushed to it. The
    // caller holds the lock.
    void feed() {
        for (const auto& [voice, playback] : _playbacks)
            playback->feed();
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
            // Appending can move the bytes that a playback reads in the server's thread.
            const std::lock_guard lock(_server);
            samples->data.append(buffer.constData<char>(), buffer.byteCount());
            feed();
        });
        // A failed decoding ends here too: what was decoded is played and then drained, where
        // otherwise the voice would wait for more.
        const auto end = [this, samples, decoder] {
            const std::lock_guard lock(_server);
            samples->isComplete = true;
            samples->data.squeeze();
            feed();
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
        QAudioFormat format;
        format.setSampleFormat(QAudioFormat::Int16);
        format.setSampleRate(samples->sampleRate);
        format.setChannelCount(samples->channelCount);
        decoder->setAudioFormat(format);
        decoder->setSourceDevice(file);
        decoder->start();
    }

    SoundServer _server;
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
    // Calls from one thread run in their order, so setVolume() and stop() come after the play()
    // that gave them their voice.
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
