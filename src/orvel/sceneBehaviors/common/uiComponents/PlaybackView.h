#pragma once

#include "orvel/sceneBehaviors/common/uiComponents/ButtonSizedView.h"
#include "runtime/display/MovieClip.h"

namespace orvel {

/// The button with which the pupil hears her take again.
class PlaybackView : public ButtonSizedView {
public:
    using Ptr = std::shared_ptr<PlaybackView>;

    static inline const QString PLAYBACK_CLICK = "playback_click";

    void playMic();
    void stopMic();
    /// It still takes touches.
    void playGray();
    void playNormal() { setFilter(nullptr); }

    void onCreateComplete() override;
    void dispose() override;

private:
    rt::MovieClip::Ptr _mic;
};

}  // namespace orvel
