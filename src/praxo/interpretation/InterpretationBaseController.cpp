/*
 * Runs a spoken exercise from the countdown to the sent recording. A take goes from idle through
 * the microphone test and a beep to waiting, recording and a closing beep, then back to idle;
 * playback has its own waiting and playing states. switchState() moves between them and
 * showState() derives the controls from the state and the flags that buildExercise() resets.
 * Sending uploads the takes first and commits their addresses afterwards. The recorder and the
 * playback animation exist only between initSkin() and releaseSkin().
 */
#include "praxo/interpretation/InterpretationBaseController.h"

#include "clientlib/shellui/Controls.h"
#include "clientlib/subapp/PlatformFailure.h"
#include "learning/answers/SpeakingAnswers.h"
#include "praxo/common/view/MsgConfirmPanel.h"
#include "praxo/speech/Use.h"
#include "runtime/display/LastTap.h"

using namespace praxo::speech;
using learning::SubjectiveStatus;
using rt::Value;
using shellui::SUContainer;

namespace praxo::interpretation {

namespace {

constexpr int TEST_TAKE = 350;  // ms
/// The recorder's own limit lies so far behind the countdown.
constexpr int ADD_RECORD_TIME = 30000;
constexpr qint64 SUCCESS_TIME = 1000;

// Countdowns in seconds.
constexpr int TALK_TIME = 120;
constexpr int SENTENCE_TIME = 30;
constexpr int PASSAGE_TIME = 40;
constexpr int DEVELOPMENT_TIME = 5;
// 99 minutes, or 5940 seconds, is the longest time whose minutes still fit the two digits of the
// display.
constexpr int LONGEST_TIME = 99 * 60;

// Tests by exclusion: a module code that is not in this list counts as oral, a new or unknown one
// too.
bool isOral(const QString& module) {
    return !QStringList{"RAR_IQ_PFR", "RAR_IQ_PFR2", "RAR_IQA_PRA"}.contains(module);
}

}  // namespace

void InterpretationBaseController::registerUiBuilder() {
    registerItem<SpeakerView>("Speaker");
}

void InterpretationBaseController::initSkin() {
    _recorder.emplace(_app, SpeechRecorder::Kind::Interpretation);
    _speaker = skinItem<SpeakerView>("speaker");
    const auto headset = skinItem<SUContainer>("headset");
    _playbackMic.emplace(headset->getItem<rt::MovieClip>("mcMic"));
    shellui::onTouch(*_speaker->btnRecord(), rt::TouchPhase::Began, _moduleLife,
                     [this] { btnRecordClickHandler(); });
    headset->getItem("btnPlay")->on(rt::events::TRIGGERED, _moduleLife,
                                    [this] { btnPlayBackClickHandler(); });
    btnCheck()->on(rt::events::TRIGGERED, _moduleLife, [this] { btnCheckClidkHandler(); });
    skinItem("btnReports")->on(rt::events::TRIGGERED, _moduleLife, [this] {
        btnReportsClickHandler();
    });
}

void InterpretationBaseController::releaseSkin() {
    _playbackMic.reset();
    _recorder.reset();
    _speaker.reset();
}

// Derives the flags from the marking status. An exercise that is not subjective gets neither
// _canUpload nor _hasClosed, so a take alone is enough to go on.
void InterpretationBaseController::buildExercise() {
    const auto is = [this](SubjectiveStatus status) {
        return _curtExe->isSubjective() && _curtExe->subjectiveStatus() == status;
    };
    _canUpload = is(SubjectiveStatus::VALID) || is(SubjectiveStatus::UPLOADED);
    _hasClosed = is(SubjectiveStatus::CLOSED);
    _hasRecord = _hasUpload = _isExcused = false;
    _recordTimes = trackIndex = 0;
    _urlArr.clear();
    // Set directly, because switchState() would call showState() before resetUI() has built the
    // question area that overrides of showState() read.
    _state = STATE_IDLE;
    _recorder->prepare(std::vector<RAMetaDataVo>(trackCount()));

    _speaker->setVisible(false);
    skinItem("btnReports")->setVisible(_hasClosed);
    if (_hasClosed) showExplainBtn();
    resetUI();
    showState();
}

// Sets the state without showState(), so it does not touch the question area while an exercise is
// being left. The explain button is therefore freed by hand, as playback may have disabled it.
void InterpretationBaseController::halt() {
    _recorder->abandon();
    _cdTime.restart();
    _popUp.close();
    _playbackMic->stop();
    stopModuleSound();
    _state = STATE_IDLE;
    setUse(btnExplain(), Use::Usable);
}

void InterpretationBaseController::showReportPanel(const Value& report,
                                                   ChoicePanel::Callback callback) {
    // Without a skin there is no recorder, and halt() would dereference an empty optional.
    if (_recorder) halt();
    ExerciseController::showReportPanel(report, std::move(callback));
}

QString InterpretationBaseController::questionText() const {
    QString text;
    for (const learning::ExerciseCell& cell : exercise().exerciseCells)
        text += cell.question.text;
    return text;
}

void InterpretationBaseController::switchState(State state) {
    _state = state;
    if (state != STATE_IDLE) stopExplainSound();
    showState();
}

// The speaker is lit from the microphone test to the closing beep. Otherwise it can be used only
// when idle and nothing has been sent. The headset stays usable during playback, since the same
// button stops it.
void InterpretationBaseController::showState() {
    const bool isIdle = _state == STATE_IDLE;
    const bool isTaking = _state == STATE_WAIT_RECORD || _state == STATE_RECORDING;
    const bool isAroundTake = isTaking || _state == STATE_TESTROCORD || _state == STATE_CLOSING;
    setUse(_speaker, isAroundTake ? Use::Lit : usableIf(isIdle && !_hasUpload));
    isTaking ? _speaker->playRecording() : _speaker->playIdle();
    _speaker->getItem("cdTxt")->setVisible(isTaking || _state == STATE_CLOSING);

    const bool playsBack = _state == STATE_PLAYBACK;
    const auto headset = skinItem("headset");
    headset->setVisible(_hasRecord);
    setUse(headset, _state == STATE_WAIT_PLAYBACK
                        ? Use::Lit
                        : usableIf(playsBack || (isIdle && hasUsableTake())));
    playsBack ? _playbackMic->play(McMicMdt::SPEAKER_DELAY) : _playbackMic->stop();
    shellui::setUsable(btnExplain(), !playsBack && _state != STATE_WAIT_PLAYBACK);
    showButtons();
}

// Without a recorder device there is no sound to ask for, so the take passes as usable and the
// exercise can still be completed.
bool InterpretationBaseController::hasUsableTake() const {
    return !_recorder->exists() || _recorder->hasSound(trackIndex);
}

// While an upload is due, the check button is offered and the early return keeps Next and Finish
// out. Once _isExcused is set, by sending or by giving up, the second half takes over.
void InterpretationBaseController::showButtons() {
    if (_canUpload && !_isExcused) {
        offerCheck(_hasRecord);
        if (_hasRecord) shellui::setUsable(btnCheck(), _state == STATE_IDLE && hasUsableTake());
        return;
    }
    const bool mayGoOn = _hasRecord || _hasClosed || _isExcused;
    offerNext(mayGoOn);
    if (mayGoOn) offerUnlessBusy(_status.hasNext() ? btnNext() : btnComplete());
}

void InterpretationBaseController::offerUnlessBusy(const rt::DisplayObject::Ptr& button) {
    button->setVisible(true);
    shellui::setUsable(button, _state == STATE_IDLE);
}

void InterpretationBaseController::playModuleSound(const QString& name,
                                                   std::function<void()> onEnd) {
    stopModuleSound();
    _moduleSound = _app.soundManager()->playSound(name, curtResGroup());
    // A missing sound must not block the exercise, so the continuation runs at once, still inside
    // this call. Callers have to set their own state before they call.
    if (!_moduleSound) return onEnd();
    _moduleSound->on(SoundObject::SOUND_END, _soundLife, std::move(onEnd));
}

// The listener is dropped before the sound is stopped, so an end signalled by the stop cannot run
// the old continuation, such as the start of a recording.
void InterpretationBaseController::stopModuleSound() {
    _soundLife.restart();
    if (const auto sound = std::exchange(_moduleSound, nullptr)) sound->stop();
}

void InterpretationBaseController::playDirection(std::function<void()> onEnd) {
    playModuleSound(_curtExe->module() + "_direction", std::move(onEnd));
}

// Taps outside the idle state are ignored, so a second tap cannot start a take over a running one.
// Without a device the tap itself counts as the recording.
void InterpretationBaseController::btnRecordClickHandler() {
    if (_state != STATE_IDLE || _recorder->isBroken()) return;
    if (!_recorder->exists()) {
        _hasRecord = true;
        return showState();
    }
    // Counts attempts, so one that fails the microphone test is included in the answer's
    // statistics.
    ++_recordTimes;
    switchState(STATE_TESTROCORD);
    _recorder->testMicrophone(trackIndex, TEST_TAKE, [this](bool works) {
        works ? playModuleSound("snd_beep", [this] { startRecord(); }) : switchState(STATE_IDLE);
    });
}

void InterpretationBaseController::startRecord() {
    switchState(STATE_WAIT_RECORD);
    countDownPlay();
    // The recorder's limit is in milliseconds and lies behind the countdown, which therefore ends
    // the take first: 30 seconds give 30 * 1000 + 30000 = 60000.
    const VocetRecordMode mode(VocetRecordMode::VANTU_SAS_RECORD_MODE_FIXED,
                               countDownSeconds() * 1000 + ADD_RECORD_TIME);
    _recorder->record(trackIndex, mode,
                      {.onStart = [this] { switchState(STATE_RECORDING); },
                       .onVolume = [this](double volume) { _speaker->setVol(volume); },
                       .onFinish = [this](bool isKept) { onRecordFinish(isKept); }});
}

// Outside production the countdown is short for every module. Oral modules take their time from
// the code's prefix, the others get TALK_TIME unless the hint of the first cell asks for another.
int InterpretationBaseController::countDownSeconds() const {
    if (!_app.isProductionMode()) return DEVELOPMENT_TIME;
    const QString& module = _curtExe->module();
    if (isOral(module)) return module.startsWith("RAR_IQ_S") ? SENTENCE_TIME : PASSAGE_TIME;
    // The hint is in minutes: "1.5" gives 90 seconds and "200" gives 12000, cut to 5940. Text that
    // is no number converts to 0 and falls back to 120.
    const double asked = module == "RAR_IQ_PFR2" ? exercise().cell(0).hint.toDouble() * 60 : 0;
    return asked >= 1 ? qRound(std::min<double>(asked, LONGEST_TIME)) : TALK_TIME;
}

void InterpretationBaseController::countDownPlay() {
    const auto show = [display = _speaker->getItem<rt::TextField>("cdTxt")](int seconds) {
        display->setText(QString::asprintf("%02d:%02d", seconds / 60, seconds % 60));
    };
    // Shared, because the ticking lambda is not mutable and must still count down between its
    // calls.
    const auto left = std::make_shared<int>(countDownSeconds());
    show(*left);
    rt::clock().every(1000, _cdTime, [this, show, left] {
        show(--*left);
        if (*left > 0) return;
        // Ends the ticking before the recorder is told, so the display cannot run below 00:00.
        _cdTime.restart();
        _recorder->stopRecord(false);
    });
}

void InterpretationBaseController::stopRecord() {
    if (_state == STATE_RECORDING) _recorder->stopRecord(true);
}

// The countdown is cleared here as well, because a take can finish before it reaches zero. The
// flags change only after the closing beep, so the buttons stay locked until then.
void InterpretationBaseController::onRecordFinish(bool isKept) {
    _cdTime.restart();
    if (!hasUsableTake()) _app.logger().error("End of file was encountered");
    switchState(STATE_CLOSING);
    playModuleSound("snd_beep", [this, isKept] {
        // Oral modules count the take even if the recorder did not keep it. A new take also
        // withdraws the excuse, which brings the check button back where an upload is possible.
        if (isKept || isOral(_curtExe->module())) {
            _hasRecord = true;
            _isExcused = false;
        }
        switchState(STATE_IDLE);
    });
}

// Covers the states before and during a recording. Stopping the module sound matters in the test
// state: the end of the beep would otherwise start the recording after all. Playback and the
// closing beep are left alone.
void InterpretationBaseController::dropTake() {
    if (_state != STATE_TESTROCORD && _state != STATE_WAIT_RECORD && _state != STATE_RECORDING)
        return;
    _recorder->abandon();
    _cdTime.restart();
    stopModuleSound();
    switchState(STATE_IDLE);
}

void InterpretationBaseController::onDeactivate() {
    ExerciseController::onDeactivate();
    if (!_recorder) return;
    dropTake();
    _recorder->stopPlayback();
}

void InterpretationBaseController::btnPlayBackClickHandler() {
    rt::LastTap::current().changeMeaning();
    // The state is not changed here; that is left to the end callback given to play() below.
    if (_state == STATE_PLAYBACK) return _recorder->stopPlayback();
    if (_state != STATE_IDLE || !_recorder->exists()) return;
    switchState(STATE_WAIT_PLAYBACK);
    _recorder->play(
        trackIndex, [this] { switchState(STATE_PLAYBACK); }, [this] { switchState(STATE_IDLE); });
}

void InterpretationBaseController::btnCheckClidkHandler() {
    sendUnlessDeclined([this] { doUpload(); }, [this] { countAsSent(); });
}

// Without a device there is nothing to upload, and the commit goes out with an empty list of
// addresses. A refused upload just closes the progress bar and leaves the flags as they were, so
// the check button can be tried again.
void InterpretationBaseController::doUpload() {
    if (!_recorder->exists()) return commitAddresses();
    const auto bar = skinItem<shellui::SUMaskProgressBar>("uploadProgress");
    bar->setRatio(0);
    _popUp.show(bar);
    _recorder->upload({.trackIndex = trackIndex,
                       .logsEveryTrack = isOral(_curtExe->module()),
                       .onProgress = [bar](double ratio) { bar->setRatio(ratio); },
                       .onFinish = [this](const QStringList& all) { onUploadFinish(all); },
                       .onRefused = [this] { _popUp.close(); }});
}

// An empty list means that the upload failed. Any choice but CHOICE_NO uploads again; CHOICE_NO
// excuses the exercise, so that she can go on without having sent it. The binding to _exerciseLife
// ties the reply to the exercise that asked.
void InterpretationBaseController::onUploadFinish(const QStringList& addresses) {
    _popUp.close();
    if (!addresses.isEmpty()) {
        _urlArr = addresses;
        return commitAddresses();
    }
    showMsgPanel("上传失败，是否重新上传?", _exerciseLife.bind([this](const QString& choice) {
        if (choice != MsgConfirmPanel::CHOICE_NO) return doUpload();
        _isExcused = true;
        showState();
    }));
}

// Nobody judges the take here, so "correct" is always true. The exercise counts as sent only when
// the reply arrives, not when the commit leaves.
void InterpretationBaseController::commitAddresses() {
    commitSubjectiveExe(
        Value::object({{"correct", true}, {"eid", exercise().code}, {"choice", _urlArr}}),
        _exerciseLife.bind([this](const Value&) {
            countAsSent();
            _popUp.showFor(SUCCESS_TIME, skinItem("success"));
        }));
}

// The two flags do different work: _hasUpload locks the speaker against another take, and
// _isExcused opens Next or Finish.
void InterpretationBaseController::countAsSent() {
    _hasUpload = _isExcused = true;
    showExplainBtn();
    showState();
}

void InterpretationBaseController::onCommitSubjectiveFailedHandler(const Value& failure) {
    // Set before the base class handles the failure, so that its handling already finds the
    // exercise excused.
    if (PlatformFailure::of(failure)->reason == LearningsConst::REASON_MARKED) _isExcused = true;
    ExerciseController::onCommitSubjectiveFailedHandler(failure);
}

/// A take that the teacher still waits for is no answer yet.
bool InterpretationBaseController::isAnswered() const {
    // _hasRecord speaks of the current track only, so it proves a full set just on the last one:
    // with five tracks, at trackIndex 4.
    const bool hasEveryTake = _hasRecord && trackIndex + 1 == trackCount();
    return hasEveryTake && (!_canUpload || _isExcused);
}

BaseAnswer::Ptr InterpretationBaseController::createNewRecord() {
    if (isOral(_curtExe->module())) return std::make_shared<learning::OralInterpretationAnswer>();
    return std::make_shared<learning::InterpretationAnswer>();
}

// Writes one entry for each track. value(i) yields an empty string where no address exists, so an
// unsent exercise still has its full number of entries.
void InterpretationBaseController::fillAnswer(BaseAnswer& answer) {
    for (int i = 0; i < trackCount(); ++i)
        answer.updateAnswerData(learning::Interpretation{i, _urlArr.value(i)});
    answer.statistics().recordTimes = _recordTimes;
}

}  // namespace praxo::interpretation
