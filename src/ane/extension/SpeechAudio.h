#pragma once

#include "ane/extension/VocetRecordMode.h"
#include "runtime/media/Recorder.h"
#include "runtime/media/Sound.h"

namespace ane {

/// A recording or a playback of the speech extension. It runs from its construction until it calls
/// onEnd, which may destroy it.
class SpeechAudio {
public:
    virtual ~SpeechAudio() = default;

    virtual void pause() = 0;
    virtual void resume() = 0;
    virtual void stop() = 0;
    /// Calls once it can really be heard, or hears: at once, or when the microphone is awake.
    virtual void whenStarted(std::function<void()> call) { call(); }

    /// The level now and the highest so far, from 0 to 1, and the time in ms.
    std::function<void(double level, double peak, double duration)> onVolume;
    std::function<void(int code)> onEnd;

protected:
    void tellVolume(double level, double duration);
    void end(int code);

private:
    double _peak = 0;
};

/// One take, which ends as its mode says.
class SpeechTake : public SpeechAudio {
public:
    /// The track gets the take at its end.
    SpeechTake(const VocetRecordMode& mode, rt::Pcm& track);
    ~SpeechTake() override { _recorder->dispose(); }

    bool isRefused() const { return !_recorder->isRecording(); }
    void pause() override;
    void resume() override;
    void stop() override;
    void whenStarted(std::function<void()> call) override;

private:
    void endAtDuration();
    void hear(double level);
    bool isSpeech(double loudness);
    void keep(int code);

    VocetRecordMode _mode;
    rt::Pcm& _track;
    std::shared_ptr<rt::Recorder> _recorder = std::make_shared<rt::Recorder>();
    double _quietest = 1;
    std::optional<qint64> _lastSpeech;
    rt::Lifetime _untilDuration;
    rt::Lifetime _life;
};

class SpeechPlayback : public SpeechAudio {
public:
    explicit SpeechPlayback(rt::Pcm samples);
    ~SpeechPlayback() override { halt(); }

    void pause() override { halt(); }
    void resume() override { play(); }
    void stop() override;

private:
    void play();
    void halt();

    rt::Pcm _samples;
    rt::Sound::Ptr _sound;
    /// Null during a pause.
    rt::SoundChannel::Ptr _channel;
    double _position = 0;
    rt::Lifetime _playing;
};

}  // namespace ane
