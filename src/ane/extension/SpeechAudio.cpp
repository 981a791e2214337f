/*
 * Runs one recording or one playback, tells its volume on the way and its end once. A take ends by
 * duration, by silence, by a device error or by stop(), and all of these pass through keep(). A
 * playback ends by its sound or by stop().
 */
#include "ane/extension/SpeechAudio.h"

#include "ane/extension/VocetErrorCode.h"
#include "runtime/base/Clock.h"

#include <algorithm>

namespace ane {

namespace {

constexpr int volumeInterval = 50;  // ms
/// Speech is this many times as loud as the room, within the two bounds.
constexpr double speechOverRoom = 3;
constexpr double neverSpeechBelow = 0.006;
constexpr double alwaysSpeechFrom = 0.05;

}  // namespace

void SpeechAudio::tellVolume(double level, double duration) {
    _peak = std::max(_peak, level);
    onVolume(level, _peak, duration);
}

// The handler is moved out first, so it stays alive while it runs even if it destroys this object.
void SpeechAudio::end(int code) {
    std::exchange(onEnd, {})(code);
}

SpeechTake::SpeechTake(const VocetRecordMode& mode, rt::Pcm& track) : _mode(mode), _track(track) {
    _recorder->on(rt::Recorder::LEVEL, _life,
                  [this](rt::Event& event) { hear(event.data.toNumber()); });
    _recorder->on(rt::Recorder::ERROR, _life,
                  [this] { end(VocetErrorCode::AUDIO_DEVICE_UNAVAILABLE); });
    // A refused start sets no timer, and isRefused() tells of it. The qualified name makes plain
    // that no override is called during construction.
    if (_recorder->start()) SpeechTake::resume();
}

void SpeechTake::pause() {
    _recorder->pause();
    _untilDuration.restart();
}

void SpeechTake::resume() {
    _recorder->resume();
    endAtDuration();
}

// Asks the recorder again each time the timer fires: with a duration of 5000 and 4900 elapsed, it
// waits 100 ms more.
void SpeechTake::endAtDuration() {
    _untilDuration.restart();
    const qint64 left = _mode.duration - _recorder->elapsed();
    if (left <= 0) return keep(VocetErrorCode::NO_ERROR);
    rt::clock().after(left, _untilDuration, [this] { endAtDuration(); });
}

void SpeechTake::whenStarted(std::function<void()> call) {
    if (_recorder->isAwake()) return call();
    _recorder->on(rt::Recorder::AWAKE, _life, std::move(call));
}

void SpeechTake::stop() {
    keep(_mode.isFixed() ? VocetErrorCode::NO_ERROR : VocetErrorCode::RECORD_CANCELLED);
}

void SpeechTake::hear(double level) {
    const qint64 now = _recorder->elapsed();
    tellVolume(level, double(now));
    if (_mode.isFixed()) return;

    if (isSpeech(rt::loudnessOf(_recorder->latest()))) {
        _lastSpeech = now;
        return;
    }
    // With a gap of 1500 and speech last heard at 4000, the take ends from 5500 on. Before any
    // speech, wait counts from the start.
    const bool isOver = _lastSpeech ? now - *_lastSpeech >= _mode.gap : now >= _mode.wait;
    if (isOver) keep(VocetErrorCode::NO_ERROR);
}

bool SpeechTake::isSpeech(double loudness) {
    // A microphone that is just waking up gives nothing at all, which says nothing of the room.
    if (loudness > 0) _quietest = std::min(_quietest, loudness);
    // A quietest level of 0.01 asks for 0.03; 0.001 is lifted to 0.006 and 0.02 held at 0.05.
    return loudness >= std::clamp(_quietest * speechOverRoom, neverSpeechBelow, alwaysSpeechFrom);
}

// The track is filled before end(), whose handler may read it or destroy this take.
void SpeechTake::keep(int code) {
    _track = _recorder->stop();
    end(code);
}

SpeechPlayback::SpeechPlayback(rt::Pcm samples)
    : _samples(std::move(samples)), _sound(std::make_shared<rt::Sound>(_samples.toWav())) {
    play();
}

void SpeechPlayback::play() {
    if (_channel) return;
    _channel = _sound->play(_position);
    _channel->on(rt::SoundChannel::SOUND_COMPLETE, _playing, [this] { stop(); });
    rt::clock().every(volumeInterval, _playing, [this] {
        const double now = _channel->position();
        tellVolume(rt::peakOf(_samples.between(now - volumeInterval, now)), now);
    });
}

// Ends the volume timer and the completion handler, and keeps the position from which play() goes
// on.
void SpeechPlayback::halt() {
    if (!_channel) return;
    _playing.restart();
    _position = _channel->position();
    std::exchange(_channel, nullptr)->stop();
}

void SpeechPlayback::stop() {
    halt();
    end(VocetErrorCode::NO_ERROR);
}

}  // namespace ane
