/*
 * Takes the pupil through recording, hearing and going on, as a state machine whose looks come
 * from a table. Button events go to the owner's callbacks, which have to be set before a tap can
 * reach them. The owner or the recorder's AUDIO_START moves the state on through switchState(),
 * and the row of the new state then sets the record, go-on and playback buttons.
 */
#include "orvel/sceneBehaviors/common/uiComponents/RecordPanel.h"

#include "orvel/plugins/record/RecordControlPlugin.h"
#include "plumo/UIHelper.h"
#include "runtime/display/LastTap.h"

namespace orvel {
namespace {

using ButtonLook = RecordPanel::ButtonLook;

void giveLook(rt::DisplayObject& button, ButtonLook look) {
    if (look == ButtonLook::Same) return;
    if (look == ButtonLook::Disabled) plumo::UIHelper::btnDisable(&button);
    if (look == ButtonLook::Enabled || look == ButtonLook::Resting)
        plumo::UIHelper::btnEnable(&button);
    // Comes after the helpers, so that Resting ends up untouchable whatever btnEnable() does to
    // touches. Locked gets here with its look unchanged.
    button.setTouchable(look == ButtonLook::Enabled);
}

}  // namespace

void RecordPanel::onInit() {
    PageView::onInit();
    _nextButton = mSceneHelperPlugin->createSceneCommonComponentItem_next_btn(false);
    if (!_lastButton)
        _lastButton = mSceneHelperPlugin->createSceneCommonComponentItem_ok_btn(false);
    addGoOnButton(_nextButton);
    addGoOnButton(_lastButton);
    addRecordView();
    _playbackView = mSceneHelperPlugin->createSceneCommonComponentPlaybackView<PlaybackView>();
    _playbackView->on(PlaybackView::PLAYBACK_CLICK, _life, [this] { onPlayback(); });
    addChild(_playbackView);
    showButtons(GoOn::None, false);
}

void RecordPanel::addGoOnButton(const plumo::SUSButton::Ptr& button) {
    button->on(rt::events::TRIGGERED, _life,
               [this, isLast = button == _lastButton] { onGoOn(isLast); });
    addChild(button);
}

void RecordPanel::addRecordView() {
    _recordView = mSceneHelperPlugin->createSceneCommonComponentRecordView<RecordView>();
    _recordView->on(RecordView::LONG_GESTURE, _life, [this] { onRecordHeld(); });
    _recordView->on(RecordView::RECORD_CLICK, _life, [this] { onRecordReleased(); });
    // A hold that was cancelled has no release.
    _recordView->on(rt::events::TOUCH, _life, [this](rt::TouchEvent& event) {
        // A flag left over from it would swallow the release of the next tap.
        if (event.touch(*_recordView, rt::TouchPhase::Began)) _isStartingHold = false;
    });
    addChild(_recordView);
}

void RecordPanel::listenToRecorder() {
    mRecordControlPlugin->on(RecordControlPlugin::AUDIO_START, _life, [this] {
        // AUDIO_START serves both takes and playbacks, so the waiting state decides which has
        // begun.
        if (mState == STATE_WAIT_RECORD) switchState(STATE_RECORDING);
        if (mState == STATE_WAIT_PLAYBACK) switchState(STATE_PLAYBACK);
    });
    mRecordControlPlugin->on(RecordControlPlugin::RECORD_VOLUME, _life, [this](rt::Event& event) {
        // A late level is dropped, as setVol() would bring the meter back.
        if (mState == STATE_RECORDING) _recordView->setVol(event.data.toNumber());
    });
}

void RecordPanel::onRecordHeld() {
    if (mState != STATE_IDLE) return;
    // By the release the state may be a recording one, and onRecordReleased() would then stop the
    // take just asked for.
    _isStartingHold = true;
    onRecord();
}

void RecordPanel::onRecordReleased() {
    if (std::exchange(_isStartingHold, false)) return;
    if (mState == STATE_IDLE)
        onRecord();
    else if (mState == STATE_WAIT_RECORD || mState == STATE_RECORDING)
        mRecordControlPlugin->stopRecord(track);
}

void RecordPanel::startPlayback() {
    _playbackView->playMic();
    // Set before the recorder is called, so that an AUDIO_START sent at once finds the state it
    // expects.
    switchState(STATE_WAIT_PLAYBACK);
    mRecordControlPlugin->startPlayback(track);
}

void RecordPanel::switchState(State state) {
    mState = state;
    if (state == STATE_IDLE) _playbackView->stopMic();
    // Throws for a state without a row, so the table needs one for every state that is entered.
    const Look& look = _looks.at(state);
    show(look.record);
    giveLook(*_nextButton, look.goOn);
    giveLook(*_lastButton, look.goOn);
    giveLook(*_playbackView, look.playback);
}

void RecordPanel::show(RecordLook look) {
    if (look == RecordLook::Idle) _recordView->playIdle();
    if (look == RecordLook::Grey) _recordView->playGary();
    if (look == RecordLook::Assessing) _recordView->playAssessing();
    if (look != RecordLook::Waiting && look != RecordLook::Recording) return;
    _recordView->playRecording();
    // playRecording() leaves touches as they were, so a waiting button is locked here until the
    // recording look frees it.
    _recordView->setTouchable(look == RecordLook::Recording);
}

void RecordPanel::showButtons(GoOn goOn, bool hasPlayback) {
    // The same next button may now pass over something else.
    rt::LastTap::current().changeMeaning();
    _nextButton->setVisible(goOn == GoOn::Next);
    _lastButton->setVisible(goOn == GoOn::Last);
    _playbackView->setVisible(hasPlayback);
}

}  // namespace orvel
