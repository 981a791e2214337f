#include "clientlib/sound/SoundObject.h"

#include "clientlib/sound/SoundEvent.h"

SoundObject::SoundObject(QString name, QString soundGroup, rt::Sound::Ptr sound)
    : refName(std::move(name)), group(std::move(soundGroup)), _sound(std::move(sound)) {}

void SoundObject::play(double volume, double start, int passes) {
    _volume = volume;
    startTime = start;
    loops = passes;
    _passesLeft = std::max(1, passes);
    startPass(start);
    dispatchEventWith(SoundEvent::EVENT_SOUND_PLAY);
}

void SoundObject::startPass(double position) {
    stop();
    if (!_sound || _passesLeft == 0) return;
    _channel = _sound->play(position, _isMuted ? 0 : _volume);
    _channel->on(rt::SoundChannel::SOUND_COMPLETE, _life, [this] { onPassEnd(); });
    _isPlaying = true;
}

void SoundObject::onPassEnd() {
    --_passesLeft;
    if (_isLoop) {
        _passesLeft = std::max(1, _passesLeft);
        startTime = 0;
    }
    if (_passesLeft > 0) return startPass(startTime);
    stop();
    dispatchEventWith(SOUND_END);
}

void SoundObject::pause() {
    if (!_channel) return;
    _keptPosition = position();
    stop();
    _paused = true;
}

void SoundObject::resume() {
    if (_paused) startPass(_keptPosition);
}

void SoundObject::stop() {
    _paused = false;
    _isPlaying = false;
    // What the old channel still has to say is not for the next pass.
    _life.restart();
    if (const auto channel = std::exchange(_channel, nullptr)) channel->stop();
}

void SoundObject::mute() {
    _isMuted = true;
    if (_channel) _channel->setVolume(0);
}

void SoundObject::unMute() {
    _isMuted = false;
    if (_channel) _channel->setVolume(_volume);
}

void SoundObject::setVolume(double volume) {
    _volume = volume;
    if (_channel && !_isMuted) _channel->setVolume(volume);
}

double SoundObject::length() const {
    return _sound ? _sound->length() : 0;
}

double SoundObject::position() const {
    return _channel ? _channel->position() : 0;
}

SoundStateVo SoundObject::state() const {
    return {refName, group, _isPlaying, _isMuted, _volume, length(), position()};
}

SoundObject::Ptr SoundObject::clone() const {
    return std::make_shared<SoundObject>(refName, group, _sound);
}

void SoundObject::destroy() {
    stop();
    _sound.reset();
}

void SoundObject::dispose() {
    destroy();
    EventDispatcher::dispose();
}
