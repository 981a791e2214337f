#pragma once

#include "runtime/base/EventDispatcher.h"

class SoundEvent : public rt::Event {
public:
    /// A SoundObject is played. Its manager hears of it.
    static inline const QString EVENT_SOUND_PLAY = "sound_play";
    /// Sent by a SoundManager when the store has no such sound; the data tell what went wrong.
    static inline const QString EVENT_GET_SOUND_ASSET_ERROR = "get_sound_asset_error";

    using Event::Event;
};
