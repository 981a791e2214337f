#pragma once

#include "shell/video/StageVideoDelegate.h"

/// The window for the one video of a unit group. It repeats the video or, with that switched off,
/// stands at its end until the pupil starts it again.
class ExerciseMvDelegate : public StageVideoDelegate {
public:
    using StageVideoDelegate::StageVideoDelegate;

    void playVideo() override;
    void resumePlay() override;
    void closeVideo() override;

protected:
    void pauseVideo() override;
    void playComplete() override;
    void hideControllerLater() override;
    void setBtnCycle() override;
    void playModeChange() override;

private:
    void rePlayVideo();

    bool _standsAtEnd = false;
};
