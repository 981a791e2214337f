#pragma once

#include "orvel/sceneBehaviors/common/uiComponents/ButtonSizedView.h"
#include "runtime/display/MovieClip.h"

namespace orvel {

/// The look of a speaker: the button "bg_btn" and the waves "bg_mc". A Speaker gives it a sound.
class SoundView : public ButtonSizedView {
public:
    using Ptr = std::shared_ptr<SoundView>;

    static inline const QString SOUND_VIEW_CLICKED = "SOUND_VIEW_CLICKED";
    static inline const QString DISPOSED = "SOUND_VIEW_DISPOSED";

    void play();
    void pause();
    void stop(int currentFrame = 0);
    bool isPlaying() const { return _isPlaying; }

    /// One that the waves do not have is ignored.
    void setCurrentFrame(int frame);
    void setFps(double framesPerSecond);
    void setScaleWhenDown(double scale);
    /// No finger hovers.
    void setScaleWhenOver(double) {}
    void enable();
    void disable();

    void onCreateComplete() override;
    void dispose() override;

private:
    rt::MovieClip::Ptr _waves;
    bool _isPlaying = false;
};

}  // namespace orvel
