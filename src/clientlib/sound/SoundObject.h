#pragma once

#include "runtime/base/EventDispatcher.h"
#include "runtime/media/Sound.h"

#include <memory>

/// A snapshot of one sound.
struct SoundStateVo {
    QString refName;
    QString group;
    bool isPlaying = false;
    bool isMuted = false;
    double volume = 1;
    double length = 0;    // ms
    double position = 0;  // ms
};

/// One playable sound. Sends "SndEnd" when its last pass has ended, not when it is stopped.
class SoundObject : public rt::EventDispatcher {
public:
    using Ptr = std::shared_ptr<SoundObject>;
    static inline const QString SOUND_END = "SndEnd";

    explicit SoundObject(QString refName = "", QString group = "", rt::Sound::Ptr sound = nullptr);

    /// Every pass starts at startTime (ms); `loops` of 0 plays once.
    void play(double volume = 1, double startTime = 0, int loops = 0);
    void pause();
    void resume();
    void stop();
    void mute();
    void unMute();

    double volume() const { return _volume; }
    /// Heard once the sound is no longer muted.
    void setVolume(double volume);
    bool isLoop() const { return _isLoop; }
    /// Endless repeats from 0, from the next end on.
    void setLoop(bool isLoop) { _isLoop = isLoop; }

    QString refName;
    QString group;
    double startTime = 0;
    int loops = 0;

    bool isPlaying() const { return _isPlaying; }
    bool paused() const { return _paused; }
    bool isMuted() const { return _isMuted; }
    bool needResume() const { return _needResume; }
    void updateNeedResume() { _needResume = _isPlaying; }
    double length() const;
    double position() const;
    SoundStateVo state() const;
    const rt::SoundChannel::Ptr& channel() const { return _channel; }

    /// An idle object on the same sound.
    Ptr clone() const;
    void destroy();
    void dispose() override;

private:
    void startPass(double position);
    void onPassEnd();

    rt::Sound::Ptr _sound;
    rt::SoundChannel::Ptr _channel;
    double _keptPosition = 0;
    double _volume = 1;
    int _passesLeft = 0;
    bool _isPlaying = false;
    bool _paused = false;
    bool _isMuted = false;
    bool _needResume = false;
    bool _isLoop = false;
    rt::Lifetime _life;
};
