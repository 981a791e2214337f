#pragma once

#include "orvel/sceneBehaviors/common/uiComponents/ButtonSizedView.h"
#include "plumo/Components.h"
#include "runtime/display/Touch.h"

namespace orvel {

/// The round record button, with its level meter and its spinner. It records nothing itself.
class RecordView : public ButtonSizedView {
public:
    using Ptr = std::shared_ptr<RecordView>;

    enum State { STATE_IDLE, STATE_RECORDING, STATE_WAIT_RECORD, STATE_ASSESSING };

    /// It has been held for half a second. The click still follows.
    static inline const QString LONG_GESTURE = "long_gesture";
    /// The finger was lifted.
    static inline const QString RECORD_CLICK = "record_click";

    void playIdle();
    void playWaitRecord() { playRecording(); }
    void playRecording();
    /// This and the grey look take no touches until playIdle().
    void playAssessing();
    void playGary();
    /// Shows the meter; the level is the recorder's.
    void setVol(double level);
    /// The button when idle, the ring when recording, else neither.
    void setBG(int state);

    const rt::Button::Ptr& recordBtn() const { return _button; }

    void onCreateComplete() override;

private:
    void onTouch(const rt::TouchEvent& event);

    std::shared_ptr<plumo::SUMaskProgressBar> _volumeBar;
    rt::DisplayObject::Ptr _recordBg, _mic, _waitCircle;
    std::optional<rt::Lifetime> _press, _turning;
};

}  // namespace orvel
