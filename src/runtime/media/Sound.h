#pragma once

#include "runtime/base/EventDispatcher.h"

#include <QByteArray>

#include <memory>

namespace rt {

class SoundChannel;
struct Samples;

/// A sound that can be played, several times at once too.
class Sound : public SharedObject {
public:
    using Ptr = std::shared_ptr<Sound>;

    /// Reads mp3 and wav. Throws Error when the bytes are no sound.
    explicit Sound(QByteArray file);

    /// Milliseconds.
    double length() const { return _length; }
    /// How long what plays now still lasts.
    static double timeLeft();

    /// Starts at a position in ms. There is always a channel: without a sound card it is a silent
    /// one that takes as long.
    std::shared_ptr<SoundChannel> play(double startTime = 0, double volume = 1);
    void dispose() override;

private:
    std::shared_ptr<Samples> _samples;
    double _length = 0;
};

/// One playback. Sends "soundComplete" at its end, not when it is stopped.
class SoundChannel : public EventDispatcher {
public:
    using Ptr = std::shared_ptr<SoundChannel>;
    static inline const QString SOUND_COMPLETE = "soundComplete";

    /// Milliseconds from the start of the sound.
    virtual double position() const = 0;
    virtual void stop() = 0;
    virtual double volume() const = 0;
    virtual void setVolume(double volume) = 0;
};

}  // namespace rt
