#pragma once

#include "orvel/sceneBehaviors/common/SoundObjectGroup.h"
#include "orvel/sceneBehaviors/common/uiComponents/SoundView.h"

namespace orvel::studentBookListeningExercise {

/// A speaker with a list of sounds. What a tap does is for its page to say.
class HornView : public plumo::SUContainer {
public:
    using Ptr = std::shared_ptr<HornView>;

    static inline const QString SOUND_COMPLETE = "sound_complete";

    HornView(SoundView::Ptr soundView, SoundObjectGroup::Sounds sounds);

    void playAll();
    /// Only the waves.
    void playView() { _view->play(); }
    void stop();
    bool isPlaying() const { return _sounds->isPlaying(); }
    SoundObjectGroup& soundGroup() { return *_sounds; }
    void dispose() override;

private:
    const SoundView::Ptr _view;
    const SoundObjectGroup::Ptr _sounds;
};

}  // namespace orvel::studentBookListeningExercise
