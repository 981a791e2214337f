#pragma once

#include "clientlib/sound/SoundObject.h"
#include "plumo/Components.h"
#include "runtime/gestures/FingerFollower.h"

namespace orvel {

/// Plays one sound under a bar with a knob. A finger on the bar seeks. Positions are ms.
class AudioProgressBar : public rt::Sprite {
public:
    using Ptr = std::shared_ptr<AudioProgressBar>;
    using Bar = std::shared_ptr<plumo::SUMaskProgressBar>;

    /// The sound has ended, and the bar is at its start again.
    static inline const QString AUDIO_COMPLETE = "AUDIO_COMPLETE";

    AudioProgressBar();

    const SoundObject::Ptr& soundObject() const { return _sound; }
    /// While it plays, the new one goes on at the same place.
    void setSoundObject(const SoundObject::Ptr& sound);
    const Bar& progressBar() const { return _bar; }
    void setProgressBar(const Bar& bar);
    const rt::DisplayObject::Ptr& progressPoint() const { return _knob; }
    void setProgressPoint(const rt::DisplayObject::Ptr& knob);
    int moreTouchArea() const { return _moreTouchArea; }
    /// How much higher than the bar the area for fingers is.
    void setMoreTouchArea(int height);

    /// Needs a sound and a bar. What is not given stays as it is.
    void play(std::optional<double> position = {}, std::optional<double> volume = {});
    void pause();
    void resume();
    /// Bar and knob stay where they are.
    void stop();
    void reset();
    bool isPlaying() const { return _isPlaying; }
    bool isPaused() const { return _isPaused; }

    /// The sound's while it plays, else where it will go on.
    double position();
    void setPosition(double position);
    using rt::Sprite::setPosition;
    double volume() const { return _volume; }
    void setVolume(double volume);
    bool isLoop() const { return _isLoop; }
    void setLoop(bool isLoop);

    /// In every frame in which the bar follows the sound.
    std::function<void()> onPlayingFrameCallback;

    void dispose() override;

private:
    double length() const { return _sound ? _sound->length() : 0; }
    void layOutTouchArea();
    void showRatio(double ratio);
    void followSound();
    void rewind();

    const std::shared_ptr<rt::Quad> _touchArea;
    Bar _bar;
    rt::DisplayObject::Ptr _knob;
    SoundObject::Ptr _sound;
    double _position = 0;
    double _volume = 1;
    int _moreTouchArea = 0;
    bool _isPlaying = false;
    bool _isPaused = false;
    bool _isLoop = false;
    rt::FingerFollower _finger;
    rt::Lifetime _playing;
};

}  // namespace orvel
