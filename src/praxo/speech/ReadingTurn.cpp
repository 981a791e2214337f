/*
 * Runs the turn as a state machine: from idle through waiting, recording, assessing and feedback
 * back to idle, with the sample and the playback as side branches. switchState makes each change
 * after the start; it restarts the lifetime of the state's timers and sets controls and buttons
 * afresh from the state, _maySubmit and _hasRecordedOnce. Touches and the sample are checked
 * against the state, while the recorder's callbacks carry a take onwards. The takes gathered on
 * the way decide the feedback and the colours of the words.
 */
#include "praxo/speech/ReadingTurn.h"

#include "clientlib/shellui/Controls.h"
#include "praxo/speech/Use.h"
#include "runtime/display/LastTap.h"

using shellui::SUContainer;

namespace praxo::speech {

namespace {

constexpr int TRACK = 0;
constexpr qint64 FAIL_REASON_TIME = 3000;  // ms
constexpr qint64 FEEDBACK_TIME = 1500;

struct Controls {
    Use sample, record, playback;
};

Controls controlsIn(ReadingTurn::State state) {
    using enum Use;
    switch (state) {
        case ReadingTurn::STATE_IDLE:
        // Feedback shows the same controls as idle, but switchState locks the skin meanwhile and
        // startRecord refuses the state.
        case ReadingTurn::STATE_FEEDBACK:
            return {Usable, Usable, Usable};
        case ReadingTurn::STATE_PLAY_SAMPLE:
            return {Usable, Grey, Grey};
        case ReadingTurn::STATE_WAIT_RECORD:
        case ReadingTurn::STATE_RECORDING:
            return {Grey, Lit, Grey};
        case ReadingTurn::STATE_WAIT_PLAYBACK:
            return {Grey, Grey, Lit};
        case ReadingTurn::STATE_PLAYBACK:
            return {Grey, Grey, Usable};
        case ReadingTurn::STATE_ASSESSING:
            break;
    }
    return {Held, Held, Held};
}

QString feedbackSound(Grade grade, bool asksForAnotherTry) {
    if (grade == Grade::Failed) return asksForAnotherTry ? "snd_normal_0" : "snd_do_another_0";
    return grade == Grade::Perfect ? "snd_perfect_0" : "snd_happy_0";
}

}  // namespace

ReadingTurn::ReadingTurn(LearningBaseApp& app, SpeechRecorder& recorder, Setting setting)
    : _app(app),
      _recorder(recorder),
      _setting(std::move(setting)),
      _thresholds(app.moduleConfig()),
      _speaker(_setting.parts->getItem<SpeakerView>("speaker")),
      _headset(_setting.parts->getItem<SUContainer>("headset")),
      _feedback(_setting.parts->getItem<SUContainer>("feedback")),
      _playbackMic(_headset->getItem<rt::MovieClip>("mcMic")),
      _failReason(app.popUpDelegate()) {
    _recorder.prepare({_recorder.newMetaData()});
    // Recording starts as the finger goes down, not at the end of the tap.
    shellui::onTouch(*_speaker->btnRecord(), rt::TouchPhase::Began, _life,
                     [this] { startRecord(); });
    _headset->getItem("btnPlay")->on(rt::events::TRIGGERED, _life,
                                     [this] { btnPlaybackClickHandler(); });
    _app.skin()->getItem("btnSubmit")->on(rt::events::TRIGGERED, _life, [this] { finishRecord(); });
    // For others than teens the speaker appears after the first sample, and the headset after the
    // first feedback.
    _speaker->setVisible(_app.isTeens());
    _headset->setVisible(_app.isTeens());
    _feedback->setVisible(false);
    // The first state does not pass through switchState, so onState is not called during
    // construction. offerCheck is, and has to be set by then.
    showControls();
    showButtons();
}

ReadingTurn::~ReadingTurn() {
    // The recorder is only borrowed and may outlive this object, while the callbacks it was given
    // point here.
    _recorder.abandon();
    _speaker->playIdle();
    _playbackMic.stop();
    if (_app.skin()) setUse(_app.skin()->getItem("btnExplain"), Use::Usable);
}

// A fixed mode takes its time from the number of words; the others start from 0 and take their gap
// from the sentence. With a least of 2000, a time of 1500 gives way to the longest time of the
// sentence. With a least of 0, a time of 0 gets past that test and becomes the default.
VocetRecordMode ReadingTurn::modeFor(const SpeechRecorder& recorder,
                                     const SentenceAnalysis& sentence, int least) {
    VocetRecordMode mode = recorder.usualMode();
    mode.duration = mode.isFixed() ? recorder.timeForWords(int(sentence.words().size())) : 0;
    if (!mode.isFixed()) mode.gap = sentence.gapTime();
    if (mode.duration < least) mode.duration = sentence.maxTime();
    // The recorder would refuse it, and keep the times of the sentence before.
    if (mode.duration <= 0) mode.duration = SpeechRecorder::DEFAULT_DURATION;
    return mode;
}

void ReadingTurn::switchState(State state) {
    _state = state;
    // The minimum time of a recording and the end of a feedback are timed on this lifetime, so
    // they belong to the state that began them.
    _stateLife.restart();
    // Has to come before showButtons, which passes the flag on to offerCheck.
    _maySubmit = false;
    _stateLock = rt::TouchLock(state == STATE_ASSESSING  ? _app.skin()->getItem("btnBack")
                               : state == STATE_FEEDBACK ? _setting.skin
                                                         : nullptr);
    showControls();
    showButtons();
    // Comes last, so the owner finds the controls of the new state in place. This callback is
    // called untested and must be set, unlike onFeedback.
    _setting.onState();
}

void ReadingTurn::showControls() {
    const Controls controls = controlsIn(_state);
    setUse(_setting.parts->getItem("sampleMic"), controls.sample);
    setUse(_speaker, controls.record);
    setUse(_headset, _hasRecordedOnce ? controls.playback : Use::Grey);
    _state == STATE_PLAYBACK ? _playbackMic.play(McMicMdt::SPEAKER_DELAY) : _playbackMic.stop();
    if (_state == STATE_WAIT_RECORD || _state == STATE_RECORDING)
        _speaker->playRecording();
    else
        _state == STATE_ASSESSING ? _speaker->playWaitAssessing() : _speaker->playIdle();
}

void ReadingTurn::showButtons() {
    const ToolbarSkin& toolbar = *_app.skin();
    setUse(toolbar.getItem("btnExplain"),
           usableIf(_state == STATE_IDLE || _state == STATE_FEEDBACK));
    const bool isInTake =
        _state == STATE_RECORDING || _state == STATE_ASSESSING || _state == STATE_FEEDBACK;
    // Before the first feedback has ended, and during each later take, the place belongs to Check.
    // While a later take is only awaited, Next is still offered but cannot be used.
    if (isInTake || !_hasRecordedOnce) return _setting.offerCheck(_maySubmit);
    _setting.offerNext(true);
    for (const char* button : {"btnNext", "btnFinish"})
        shellui::setUsable(toolbar.getItem(button), _state == STATE_IDLE);
}

void ReadingTurn::onSampleStart(bool isAskedFor) {
    // A sample that plays unasked is not noted. One that is asked for is noted even if the state
    // does not change.
    if (isAskedFor) _recorder.notePlayedSample(TRACK);
    if (_state == STATE_IDLE) switchState(STATE_PLAY_SAMPLE);
}

void ReadingTurn::onSampleEnd() {
    // The end of a sample may come when the turn has moved on, and must not pull it back to idle.
    if (_state != STATE_PLAY_SAMPLE) return;
    _speaker->setVisible(true);
    switchState(STATE_IDLE);
}

void ReadingTurn::startRecord() {
    if (_state != STATE_IDLE || _recorder.isBroken()) return;
    // Without a recorder the turn goes straight to the feedback. No take is counted, and the
    // missing result passes, so the pupil can go on.
    if (!_recorder.exists()) {
        switchState(STATE_FEEDBACK);
        return playFeedback();
    }
    ++_recordTimes;
    // The state changes before the call, so that a start reported at once is not overwritten.
    switchState(STATE_WAIT_RECORD);
    _recorder.record(TRACK, _setting.mode,
                     {.onStart = [this] { onRecordStart(); },
                      .onVolume = [this](double volume) { _speaker->setVol(volume); },
                      .onFinish = [this](bool isKept) { onRecordFinish(isKept); }});
}

void ReadingTurn::onRecordStart() {
    switchState(STATE_RECORDING);
    rt::clock().after(SpeechRecorder::MIN_RECORD_TIME, _stateLife, [this] {
        _maySubmit = true;
        showButtons();
    });
}

void ReadingTurn::finishRecord() {
    // Taking the flag away lets only the first tap through. Before the minimum recording time it
    // is not yet set, and the tap does nothing.
    if (!std::exchange(_maySubmit, false)) return;
    showButtons();
    _recorder.stopRecord(true);
}

void ReadingTurn::cancleVocet() {
    if (_state != STATE_WAIT_RECORD && _state != STATE_RECORDING) return;
    _recorder.abandon();
    switchState(STATE_IDLE);
}

void ReadingTurn::onDeactivate() {
    cancleVocet();
    _recorder.stopPlayback();
}

void ReadingTurn::onRecordFinish(bool isKept) {
    if (!isKept) return switchState(STATE_IDLE);
    switchState(STATE_ASSESSING);
    _recorder.assess(TRACK, _setting.sentence, [this](const std::optional<VocetAnswer>& answer) {
        // No answer at all leads back to idle without feedback. An answer that lacks a result is
        // still added as a take, and passes.
        answer ? dealWithResult(*answer) : switchState(STATE_IDLE);
    });
}

void ReadingTurn::dealWithResult(const VocetAnswer& answer) {
    // The take is added first, because the failure picture and the feedback both judge the latest
    // one.
    _takes.add(answer);
    switchState(STATE_FEEDBACK);
    _setting.onAssessed();
    const auto reason = failReasonView();
    if (!reason) return playFeedback();
    // The state is feedback already, so the skin stays locked for both spans: 3000 ms for the
    // reason, then 1500 ms for the feedback.
    _failReason.showFor(FAIL_REASON_TIME, reason, OwnPopUp::DARK, [this] { playFeedback(); });
}

rt::DisplayObject::Ptr ReadingTurn::failReasonView() const {
    const auto& result = _takes.latest();
    // The first test also ensures that there is a result, since a take without one never asks for
    // another try. A low score alone brings no picture; the service itself must have said
    // "failed".
    if (!asksForAnotherTry() || result->whole.passResult != "failed") return nullptr;
    return _setting.skin->getItem("fail_" + result->audioQuality);
}

bool ReadingTurn::asksForAnotherTry() const {
    return _takes.latestGrade(_thresholds.ofFeedback()) == Grade::Failed &&
           _takes.count() < _thresholds.passRepeat;
}

void ReadingTurn::playFeedback() {
    const Grade grade = _takes.latestGrade(_thresholds.ofFeedback());
    _feedback->getItem<rt::MovieClip>("bg")->setCurrentFrame(asksForAnotherTry() ? 1 : 0);
    _feedback->setVisible(true);
    _app.soundManager()->playSound(feedbackSound(grade, asksForAnotherTry()),
                                   _app.learningsLoader().curtResGroup());
    if (_setting.onFeedback) _setting.onFeedback(grade);
    rt::clock().after(FEEDBACK_TIME, _stateLife, [this] { feedbackEnd(); });
}

void ReadingTurn::feedbackEnd() {
    // Set before the switch to idle, whose showButtons then offers Next in place of Check and
    // whose showControls frees the headset.
    _hasRecordedOnce = true;
    _headset->setVisible(true);
    if (!_setting.keepsFeedback) _feedback->setVisible(false);
    switchState(STATE_IDLE);
}

void ReadingTurn::btnPlaybackClickHandler() {
    rt::LastTap::current().changeMeaning();
    // The state is left alone here; the way to idle is the end callback that was handed to play.
    if (_state == STATE_PLAYBACK) return _recorder.stopPlayback();
    if (_state != STATE_IDLE || !_recorder.exists()) return;
    switchState(STATE_WAIT_PLAYBACK);
    _recorder.play(
        TRACK, [this] { switchState(STATE_PLAYBACK); }, [this] { switchState(STATE_IDLE); });
}

std::vector<WordRange> ReadingTurn::wordsIn(const QString& shown, RangeRules rules) const {
    // Without a result there are no ranges, and colorWords then leaves the text plain.
    if (!_takes.latest()) return {};
    return wordRanges(shown, *_takes.latest(), _thresholds.ofWordColors(), rules);
}

void ReadingTurn::recordfailWords() const {
    // Adds to the list of the app, which outlasts this turn. Both limits are passScore, so at 10
    // an ungraded 9 fails and a 10 does not.
    _takes.addFailedWordsTo(_app.failedWords, _thresholds.ofFailedWords());
}

}  // namespace praxo::speech
