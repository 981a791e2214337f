/*
 * Gives the video window a state for standing at the end. When the video ends it either starts
 * again at once or stays there with the controls in view, and pausing or resuming then both replay
 * it. Starting, closing and replaying clear the state.
 */
#include "shell/exercise/units/ExerciseMvDelegate.h"

namespace {

enum CycleFrame { Repeat = 1, Once = 3 };

}  // namespace

void ExerciseMvDelegate::playVideo() {
    _standsAtEnd = false;
    StageVideoDelegate::playVideo();
}

void ExerciseMvDelegate::resumePlay() {
    if (_standsAtEnd) return rePlayVideo();
    StageVideoDelegate::resumePlay();
}

void ExerciseMvDelegate::closeVideo() {
    _standsAtEnd = false;
    StageVideoDelegate::closeVideo();
}

void ExerciseMvDelegate::pauseVideo() {
    if (_standsAtEnd) return rePlayVideo();
    StageVideoDelegate::pauseVideo();
}

void ExerciseMvDelegate::playComplete() {
    if (_setting.isCycel) return rePlayVideo();
    _standsAtEnd = _isPause = true;
    setBtnPlay();
    if (!showsController()) showController();
    _countdown.restart();
}

void ExerciseMvDelegate::rePlayVideo() {
    _standsAtEnd = false;
    playAfterWaiting();
}

void ExerciseMvDelegate::hideControllerLater() {
    // At the end the controls stay, since they hold the way to start again.
    if (!_standsAtEnd) StageVideoDelegate::hideControllerLater();
}

void ExerciseMvDelegate::setBtnCycle() {
    _controls->setFrame("btnCycle", _setting.isCycel ? Repeat : Once);
}

void ExerciseMvDelegate::playModeChange() {
    _setting.isCycel = !_setting.isCycel;
    setBtnCycle();
    showForMoreTime();
}
