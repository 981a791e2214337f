/*
 * Puts the speech functions on top of one SpeechSession, which does the recording, playback,
 * assessment and upload. The constructor only registers names; INITIALIZE and then NEW_INSTANCE
 * must be called before functions of the session do anything but answer NULL_SAS. Most of these
 * take a JSON order as their first argument and answer a code or a value at once, while the
 * session's callbacks travel back as reports with JSON text.
 */
#include "ane/extension/SpeechExtension.h"

#include "ane/extension/SpeechSession.h"
#include "ane/extension/VocetApis.h"
#include "ane/extension/VocetErrorCode.h"

namespace ane {

namespace {

using Api = VocetApis;
using Code = VocetErrorCode;
using Order = SpeechSession::Order;

// Both bounds are allowed rates for the WAV that writeTrack() gives out.
constexpr int lowestRate = 8000;
constexpr int highestRate = 48000;

// Reads serverUrl anew at each call, but a session copies the address when it is made and does not
// follow later changes.
QString defaultAssessUrl() {
    return SpeechExtension::serverUrl + "/qm/upload/process_audio";
}

QString defaultUploadUrl() {
    return SpeechExtension::serverUrl + "/qm/ugc/upload";
}

// A missing or empty text gives an empty order, not an error, so functions that need no details
// can be called bare.
Order orderOf(const Extension::Arguments& arguments) {
    const QString json = arguments.empty() ? QString() : arguments[0].text();
    return json.isEmpty() ? Order() : Order::fromJson(json.toUtf8());
}

// A missing or empty text leaves the setting as it was.
int setText(QString& setting, const Extension::Arguments& arguments) {
    if (arguments.empty() || arguments[0].text().isEmpty()) return Code::INVALID_ARGUMENT;
    setting = arguments[0].text();
    return Code::NO_ERROR;
}

// Codes without a text of their own still get an answer with their number, in the form "error 42".
QString describe(int code) {
    static const std::map<int, const char*> texts{
        {Code::NO_ERROR, "no error"},
        {Code::NULL_SAS, "no instance"},
        {Code::NOT_PREPARED, "the tracks are not prepared"},
        {Code::INVALID_ARGUMENT, "invalid argument"},
        {Code::INVALID_TRACK_INDEX, "no such track"},
        {Code::INVALID_TRACK_COUNT, "invalid track count"},
        {Code::INVALID_MODE, "invalid recording mode"},
        {Code::NULL_OUT_POINTER, "no buffer to write to"},
        {Code::TRACK_IN_USE, "the track is being recorded"},
        {Code::AUDIO_DEVICE_UNAVAILABLE, "no usable microphone"},
        {Code::AUDIO_IN_USE, "a recording or playback is running"},
        {Code::AUDIO_NOT_ACTIVE, "no recording or playback is running"},
        {Code::POSTER_NETWORK_ERROR, "no answer from the service"},
        {Code::POSTER_REQUEST_ERROR, "the service refused the request"},
        {Code::POSTER_SERVER_ERROR, "the service failed"},
        {Code::POSTER_CANCELLED, "the request was cancelled"},
        {Code::RECORD_CANCELLED, "the recording was stopped"},
        {Code::TRACK_NOT_RECORDED, "the track is empty"},
        {Code::INVALID_UPLOAD_PARAMS, "a parameter is missing"}};
    const auto found = texts.find(code);
    return found == texts.end() ? QString("error %1").arg(code) : QString(found->second);
}

}  // namespace

SpeechExtension::SpeechExtension() {
    provideFacts();
    provideLife();
    provideSettings();
    provideTracks();
    provideAudio();
    provideRequests();
}

// Defined here, where SpeechSession is a complete type, as the deleter of a unique_ptr needs.
SpeechExtension::~SpeechExtension() = default;

// The session is checked at each call, not at registration, so the functions given here may use
// _session without a check of their own. One that returns nothing has its undefined result turned
// into NO_ERROR, so that the caller gets a code in any case.
void SpeechExtension::provideOfSession(const QString& name, rt::Value::Function function) {
    provide(name, [this, function = std::move(function)](const Arguments& arguments) {
        if (!_session) return rt::Value(Code::NULL_SAS);
        const rt::Value result = function(arguments);
        return result.isUndefined() ? rt::Value(Code::NO_ERROR) : result;
    });
}

// Parses the first argument into an order and passes it on. The function may take that order or,
// as for FREE_INSTANCE, no parameter at all. The session check of provideOfSession() comes before
// the parsing.
template <class F>
void SpeechExtension::provideOrder(const QString& name, F function) {
    provideOfSession(name, [run = rt::Value::callback(function)](const Arguments& arguments) {
        return run.call({orderOf(arguments)});
    });
}

// These answers need no session, so they are registered with provide() and work even before
// INITIALIZE.
void SpeechExtension::provideFacts() {
    provide(Api::IS_SUPPORTED, [] { return true; });
    // This extension has no log lines of its own.
    provide(Api::SET_LOG_LEVEL, [] {});
    provide(Api::GET_VERSION, [] { return "1.0.0"; });
    provide(Api::GET_MAX_TRACK_COUNT, [] { return SpeechSession::maxTrackCount; });
    provide(Api::GET_DEFAULT_TRACK_COUNT, [] { return 1; });
    // The plain, DEV and PRD names all answer the same address, which depends on serverUrl alone.
    for (const char* name : {Api::GET_DEFAULT_ASSESS_URL, Api::GET_DEFAULT_ASSESS_URL_DEV,
                             Api::GET_DEFAULT_ASSESS_URL_PRD})
        provide(name, &defaultAssessUrl);
    for (const char* name : {Api::GET_DEFAULT_UPLOAD_URL, Api::GET_DEFAULT_UPLOAD_URL_DEV,
                             Api::GET_DEFAULT_UPLOAD_URL_PRD})
        provide(name, &defaultUploadUrl);
    provide(Api::GET_ERROR_STRING, [](const rt::Value& code) { return describe(code.toInt()); });
    provide(Api::GET_AUDIO_CURRENT_INPUTS, &rt::Recorder::inputNames);
    provide(Api::GET_AUDIO_CURRENT_OUTPUTS, &rt::Recorder::outputNames);
}

void SpeechExtension::provideLife() {
    // TERMINATE only bars new instances: a session that is open goes on until its last instance is
    // freed.
    for (const auto& step : {std::pair(Api::INITIALIZE, true), std::pair(Api::TERMINATE, false)})
        provide(step.first, [this, isInitialized = step.second] {
            _isInitialized = isInitialized;
            return Code::NO_ERROR;
        });
    provide(Api::NEW_INSTANCE, [this] { return newInstance(); });
    provideOrder(Api::FREE_INSTANCE, [this] { return freeInstance(); });
}

// All instances share one session, and only the first call makes it. After two calls the count is
// 2, so one freeInstance() leaves the session alive and the second ends it.
int SpeechExtension::newInstance() {
    if (!_isInitialized) return Code::INTERNAL_ERROR;
    if (_instanceCount++ > 0) return Code::NO_ERROR;
    // The session's key becomes part of the report's code: "k1" is reported as
    // "native_func_callback:k1", with the arguments as JSON in the level. The lifetime comes from
    // the session, which can thereby void a report that is still queued.
    _session = std::make_unique<SpeechSession>(
        [this](const QString& key, const rt::Value& arguments, const rt::Lifetime& life) {
            report("native_func_callback:" + key, QString::fromUtf8(arguments.toJson()), life);
        });
    // Each new session starts from the defaults, so addresses set earlier are lost once the last
    // instance has been freed.
    _session->assessUrl = defaultAssessUrl();
    _session->uploadUrl = defaultUploadUrl();
    return Code::NO_ERROR;
}

// Registered through provideOrder(), this runs only while a session exists. The count is therefore
// at least 1 here and cannot fall below zero; a surplus call gets NULL_SAS.
int SpeechExtension::freeInstance() {
    if (--_instanceCount == 0) _session.reset();
    return Code::NO_ERROR;
}

void SpeechExtension::provideSettings() {
    // Takes a pointer to the member, not a reference to the text, because no session exists at
    // registration and a later one may replace it. The argument is the plain text itself, not a
    // JSON order.
    const auto provideText = [this](const char* name, QString SpeechSession::*setting) {
        provideOfSession(name, [this, setting](const Arguments& text) {
            return setText(*_session.*setting, text);
        });
    };
    provideText(Api::SET_ASSESS_URL, &SpeechSession::assessUrl);
    provideText(Api::SET_UPLOAD_URL, &SpeechSession::uploadUrl);
    provideText(Api::SET_USER_AGENT, &SpeechSession::userAgent);
    provideOrder(Api::GET_ASSESS_URL, [this] { return _session->assessUrl; });
    provideOrder(Api::GET_UPLOAD_URL, [this] { return _session->uploadUrl; });
    provideOrder(Api::RECORD_MODE, [this] {
        const VocetRecordMode& mode = _session->mode;
        return rt::Value::list({mode.mode, mode.duration, mode.gap, mode.wait, mode.vad_type});
    });
    provideOfSession(Api::SET_RECORD_MODE,
                     [this](const Arguments& numbers) { return setRecordMode(numbers); });
    // Only stores the key in the session; nothing is reported by this call.
    provideOrder(Api::AUDIO_START_CALLBACK, [this](const Order& order) {
        _session->audioStartKey = order["audio_start"].text();
    });
}

// Takes exactly five numbers, and a refused set leaves the former mode in place. A duration of 0
// or less is refused because a take would end as soon as it began; gap and wait are not checked.
// SpeechTake holds a copy of its mode, so a running take keeps the one it started with.
int SpeechExtension::setRecordMode(const Arguments& numbers) {
    if (numbers.size() != 5) return Code::INVALID_ARGUMENT;
    const VocetRecordMode mode(numbers[0].toInt(), numbers[1].toInt(), numbers[2].toInt(),
                               numbers[3].toInt(), numbers[4].toInt());
    const bool isKnown = mode.isFixed() || mode.mode == VocetRecordMode::VANTU_SAS_RECORD_MODE_VAD;
    if (!isKnown || mode.duration <= 0) return Code::INVALID_MODE;
    _session->mode = mode;
    return Code::NO_ERROR;
}

void SpeechExtension::provideTracks() {
    // The count comes as a plain number, not in an order; without one, prepare() is given 0 and
    // its code is the answer.
    provideOfSession(Api::PREPARE, [this](const Arguments& count) {
        return _session->prepare(count.empty() ? 0 : count[0].toInt());
    });
    provideOrder(Api::CLEANUP, [this] { _session->cleanUp(); });
    provideOrder(Api::TRACKS_ALL_RESET, [this] { _session->resetTracks(); });
    provideOrder(Api::TRACK_RESET, [this](const Order& order) {
        return _session->resetTrack(order["index"].toInt());
    });
    provideOrder(Api::IS_TRACK_RECORDED,
                 [this](const Order& order) { return _session->tellIsRecorded(order); });
    provideOrder(Api::GET_TRACK_DURATION, [this](const Order& order) {
        return _session->track(order["index"].toInt()).length();
    });
    // The school has no use for metadata.
    provideOrder(Api::SET_METADATA_AT_TRACK_INDEX,
                 [this](const Order& order) { return _session->check(order["index"].toInt()); });
    // Needs all the arguments, not just the order, since the buffer to fill is the second one.
    provideOfSession(Api::GET_RECORD, [this](const Arguments& all) { return writeTrack(all); });
}

// Writes the track as WAV into the caller's buffer at the rate asked for. A missing buffer is
// reported before a bad rate, and both before anything is written. An empty track leaves the
// buffer's content as it was, so the caller must go by the code and not by the buffer.
int SpeechExtension::writeTrack(const Arguments& arguments) const {
    const Order order = orderOf(arguments);
    const int index = order["index"].toInt();
    const int rate = order["sample_rate"].toInt();
    // Stays null when the second argument is missing or holds something other than bytes.
    const auto buffer = arguments.size() > 1 ? arguments[1].as<rt::Bytes>() : nullptr;
    if (!buffer) return Code::NULL_OUT_POINTER;
    if (rate < lowestRate || rate > highestRate) return Code::INVALID_ARGUMENT;
    const rt::Pcm& track = _session->track(index);
    if (!track.isEmpty()) buffer->data = track.resampled(rate).toWav();
    return _session->check(index);
}

void SpeechExtension::provideAudio() {
    // The lambda returns nothing, so the call answers NO_ERROR whatever becomes of the recording;
    // that answer does not mean that a take has begun.
    provideOrder(Api::START_RECORD, [this](const Order& order) { _session->record(order); });
    provideOrder(Api::DROP_RECORD,
                 [this](const Order& order) { return _session->dropTake(order["index"].toInt()); });
    // Both names share one path; what to play is read from the order by the session.
    for (const char* name : {Api::START_PLAYBACK, Api::START_PLAYBACK_RANGE})
        provideOrder(name, [this](const Order& order) { _session->play(order); });

    // What has just ended by itself may still be stopped or paused: its finish is on the way.
    const auto provideControl = [this](const char* name, auto running, auto control) {
        // Asks the session for its running audio at each call and does nothing when there is none.
        // The control is a pointer to a virtual method, so stop reaches SpeechTake or
        // SpeechPlayback as fits. Stopping may destroy the audio through its onEnd, so it must not
        // be touched after the control has run.
        provideOrder(name, [this, running, control] {
            if (SpeechAudio* audio = (*_session.*running)()) (audio->*control)();
        });
    };
    provideControl(Api::STOP_RECORD, &SpeechSession::take, &SpeechAudio::stop);
    provideControl(Api::PAUSE_RECORD, &SpeechSession::take, &SpeechAudio::pause);
    provideControl(Api::RESUME_RECORD, &SpeechSession::take, &SpeechAudio::resume);
    provideControl(Api::STOP_PLAYBACK, &SpeechSession::playback, &SpeechAudio::stop);
    provideControl(Api::PAUSE_PLAYBACK, &SpeechSession::playback, &SpeechAudio::pause);
    provideControl(Api::RESUME_PLAYBACK, &SpeechSession::playback, &SpeechAudio::resume);
}

void SpeechExtension::provideRequests() {
    // Both names lead to the same method, so the session tells the variants apart, if at all, by
    // the order's content. The call answers NO_ERROR at once and says nothing of the outcome.
    for (const char* name : {Api::ASSESS_RECORD, Api::ASSESS_RECORD_WITH_PARAMS})
        provideOrder(name, [this](const Order& order) { _session->assess(order); });
    for (const char* name : {Api::UPLOAD_RECORD, Api::UPLOAD_MULTI_RECORD})
        provideOrder(name, [this](const Order& order) { _session->upload(order); });
    // Cancelling gets the whole order, as the session decides from it which requests are meant.
    // Assessments and uploads are cancelled separately.
    provideOrder(Api::ASSESS_CANCEL,
                 [this](const Order& order) { _session->cancelAssessments(order); });
    provideOrder(Api::UPLOAD_CANCEL,
                 [this](const Order& order) { _session->cancelUploads(order); });
}

}  // namespace ane
