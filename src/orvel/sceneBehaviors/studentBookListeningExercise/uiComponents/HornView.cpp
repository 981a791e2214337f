/*
 * Starts and stops a speaker's waves together with its group of sounds. When the group ends by
 * itself, the waves stop before SOUND_COMPLETE goes out.
 */
#include "orvel/sceneBehaviors/studentBookListeningExercise/uiComponents/HornView.h"

namespace orvel::studentBookListeningExercise {

HornView::HornView(SoundView::Ptr soundView, SoundObjectGroup::Sounds sounds)
    : _view(std::move(soundView)), _sounds(std::make_shared<SoundObjectGroup>(std::move(sounds))) {
    addChild(_view);
    _sounds->on(SoundObjectGroup::SOUND_GROUP_END, _life, [this] {
        _view->stop();
        dispatchEventWith(SOUND_COMPLETE);
    });
}

void HornView::playAll() {
    // With nothing to play, no group end would come to stop the waves.
    if (!_sounds->hasSound()) return;
    playView();
    _sounds->play();
}

void HornView::stop() {
    _view->stop();
    _sounds->stop();
}

void HornView::dispose() {
    _sounds->stop();
    SUContainer::dispose();
}

}  // namespace orvel::studentBookListeningExercise
