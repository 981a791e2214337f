/*
 * Gives an item its horn and sends taps on it to the virtual hooks, which subclasses extend.
 */
#include "orvel/sceneBehaviors/phonics/uiComponents/Item.h"

namespace orvel::phonics {

SoundObject::Ptr Item::ownSound(const QString& path) const {
    const SoundObject::Ptr sound = soundOf(path);
    return sound ? sound->clone() : nullptr;
}

const SoundView::Ptr& Item::addHorn(const QString& soundPath, double width) {
    const SoundView::Ptr horn = makeSoundView();
    horn->setScale(width / horn->width());
    addChild(horn);
    mHorn.attach(horn, {ownSound(soundPath)});
    mHorn.onStartedByTap = [this] { onHornStarted(); };
    mHorn.onStoppedByTap = [this] { onHornStopped(); };
    return mHorn.view();
}

// The started hook is bound to taps on the horn, so a start from code has to call it here.
void Item::playSound() {
    mHorn.play();
    onHornStarted();
}

}  // namespace orvel::phonics
