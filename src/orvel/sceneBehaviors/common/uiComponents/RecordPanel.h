#pragma once

#include "orvel/sceneBehaviors/common/PageView.h"
#include "orvel/sceneBehaviors/common/uiComponents/PlaybackView.h"
#include "orvel/sceneBehaviors/common/uiComponents/RecordView.h"

namespace orvel {

/// The buttons with which the pupil records, hears her take and goes on. A tap or a hold asks for a
/// take and the next tap stops it; the release that ends such a hold does nothing.
class RecordPanel : public PageView {
public:
    enum State {
        STATE_IDLE,
        STATE_WAIT_RECORD,
        STATE_RECORDING,
        STATE_PLAYBACK,
        STATE_WAIT_PLAYBACK,
        STATE_UPLOADING,
        STATE_WAIT_PLAYEXAMPLE,
        STATE_ASSESSING = STATE_UPLOADING
    };
    enum class RecordLook { Same, Idle, Grey, Waiting, Recording, Assessing };
    /// Locked: it takes no touches and looks as it did. Resting: the same in its colours.
    enum class ButtonLook { Same, Enabled, Disabled, Locked, Resting };
    struct Look {
        RecordLook record;
        ButtonLook goOn, playback;
    };
    enum class GoOn { None, Next, Last };

    /// `lastButton` stands for the next button at the end; without one it is the shared OK.
    explicit RecordPanel(std::map<State, Look> looks, plumo::SUSButton::Ptr lastButton = nullptr)
        : _looks(std::move(looks)), _lastButton(std::move(lastButton)) {}

    /// Only while it is idle.
    std::function<void()> onRecord;
    std::function<void()> onPlayback;
    std::function<void(bool isLast)> onGoOn;
    int track = 0;

    /// Follows the recorder's start and level, after every initRecord().
    void listenToRecorder();
    State state() const { return mState; }
    void switchState(State state);
    void showButtons(GoOn goOn, bool hasPlayback);
    /// Enters STATE_WAIT_PLAYBACK.
    void startPlayback();

    const RecordView::Ptr& recordView() const { return _recordView; }

protected:
    void onInit() override;

private:
    void addGoOnButton(const plumo::SUSButton::Ptr& button);
    void addRecordView();
    void onRecordHeld();
    void onRecordReleased();
    void show(RecordLook look);

    std::map<State, Look> _looks;
    State mState = STATE_IDLE;
    bool _isStartingHold = false;
    plumo::SUSButton::Ptr _nextButton, _lastButton;
    RecordView::Ptr _recordView;
    PlaybackView::Ptr _playbackView;
};

}  // namespace orvel
