/*
 * Runs one piece of work at a time on an AneVocet: a test, take, playback, assessment or upload.
 * begin abandons the former work and notes the new kind and track; the native callbacks, bound to
 * _workLife, lead to end, and then the caller hears the result. Failure codes go through
 * checkError, which logs them and picks a text by the kind of module. prepare has to come before
 * work on a track, because it makes the tracks and their metadata.
 */
#include "praxo/speech/SpeechRecorder.h"

#include "clientlib/mobile/EnvUtil.h"
#include "clientlib/shellui/UIHelper.h"
#include "runtime/base/Texts.h"

using rt::Value;

namespace praxo::speech {

const rt::Logger SpeechRecorder::logger("SpeechRecorder");

SpeechRecorder::SpeechRecorder(LearningBaseApp& app, Kind kind)
    : _app(app), _kind(kind), _note(app.popUpDelegate()) {
    if (!EnvUtil::isDevice()) return;
    try {
        initVocet();
    } catch (const VocetError& error) {
        // Dropped before the failure is logged, because vocetLogstash would ask an AneVocet that
        // is still there for its devices.
        _vocet.reset();
        _isBroken = true;
        catchNativeError(error, true);
    }
}

SpeechRecorder::~SpeechRecorder() {
    if (!_vocet) return;
    // Comes before destroy, since the cancelling calls still need the AneVocet.
    abandon();
    try {
        _vocet->destroy(true);
    } catch (const VocetError& error) {
        _vocet.reset();
        catchNativeError(error, false);
    }
}

void SpeechRecorder::initVocet() {
    AneVocetConfig::setIsApiMock(false);
    AneVocetConfig::setLogLevel(AneVocetConfig::LOG_LEVEL_ERROR);
    _vocet = std::make_shared<AneVocet>(VocetUtils::getVocetName(_app.passportId()));
    _vocet->setUploadUrl(_app.isProductionMode() ? AneVocet::DEFAULT_UPLOAD_URL_PRD()
                                                 : AneVocet::DEFAULT_UPLOAD_URL_DEV());
    _vocet->setAudioStartCallback(_life.bind([this](int code) {
        checkError(code, "audio start");
        // Emptied before the call, so a take or playback reports its start at most once.
        if (const auto started = std::exchange(_onAudioStart, {})) started();
    }));
    // Interpretation stops here and keeps the default record mode and factor.
    if (_kind == Kind::Interpretation)
        return askForUrl(Message::A2P_LEARN_GET_UPLOAD_URL, &AneVocet::setUploadUrl);

    askForUrl(Message::A2P_LEARN_GET_ASSESS_ANE_UPLOAD_URL, &AneVocet::setAssessUrl);
    IPlatformProxy& host = _app.platform();
    const int mode = host.message2platformSync(Message::A2P_LEARN_GET_SAS_RECORD_MODE).toInt();
    // A negative answer leaves the default mode in place.
    if (mode >= 0) _usualMode.mode = mode;
    const Value factor = host.message2platformSync(Message::A2P_LEARN_GET_RECORD_MODE_FIXED_FACTOR);
    // With the default factor of 5, timeForWords(3) gives 15000 ms.
    if (factor.toNumber() > 0) _record_mode_fixed_factor = factor.toNumber();
}

void SpeechRecorder::askForUrl(const QString& key, void (AneVocet::*set)(const QString&)) {
    _app.platform().message2platform(key, {}, _life.bind([this, set](const Value& url) {
        // The answer may come after a failed setup has dropped the AneVocet. An empty address
        // leaves the one set before.
        if (_vocet && !url.text().isEmpty()) (*_vocet.*set)(url.text());
    }));
}

RAMetaDataVo SpeechRecorder::newMetaData(int componentId) const {
    const auto exercise = _app.status().getCurtExe();
    return {Value(exercise->exerciseData.code).toInt(), exercise->qid(), componentId};
}

void SpeechRecorder::prepare(std::vector<RAMetaDataVo> tracks) {
    // Must run while _metaData still holds the former tracks, as the log record of a cancelled
    // take counts them.
    abandon();
    _devices.reset();
    // Filled off a device too, so notePlayedSample finds its entry there.
    _metaData = std::move(tracks);
    const int count = int(_metaData.size());
    if (!_vocet) return;
    _vocet->prepare(count);
    for (int track = 0; track < count; ++track)
        updateMetaData(track);
}

void SpeechRecorder::updateMetaData(int track) {
    if (!_vocet || _kind == Kind::Interpretation) return;
    const RAMetaDataVo& data = _metaData.at(track);
    _vocet->setMetaDataAtTrackIndex(track, data.toJson());
    logger.info("exercise_id {0}, recordCount {1}", {data.exercise_id, data.recordCount});
}

void SpeechRecorder::notePlayedSample(int track) {
    _metaData.at(track).hasPlaySample = true;
    updateMetaData(track);
}

void SpeechRecorder::begin(Work work, int track) {
    // abandon reads the former _work and _trackIndex, so they are replaced after it.
    abandon();
    _work = work;
    _trackIndex = track;
}

// Restarting _workLife silences the callbacks still bound to the work. The finishing code calls
// this before it calls back, so that the caller can start new work from there without having it
// wiped. _trackIndex stays, because log records written afterwards still name it.
void SpeechRecorder::end() {
    _workLife.restart();
    _work = Work::None;
    _onAudioStart = {};
}

// With no work running this touches no AneVocet, so begin and prepare can call it at any time.
void SpeechRecorder::abandon() {
    if (_work == Work::Take) logRecordFinish(Code::RECORD_CANCELLED);
    if (_work == Work::Take || _work == Work::Test) _vocet->dropRecord(_trackIndex);
    if (_work == Work::Playback) _vocet->stopPlayback(_trackIndex);
    if (_work == Work::Assessment) _vocet->assessCancel(_trackIndex);
    if (_work == Work::Upload) _vocet->uploadCancel(_trackIndex);
    end();
}

void SpeechRecorder::record(int track, const VocetRecordMode& mode, Take take) {
    begin(Work::Take, track);
    // Set after begin, which empties it.
    _onAudioStart = take.onStart;
    // Makes the next log record ask for the audio devices anew, as they may have changed since the
    // last take.
    _devices.reset();
    vocetLogstash(Event::RECORD_START, trackFields());
    _metaData.at(track).startRecord();
    updateMetaData(track);

    const auto finish = [this, onFinish = take.onFinish](int code, const QString& flag) {
        end();
        // A cancelled take goes through checkError like a failure, but the caller is told that it
        // is kept.
        const bool isStopped = code == Code::RECORD_CANCELLED;
        const bool hasFailed = checkError(code, flag) && !isStopped;
        logRecordFinish(code);
        onFinish(!hasFailed);
    };
    const QString flag = _kind == Kind::Dialogue ? "record_finish" : "record finish";
    _vocet->setRecordMode(mode);
    const int refusal =
        _vocet->startRecord(track, _workLife.bind([finish, flag](int code) { finish(code, flag); }),
                            _workLife.bind([onVolume = take.onVolume](
                                               double level, double, double) { onVolume(level); }));
    // A refused start takes the same path as a finished take, so onFinish is called here too.
    if (refusal) finish(refusal, Event::RECORD_START);
}

void SpeechRecorder::testMicrophone(int track, int ms, std::function<void(bool)> onFinish) {
    begin(Work::Test, track);
    // The track is dropped before the caller hears, so the test leaves no sound behind. Unlike in
    // record, RECORD_CANCELLED counts as a failure here.
    const auto finish = _workLife.bind([this, track, onFinish](int code) {
        end();
        _vocet->dropRecord(track);
        onFinish(!checkError(code, "start record"));
    });
    _vocet->setRecordMode(VocetRecordMode(VocetRecordMode::VANTU_SAS_RECORD_MODE_FIXED, ms));
    if (const int refusal = _vocet->startRecord(track, finish)) finish(refusal);
}

// Does nothing unless a take runs. The work stays a Take until the callback given to startRecord
// arrives, and that is what calls onFinish. The metadata is sent before the stop, so it is up to
// date when the take ends.
void SpeechRecorder::stopRecord(bool isByPupil) {
    if (_work != Work::Take) return;
    _metaData.at(_trackIndex).finishRecordByUser = isByPupil;
    updateMetaData(_trackIndex);
    checkError(_vocet->stopRecord(_trackIndex), "stop record");
}

void SpeechRecorder::logRecordFinish(int code) {
    const bool isStopped = code == Code::RECORD_CANCELLED;
    logger.info("track {0} ends: {1}", {_trackIndex, isStopped ? "手动" : "自动"});
    if (_kind == Kind::Interpretation) return;
    Value fields = trackFields();
    fields.set("finish_type", isStopped ? "manually" : "auto");
    vocetLogstash(Event::RECORD_FINISH, fields);
}

void SpeechRecorder::play(int track, std::function<void()> onStart,
                          std::function<void()> onFinish) {
    begin(Work::Playback, track);
    _onAudioStart = std::move(onStart);
    const bool isLogged = _kind != Kind::Interpretation;
    // The dialogue plays all its tracks as one playback.
    if (isLogged && track == 0) vocetLogstash(Event::PLAYBACK_START, trackFields());
    _metaData.at(track).hasPlayback = true;
    updateMetaData(track);

    const QString event =
        _kind == Kind::Dialogue ? Event::PLAYBACK_RANGE_FINISH : Event::PLAYBACK_FINISH;
    // onFinish gets no verdict: a failed playback is logged and shown, and then looks to the
    // caller like one that has ended.
    const int refusal = _vocet->startPlayback(track, _workLife.bind([=, this](int code) {
        end();
        checkError(code, isLogged ? event : "playback finish");
        if (isLogged) vocetLogstash(event, trackFields());
        onFinish();
    }));
    // After a refusal the work is closed here, and onFinish runs before play returns.
    if (!checkError(refusal, isLogged ? Event::PLAYBACK_START : "start playback")) return;
    end();
    onFinish();
}

void SpeechRecorder::stopPlayback() {
    if (_work == Work::Playback) checkError(_vocet->stopPlayback(_trackIndex), "stop playback");
}

Value SpeechRecorder::trackFields() const {
    const int count = _kind == Kind::Interpretation ? 1 : int(_metaData.size());
    return Value::object({{"track_index", _trackIndex}, {"track_count", count}});
}

void SpeechRecorder::vocetLogstash(const QString& event, Value data) {
    // Asked once and kept until prepare or record clears it. Without an AneVocet both fields are
    // logged as null.
    if (_vocet && !_devices)
        _devices = {_vocet->getAudioCurrentInputs().join(' '),
                    _vocet->getAudioCurrentOutputs().join(' ')};
    const auto exercise = _app.status().getCurtExe();
    data.set("event", event);
    data.set("audio_inputs", _devices ? Value(_devices->inputs) : Value(nullptr));
    data.set("audio_outputs", _devices ? Value(_devices->outputs) : Value(nullptr));
    data.set("game_name", exercise ? exercise->module() : QString());
    _app.platform().logstash("vocet", data);
}

// An empty text means that nothing is shown. For POSTER_SERVER_ERROR a FlashCard or Interpretation
// gives the text of VocetUtils, a Dialogue the bare number and ReadAloud nothing.
QString SpeechRecorder::getErrorString(int code) const {
    const bool showsServerErrors = _kind == Kind::FlashCard || _kind == Kind::Interpretation;
    if (_kind == Kind::Interpretation && code == Code::AUDIO_NOT_ACTIVE)
        code = Code::AUDIO_DEVICE_UNAVAILABLE;
    const bool hasText = code != Code::POSTER_SERVER_ERROR || showsServerErrors;
    const QString text = hasText ? VocetUtils::textForPupil(code) : QString();
    const bool showsNumber = _kind == Kind::Dialogue && code != Code::RECORD_CANCELLED;
    return text.isEmpty() && showsNumber ? QString::number(code) : text;
}

bool SpeechRecorder::checkError(int code, const QString& flag) {
    if (code == Code::NO_ERROR) return false;
    const QString cause = AneVocet::getErrorString(code);
    logger.error("native error {0} on {1}: {2}", {code, flag, cause});
    logError(code, cause, flag, Value::object());
    const QString text = getErrorString(code);
    // Interpretation shows its text longer, and when run alone falls back to the native cause if
    // there is no text for the pupil.
    if (_kind != Kind::Interpretation)
        tell(text, SHORT_NOTE);
    else
        tell(text.isEmpty() && _app.isRunAlone() ? cause : text, LONG_NOTE);
    return true;
}

void SpeechRecorder::logError(int code, const QString& text, const QString& flag, Value more) {
    more.set("error_code", code);
    more.set("error_str", rt::nullIfEmpty(text));
    more.set("flag", flag);
    // The text as getErrorString gives it, so the log shows what the pupil was meant to read.
    more.set("error_display", rt::nullIfEmpty(getErrorString(code)));
    vocetLogstash(Event::VOCET_ERROR, more);
}

// The destructor passes false and gets the log record alone. From the constructor, a hosted module
// quits once the message is dealt with, or through rt::later when there is no text; a module run
// alone shows the text and does not call forceQuit.
void SpeechRecorder::catchNativeError(const VocetError& error, bool forceQuit) {
    logError(error.code, AneVocet::getErrorString(error.code) + " on destroy", error.message(),
             Value::object());
    if (!forceQuit) return;
    const QString text = getErrorString(error.code);
    if (_app.isRunAlone()) return tell(text, LONG_NOTE);
    const auto quit = _life.bind([&app = _app] { app.forceQuit(); });
    text.isEmpty() ? rt::later(quit) : _app.showMessage(text, quit);
}

// msWhenAlone counts only without a host; otherwise the host's message is used.
void SpeechRecorder::tell(const QString& text, qint64 msWhenAlone) {
    if (text.isEmpty()) return;
    if (!_app.isRunAlone()) return _app.showMessage(text);
    _note.showFor(msWhenAlone, shellui::UIHelper::generateText(200, 100, text));
}

}  // namespace praxo::speech
