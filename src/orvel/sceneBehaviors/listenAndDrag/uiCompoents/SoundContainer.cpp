/*
 * Connects a speaker to its sounds and reports the taps on it.
 */
#include "orvel/sceneBehaviors/listenAndDrag/uiCompoents/SoundContainer.h"

namespace orvel::listenAndDrag {
namespace {

constexpr double GAP_SECONDS = 1;

}  // namespace

void SoundContainer::onInit() {
    PageView::onInit();
    const SoundView::Ptr view = makeSoundView();
    addChild(view);
    _speaker.sounds().setGapTime(GAP_SECONDS);
    _speaker.attach(view, soundsOf(_paths), &oneSound());
    // `onTap` is looked up at the tap, because the owner sets it only after making the view.
    _speaker.onStartedByTap = [this] {
        if (onTap) onTap();
    };
    _speaker.onStoppedByTap = [this] {
        playEffect(Effect::DESELECT);
        if (onTap) onTap();
    };
}

}  // namespace orvel::listenAndDrag
