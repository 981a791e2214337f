#pragma once

#include "orvel/sceneBehaviors/common/PageView.h"
#include "orvel/sceneBehaviors/common/Speaker.h"

namespace orvel::phonics {

/// Something on the page that sounds: it has a horn, and sounds of its own.
class Item : public PageView {
public:
    /// It has started one.
    static inline const QString ITEM_SOUND_PLAY = "item_sound_play";

    virtual void stopSound() { mHorn.stop(); }

protected:
    /// On a channel of its own; null for one that is not loaded.
    SoundObject::Ptr ownSound(const QString& path) const;
    const SoundView::Ptr& addHorn(const QString& soundPath, double width);
    /// What the horn says, from its start.
    void playSound();

    virtual void onHornStarted() { dispatchEventWith(ITEM_SOUND_PLAY); }
    /// By a tap.
    virtual void onHornStopped() { playEffect(Effect::DESELECT); }

    Speaker mHorn;
};

}  // namespace orvel::phonics
