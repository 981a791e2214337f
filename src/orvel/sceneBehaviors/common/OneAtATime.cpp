/*
 * Holds what plays now, as a sound or as a callback that stops it, and clears it before the next
 * begins.
 */
#include "orvel/sceneBehaviors/common/OneAtATime.h"

namespace orvel {

void OneAtATime::take(const rt::Lifetime& life, std::function<void()> stopMe) {
    stop();
    _stopCurrent = life.bind(std::move(stopMe));
}

void OneAtATime::stop() {
    // Drops the end listener first, so a stopped sound does not call its onEnd. The members are
    // emptied before the calls, so a nested stop() finds nothing left to stop.
    _turn.restart();
    if (const auto sound = std::exchange(_sound, nullptr)) sound->stop();
    if (const auto stopCurrent = std::exchange(_stopCurrent, {})) stopCurrent();
}

void OneAtATime::play(const SoundObject::Ptr& sound, std::function<void()> onEnd) {
    stop();
    if (!sound) return onEnd ? onEnd() : void();
    _sound = sound;
    sound->on(SoundObject::SOUND_END, _turn, [this, onEnd = std::move(onEnd)] {
        stop();
        if (onEnd) onEnd();
    });
    sound->play();
}

bool OneAtATime::toggle(const SoundObject::Ptr& sound, std::function<void()> onEnd) {
    plays(sound) ? stop() : play(sound, std::move(onEnd));
    return plays(sound);
}

}  // namespace orvel
