#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "runtime/display/Tween.h"

namespace praxo::speech {

/// The record button with its looks. A skin may lack "mic", "waitCycle" and "btnRetry".
class SpeakerView : public shellui::SUContainer {
public:
    using Ptr = std::shared_ptr<SpeakerView>;

    void onCreateComplete() override { playIdle(); }

    void playIdle() { show(Look::Idle); }
    void playWaitRecord() { show(Look::Recording); }
    void playRecording() { show(Look::Recording); }
    /// The spinner goes on from where it stopped.
    void playWaitAssessing() { show(Look::Assessing); }
    void playRetry() { show(Look::Retry); }
    /// The average volume, from 0 to 1.
    void setVol(double volume);

    rt::DisplayObject::Ptr btnRecord() const { return getItem("btnRecord"); }
    rt::DisplayObject::Ptr btnRetry() const { return getItem("btnRetry"); }

private:
    enum class Look { Idle, Recording, Assessing, Retry };

    void show(Look look);
    void spin(bool isOn);

    std::weak_ptr<rt::Tween> _spin;
};

}  // namespace praxo::speech
