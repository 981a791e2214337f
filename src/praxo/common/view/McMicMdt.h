#pragma once

#include "runtime/base/Lifetime.h"
#include "runtime/display/MovieClip.h"

namespace praxo {

/// Steps a speaker or microphone icon through its frames, round and round.
class McMicMdt {
public:
    /// The pace of all speakers.
    static constexpr int SPEAKER_DELAY = 10;

    /// Shows frame 0. Without a clip nothing ever happens.
    explicit McMicMdt(rt::MovieClip::Ptr clip);

    /// The next frame comes after every `delay` + 1 frames of the screen; a delay below 1 is 1.
    void play(int delay = 0, int frame = 0);
    void stop(int frame = 0);
    /// Stops, and disposes the clip.
    void destroy();
    const rt::MovieClip::Ptr& mc() const { return _clip; }

private:
    rt::MovieClip::Ptr _clip;
    rt::Lifetime _playing;
};

}  // namespace praxo
