/*
 * Turns a tap on the button into a PLAYBACK_CLICK event and runs the microphone animation when its
 * owner asks. The animation goes into the screen's juggler on playMic() and comes out on
 * stopMic().
 */
#include "orvel/sceneBehaviors/common/uiComponents/PlaybackView.h"

#include "clientlib/shellui/Controls.h"
#include "runtime/display/LastTap.h"
#include "runtime/display/Screen.h"

namespace orvel {

constexpr double FRAMES_A_SECOND = 3.5;

void PlaybackView::onCreateComplete() {
    _button = getItem<rt::Button>("playbackBtn");
    _mic = getItem<rt::MovieClip>("playbackMic");
    _mic->framesPerSecond = FRAMES_A_SECOND;
    _mic->stop();
    _button->on(rt::events::TRIGGERED, _life, [this] {
        rt::LastTap::current().changeMeaning();
        dispatchEventWith(PLAYBACK_CLICK);
    });
}

void PlaybackView::dispose() {
    // Has to come before _mic is cleared, since stopMic() does nothing without it and the clip
    // would stay in the juggler.
    stopMic();
    _mic = nullptr;
    ButtonSizedView::dispose();
}

void PlaybackView::playMic() {
    if (!_mic) return;
    _mic->play();
    rt::Screen::current().juggler().add(_mic);
}

void PlaybackView::stopMic() {
    if (!_mic) return;
    _mic->stop();
    if (rt::Screen::exists()) rt::Screen::current().juggler().remove(_mic);
}

void PlaybackView::playGray() {
    setFilter(shellui::greyFilter());
}

}  // namespace orvel
