/*
 * Takes the pupil through recording, uploading and playing back a sentence, as a state machine on
 * top of RecordPanel. The panel's buttons start the steps and the recorder's events end them, each
 * switching the state. A take goes from STATE_WAIT_RECORD through the upload back to STATE_IDLE,
 * and its address waits in mRecordVO until goOn sends it.
 */
#include "orvel/sceneBehaviors/rebus/uiComponents/RecordScreen.h"

#include "orvel/data/SceneModuleNamesConst.h"
#include "orvel/plugins/record/RecordControlPlugin.h"
#include "orvel/plugins/view/ViewPlugins.h"
#include "orvel/sceneBehaviors/rebus/Story.h"

namespace orvel::rebus {
namespace {

using Recorder = RecordControlPlugin;
using Record = RecordPanel::RecordLook;
using Button = RecordPanel::ButtonLook;

// Seconds.
constexpr double SILENCE_AFTER_SPEECH = 2;
constexpr double SILENCE_BEFORE_SPEECH = 5;
constexpr double LONGEST_TAKE = 15;

}  // namespace

// While a recording is awaited or running, or a playback is awaited, both other buttons are
// disabled, so neither playback nor going on can cut in.
RecordScreen::RecordScreen()
    : RecordPanel({{STATE_IDLE, {Record::Idle, Button::Enabled, Button::Enabled}},
                   {STATE_WAIT_RECORD, {Record::Waiting, Button::Disabled, Button::Disabled}},
                   {STATE_RECORDING, {Record::Recording, Button::Disabled, Button::Disabled}},
                   {STATE_UPLOADING, {Record::Assessing, Button::Same, Button::Same}},
                   {STATE_WAIT_PLAYBACK, {Record::Grey, Button::Disabled, Button::Disabled}},
                   {STATE_PLAYBACK, {Record::Same, Button::Disabled, Button::Enabled}}}) {
    onRecord = [this] { startRecord(); };
    onPlayback = [this] { onPlaybackClick(); };
    onGoOn = [this](bool) { goOn(); };
}

void RecordScreen::onInit() {
    RecordPanel::onInit();
    prepareRecorder();
}

void RecordScreen::prepareRecorder() {
    Recorder& recorder = *mRecordControlPlugin;
    recorder.initRecord(SceneModuleNamesConst::REBUS, true, SILENCE_AFTER_SPEECH,
                        SILENCE_BEFORE_SPEECH, LONGEST_TAKE, TRACKS);
    listenToRecorder();
    recorder.on(Recorder::RECORD_FINISH, _life,
                [this](rt::Event& event) { onRecordFinish(event.data["success"].toFlag()); });
    recorder.on(Recorder::UPLOAD_FINISH, _life,
                [this](rt::Event& event) { onUploadFinish(event.data); });
    recorder.on(Recorder::PLAYBACK_FINISH, _life, [this] { onPlaybackFinish(); });
}

void RecordScreen::waitRecord() {
    rest(false);
}

void RecordScreen::rest(bool hasPlayback) {
    showButtons(isLastQuestion ? GoOn::Last : GoOn::Next, hasPlayback);
    switchState(STATE_IDLE);
}

void RecordScreen::startRecord() {
    switchState(STATE_WAIT_RECORD);
    dispatchEventWith(RECORD_OR_PLAYBACK);
    mRecordControlPlugin->startRecord(track);
}

void RecordScreen::onRecordFinish(bool isSuccess) {
    dispatchEventWith(RECORD_OR_PLAYBACK_FINISH);
    // A failed take uploads nothing and leaves mRecordVO alone, so an earlier upload still counts.
    if (!isSuccess) return switchState(STATE_IDLE);
    // Holds off touches on the scene during the upload. onUploadFinish releases it whether the
    // upload succeeded or not, and dispose does so if the screen goes first.
    _sceneLock = rt::TouchLock(mSceneViewPlugin->view());
    mRecordControlPlugin->startUpload(track);
    switchState(STATE_UPLOADING);
}

void RecordScreen::onUploadFinish(const rt::Value& result) {
    _sceneLock.release();
    const QString url = result["upload_result"].text();
    // Only a success with an address replaces the last upload; the buttons come back with playback
    // in either case.
    if (result["success"].toFlag() && !url.isEmpty())
        mRecordVO = {url, int(mRecordControlPlugin->getTrackDuration(track))};
    rest(true);
}

void RecordScreen::onPlaybackClick() {
    if (state() == STATE_IDLE) {
        dispatchEventWith(RECORD_OR_PLAYBACK);
        startPlayback();
    } else if (state() == STATE_PLAYBACK) {
        // Switches to STATE_IDLE before the recorder is told to stop. Should the stop be reported
        // as PLAYBACK_FINISH, the state check in onPlaybackFinish drops it, and
        // RECORD_OR_PLAYBACK_FINISH is not sent twice.
        onPlaybackFinish();
        mRecordControlPlugin->stopPlayback(track);
    }
}

void RecordScreen::onPlaybackFinish() {
    if (state() != STATE_PLAYBACK && state() != STATE_WAIT_PLAYBACK) return;
    dispatchEventWith(RECORD_OR_PLAYBACK_FINISH);
    switchState(STATE_IDLE);
}

void RecordScreen::goOn() {
    // Emptied as it is sent, so that the next question cannot go on with this one's recording.
    const auto record = std::exchange(mRecordVO, std::nullopt);
    dispatchEventWith(RECORD_COMPLETE, false,
                      record ? Parcel<LibraryMP3VO>::of(*record) : rt::Value());
}

void RecordScreen::dispose() {
    _sceneLock.release();
    if (mRecordControlPlugin) mRecordControlPlugin->destroyRecord();
    RecordPanel::dispose();
}

}  // namespace orvel::rebus
