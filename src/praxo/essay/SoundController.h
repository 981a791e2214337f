#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "praxo/common/view/McMicMdt.h"
#include "runtime/controls/Button.h"

namespace praxo::essay {

/// A small play button for a sentence: a copy of "btnPlay" and "mcMic" at half their size.
class SoundController : public rt::Sprite {
public:
    using Ptr = std::shared_ptr<SoundController>;

    /// The button is named after the key.
    SoundController(const shellui::ISUContainer& view, const QString& key);

    const rt::Button::Ptr& btnPlay() const { return _btnPlay; }
    const QString& key() const { return _btnPlay->name(); }

    // Only the speaker moves; the owner plays the sound.
    void play() { _micMdt.play(McMicMdt::SPEAKER_DELAY); }
    void stop() { _micMdt.stop(); }
    void dispose() override;

private:
    rt::Button::Ptr _btnPlay;
    McMicMdt _micMdt;
};

}  // namespace praxo::essay
