#pragma once

#include "clientlib/sound/SoundObject.h"

#include <functional>

namespace orvel {

/// Lets one thing play at a time: whatever begins stops the one before. A page has one for its
/// sounds, and may keep another for pictures.
class OneAtATime {
public:
    ~OneAtATime() { stop(); }

    /// Stops the one before. Call it before you start, since both may play the same sound.
    /// `stopMe` is called when the next one begins, unless the lifetime has ended.
    void take(const rt::Lifetime& life, std::function<void()> stopMe);
    void stop();

    /// A sound without a speaker. `onEnd` is not called when it is stopped; at once for null.
    void play(const SoundObject::Ptr& sound, std::function<void()> onEnd = {});
    /// Stops it when it is the one that plays, else plays it. Answers whether it plays now.
    bool toggle(const SoundObject::Ptr& sound, std::function<void()> onEnd = {});
    bool plays(const SoundObject::Ptr& sound) const { return sound && sound == _sound; }

private:
    std::function<void()> _stopCurrent;
    SoundObject::Ptr _sound;
    rt::Lifetime _turn;
};

}  // namespace orvel
