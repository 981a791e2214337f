#pragma once

#include "orvel/sceneBehaviors/common/OneAtATime.h"
#include "orvel/sceneBehaviors/common/SoundObjectGroup.h"
#include "orvel/sceneBehaviors/common/uiComponents/SoundView.h"

namespace orvel {

/// A SoundView with what it says. A tap starts waves and sound, a second one stops both, and the
/// sound's end stops the waves. Without a sound it does nothing.
///
///     _speaker.attach(view, {soundOf(stem.soundPath)}, &oneSound());
///     _speaker.onStoppedByTap = [this] { mSceneHelperPlugin->playSoundEffect_deselect(); };
class Speaker {
public:
    ~Speaker() { detach(); }

    /// With `turn`, starting silences whoever had it, and the next one silences this speaker. It
    /// must last while the view can be tapped.
    void attach(const SoundView::Ptr& view, SoundObjectGroup::Sounds sounds,
                OneAtATime* turn = nullptr);
    /// Stops, and lets go of view and sounds.
    void detach();

    /// After a tap has started it, after a tap has stopped it, and at the end of its last sound.
    std::function<void()> onStartedByTap, onStoppedByTap, onEnd;
    int restFrame = 0;
    /// A second tap begins again instead of stopping.
    bool tapRestarts = false;

    /// From the start. Of the three callbacks only onEnd follows.
    void play();
    /// No callback follows. While it does not play, it leaves its sound to others.
    void stop();
    bool isPlaying() const { return _view && _view->isPlaying(); }

    const SoundView::Ptr& view() const { return _view; }
    /// For the gap between several sounds, and for looping.
    SoundObjectGroup& sounds() { return *_sounds; }

private:
    void onTap();

    SoundView::Ptr _view;
    const SoundObjectGroup::Ptr _sounds = std::make_shared<SoundObjectGroup>();
    OneAtATime* _turn = nullptr;
    rt::Lifetime _attachment;
};

}  // namespace orvel
