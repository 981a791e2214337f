/*
 * Animates the waves of a speaker and passes on the taps on its button, while the sound itself is
 * left to others. The waves are in the screen's juggler from play() to pause(), and _isPlaying
 * records that.
 */
#include "orvel/sceneBehaviors/common/uiComponents/SoundView.h"

#include "plumo/UIHelper.h"
#include "runtime/display/LastTap.h"
#include "runtime/display/Screen.h"

namespace orvel {

constexpr double WAVES_A_SECOND = 3.5;

void SoundView::onCreateComplete() {
    _button = getItem<rt::Button>("bg_btn");
    _waves = getItem<rt::MovieClip>("bg_mc");
    setFps(WAVES_A_SECOND);
    _button->on(rt::events::TRIGGERED, _life, [this] {
        rt::LastTap::current().changeMeaning();
        dispatchEventWith(SOUND_VIEW_CLICKED);
    });
}

void SoundView::dispose() {
    if (isDisposed()) return;
    // Sent while the waves are still there, so a listener can still stop the view. The check above
    // keeps a second disposal from sending it again.
    dispatchEventWith(DISPOSED);
    pause();
    _waves = nullptr;
    ButtonSizedView::dispose();
}

void SoundView::play() {
    if (!_waves) return;
    _isPlaying = true;
    _waves->play();
    rt::Screen::current().juggler().add(_waves);
}

void SoundView::pause() {
    // The flag is set only where the waves exist and cleared before they go, so past this line
    // _waves is not null.
    if (!std::exchange(_isPlaying, false)) return;
    _waves->pause();
    if (rt::Screen::exists()) rt::Screen::current().juggler().remove(_waves);
}

void SoundView::stop(int currentFrame) {
    pause();
    setCurrentFrame(currentFrame);
}

void SoundView::setCurrentFrame(int frame) {
    if (_waves && frame >= 0 && frame < _waves->numFrames()) _waves->setCurrentFrame(frame);
}

void SoundView::setFps(double framesPerSecond) {
    if (_waves) _waves->framesPerSecond = framesPerSecond;
}

void SoundView::setScaleWhenDown(double scale) {
    if (_button) _button->setScaleWhenDown(scale);
}

void SoundView::enable() {
    plumo::UIHelper::btnEnable(_button.get());
}

void SoundView::disable() {
    plumo::UIHelper::btnDisable(_button.get());
}

}  // namespace orvel
