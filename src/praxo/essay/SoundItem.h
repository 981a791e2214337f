#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "praxo/common/view/McMicMdt.h"
#include "runtime/display/LastTap.h"

namespace praxo::essay {

/// A large button, "btnPlay" with "mcMic", that asks its owner to play or to stop.
class SoundItem : public shellui::SUContainer {
public:
    // What it sends.
    static inline const QString PLAY = "Play";
    static inline const QString STOP = "Stop";
    // What the owner sends on it, to have the speaker move or rest.
    static inline const QString MIC_PLAY = "MicPlay";
    static inline const QString MIC_STOP = "MicStop";

    void onCreateComplete() override {
        _speaker.emplace(getItem<rt::MovieClip>("mcMic"));
        getItem("btnPlay")->on(rt::events::TRIGGERED, _life, [this] { soundPlay(); });
        on(MIC_PLAY, _life, [this] { showPlaying(true); });
        on(MIC_STOP, _life, [this] { showPlaying(false); });
    }
    void soundPlay() {
        rt::LastTap::current().changeMeaning();
        dispatchEventWith(_isPlaying ? STOP : PLAY);
    }
    bool isPlaying() const { return _isPlaying; }

private:
    void showPlaying(bool isPlaying) {
        _isPlaying = isPlaying;
        isPlaying ? _speaker->play(McMicMdt::SPEAKER_DELAY) : _speaker->stop();
    }

    std::optional<McMicMdt> _speaker;
    bool _isPlaying = false;
};

}  // namespace praxo::essay
