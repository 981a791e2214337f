#pragma once

#include "runtime/base/EventDispatcher.h"

/// Sent by a SoundManager; the data tell what went wrong.
class SoundEvent : public rt::Event {
public:
    /// The store has no such sound.
    static inline const QString EVENT_GET_SOUND_ASSET_ERROR = "get_sound_asset_error";

    using Event::Event;
};
