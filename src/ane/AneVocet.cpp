/*
 * Drives a native speech extension: operations pack their arguments, often into one order object
 * with an index, and go through call to the single AneVocetContext. Starting operations put
 * callbacks into the order; the extension answers with status reports, which handleExternalEvents
 * splits into a callback key and JSON arguments for the callback manager. The constructor
 * initializes the extension, creates the native instance and then listens for reports; destroy
 * takes this back. Native codes become a thrown VocetError, a log line or the return value.
 * prepare sets the track count that checkTrackIndex holds later indices against.
 */
#include "ane/AneVocet.h"

#include "ane/extension/VocetApis.h"
#include "runtime/base/Json.h"
#include "runtime/base/Texts.h"

namespace {

using Api = VocetApis;
using Code = VocetErrorCode;
using rt::Value;

const rt::Logger logger("AneVocet");

// Both track count queries answer this under the mock flag, since a call without an extension
// returns an empty value and prepare needs a limit to compare with.
constexpr int mockTrackCount = 10;
const QStringList neededToAssess{"access_token", "passport_id", "app_name",
                                 "file_ext",     "exercise_id", "question_id"};
const QStringList optionalToAssess{"component_id", "display_text"};
const QStringList neededToUpload{"token", "passport_id", "game_name"};

AneVocetContext& context() {
    return *AneVocetContext::getInstance();
}

Value call(const char* function, const Value::Arguments& arguments = {}) {
    return context().callNativeFunc(function, arguments);
}

// For steps that must stop the caller. The code travels in the exception, so a catcher can still
// log it, as dispose does.
void raiseFailure(const Value& code, const QString& step) {
    if (code.toInt() != Code::NO_ERROR) throw VocetError(step, code.toInt());
}

// For steps whose caller gets no code back. The text comes from a second native call, made only
// after a failure.
void logFailure(const Value& code, const QString& step) {
    if (code.toInt() == Code::NO_ERROR) return;
    logger.error("native error {0}{1}: {2}",
                 {code, " on " + step, AneVocet::getErrorString(code.toInt())});
}

Value orderFor(const Value& index) {
    return Value::object({{"index", index}});
}

/// An answer that could not be read is no success.
Value forwarder(const AneVocet::OnFinish& onFinish) {
    // Copies the caller's function, because it runs after the starting method has returned, when a
    // reference would dangle.
    return Value::callback([onFinish](const Value& code) {
        if (onFinish) onFinish(code.toInt(Code::INTERNAL_ERROR));
    });
}

Value listOf(const QList<int>& tracks) {
    return Value::list(std::vector<Value>(tracks.begin(), tracks.end()));
}

// Leaving out the parameters altogether passes, but giving some means giving all: for an upload,
// token and passport_id without game_name yield true.
bool lacksAny(const Value& params, const QStringList& names) {
    const auto isMissing = [&](const QString& name) { return params[name].isNone(); };
    return !params.isNone() && std::ranges::any_of(names, isMissing);
}

// Writes every name, so the order has the same keys whatever was given. With component_id 5 and no
// display_text, it holds the text 5 and an empty text.
void copyTexts(const Value& params, const QStringList& names, Value& order) {
    for (const QString& name : names)
        order.set(name, params[name].isNone() ? QString("") : params[name].toText());
}

// JSON that cannot be read or is no list is logged with the callback key and becomes an empty
// argument list, so the callback manager is still asked to run that callback. The text [0, 200]
// gives two arguments.
Value::Arguments argumentsOf(const QString& key, const QString& json) {
    const Value list = rt::jsonOrNull(json.toUtf8());
    if (list.isList()) return list.items();
    logger.error("native_func_callback {0} incorrect params json.", {key});
    return {};
}

void logDefaults() {
    logger.info(
        "vocet version: {0}, max track count: {1}, default track count: {2}",
        {AneVocet::version(), AneVocet::MAX_TRACK_COUNT(), AneVocet::DEFAULT_TRACK_COUNT()});
    logger.info("vocet default urls, assess:{0}, upload:{1}",
                {AneVocet::DEFAULT_ASSESS_URL(), AneVocet::DEFAULT_UPLOAD_URL()});
    logger.info("vocet default development urls assess:{0}, upload:{1}",
                {AneVocet::DEFAULT_ASSESS_URL_DEV(), AneVocet::DEFAULT_UPLOAD_URL_DEV()});
    logger.info("vocet default production urls assess:{0}, upload:{1}",
                {AneVocet::DEFAULT_ASSESS_URL_PRD(), AneVocet::DEFAULT_UPLOAD_URL_PRD()});
}

}  // namespace

// The flag is shared by all objects, so the extension is initialized once until terminate clears
// it. A failure throws before the flag is set, which lets the next call try again; the return
// value is therefore always NO_ERROR.
int AneVocet::initialize() {
    if (!_isInitialized) raiseFailure(call(Api::INITIALIZE), "initialize");
    _isInitialized = true;
    return Code::NO_ERROR;
}

int AneVocet::terminate() {
    const int code = _isInitialized ? call(Api::TERMINATE).toInt() : Code::NO_ERROR;
    // Stays true when the extension reports a failure, so that a later call tries again. Without a
    // prior initialize nothing is sent, the code is NO_ERROR and the flag stays false.
    _isInitialized = code != Code::NO_ERROR;
    return code;
}

bool AneVocet::isSupported() {
    return context().isSupported();
}

QString AneVocet::version() {
    return context().getVersion();
}

QString AneVocet::getErrorString(int code) {
    return call(Api::GET_ERROR_STRING, {code}).text();
}

int AneVocet::MAX_TRACK_COUNT() {
    return AneVocetContext::isApiMock ? mockTrackCount : call(Api::GET_MAX_TRACK_COUNT).toInt();
}

int AneVocet::DEFAULT_TRACK_COUNT() {
    return AneVocetContext::isApiMock ? mockTrackCount : call(Api::GET_DEFAULT_TRACK_COUNT).toInt();
}

QString AneVocet::DEFAULT_ASSESS_URL() {
    return call(Api::GET_DEFAULT_ASSESS_URL).text();
}

QString AneVocet::DEFAULT_ASSESS_URL_DEV() {
    return call(Api::GET_DEFAULT_ASSESS_URL_DEV).text();
}

QString AneVocet::DEFAULT_ASSESS_URL_PRD() {
    return call(Api::GET_DEFAULT_ASSESS_URL_PRD).text();
}

QString AneVocet::DEFAULT_UPLOAD_URL() {
    return call(Api::GET_DEFAULT_UPLOAD_URL).text();
}

QString AneVocet::DEFAULT_UPLOAD_URL_DEV() {
    return call(Api::GET_DEFAULT_UPLOAD_URL_DEV).text();
}

QString AneVocet::DEFAULT_UPLOAD_URL_PRD() {
    return call(Api::GET_DEFAULT_UPLOAD_URL_PRD).text();
}

// Each step needs the one before it. A throw from initialize or from the new instance leaves no
// handler registered and _hasInstance false, so this object has nothing to undo; from then on
// dispose has to clean up.
AneVocet::AneVocet(const QString& identifier) {
    initialize();
    if (AneVocetContext::logs(AneVocetConfig::LOG_LEVEL_INFO)) logDefaults();
    raiseFailure(call(Api::NEW_INSTANCE), "new instance");
    context().registerStatusHandler(onStatus);
    _hasInstance = true;
    try {
        setUserAgent(identifier + " AneVocet/v1.1.14");
    } catch (const VocetError&) {
        // A constructor that throws gets no destructor call, so the instance and the handler must
        // be released here.
        AneVocet::dispose();
        throw;
    }
}

void AneVocet::setUserAgent(const QString& userAgent) {
    raiseFailure(call(Api::SET_USER_AGENT, {userAgent}), "set user agent");
    if (AneVocetContext::logs(AneVocetConfig::LOG_LEVEL_INFO))
        logger.info("app user agent: {0}", {userAgent});
}

AneVocet::~AneVocet() {
    AneVocet::dispose();
}

void AneVocet::destroy(bool needTerminate) {
    // A second call would free the instance of the next object.
    if (!std::exchange(_hasInstance, false)) return;
    // The callbacks may be all that holds this object.
    const auto self = rt::shared(this);
    // The handler and the pending callbacks go before the instance does, so that none of them runs
    // for an instance already freed.
    context().unregisterStatusHandler(onStatus);
    context().nativeCallbackMgr().releaseAllFunctions();
    raiseFailure(call(Api::FREE_INSTANCE), "free instance");
    if (needTerminate) terminate();
}

void AneVocet::dispose() {
    EventDispatcher::dispose();
    try {
        destroy();
    } catch (const VocetError& error) {
        logFailure(error.code, "free instance");
    }
}

QString AneVocet::assessUrl() const {
    return call(Api::GET_ASSESS_URL).text();
}

void AneVocet::setAssessUrl(const QString& url) {
    raiseFailure(call(Api::SET_ASSESS_URL, {url}), "assessUrl");
}

QString AneVocet::uploadUrl() const {
    return call(Api::GET_UPLOAD_URL).text();
}

void AneVocet::setUploadUrl(const QString& url) {
    raiseFailure(call(Api::SET_UPLOAD_URL, {url}), "uploadUrl");
}

VocetRecordMode AneVocet::recordMode() const {
    const Value numbers = call(Api::RECORD_MODE);
    // Any answer that is no list, such as the empty value of a mock context, gives a default mode.
    if (!numbers.isList()) return VocetRecordMode();
    const auto at = [&](int index) { return numbers.at(index).toInt(); };
    return VocetRecordMode(at(0), at(1), at(2), at(3), at(4));
}

void AneVocet::setRecordMode(const VocetRecordMode& mode) {
    const Value::Arguments numbers{mode.mode, mode.duration, mode.gap, mode.wait, mode.vad_type};
    logFailure(call(Api::SET_RECORD_MODE, numbers), "set record mode");
}

void AneVocet::setAudioStartCallback(const OnFinish& callback) {
    // An empty callback is refused and nothing is sent, so this cannot be used to take back an
    // earlier one.
    if (!callback) return logger.error("audioStartCallback can't be null");
    const Value order = Value::object({{"audio_start", forwarder(callback)}});
    logFailure(call(Api::AUDIO_START_CALLBACK, {order}), "audioStartCallback");
}

QStringList AneVocet::getAudioCurrentInputs() const {
    return rt::toTexts(call(Api::GET_AUDIO_CURRENT_INPUTS));
}

QStringList AneVocet::getAudioCurrentOutputs() const {
    return rt::toTexts(call(Api::GET_AUDIO_CURRENT_OUTPUTS));
}

int AneVocet::prepare(int trackCount) {
    // Checked first, so a refused count changes neither _trackCount nor the tracks. Under the mock
    // 10 passes and 11 throws.
    if (trackCount > MAX_TRACK_COUNT())
        throw rt::Error(QString("prepare track count to %1, while MAX_TRACK_COUNT is %2")
                            .arg(trackCount)
                            .arg(MAX_TRACK_COUNT()));
    // Moves the bound of checkTrackIndex: after prepare(2) tracks 0 and 1 are accepted and 2 is
    // refused.
    _trackCount = trackCount;
    return call(Api::PREPARE, {trackCount}).toInt();
}

int AneVocet::reset(int trackCount) {
    if (const int code = call(Api::CLEANUP).toInt()) return code;
    const int code = prepare(trackCount);
    // Does not depend on the code from prepare, so the callbacks are dropped even when that
    // reports an error.
    context().nativeCallbackMgr().releaseAllFunctions();
    return code;
}

void AneVocet::trackReset(int track) {
    logFailure(call(Api::TRACK_RESET, {orderFor(track)}), "trackReset");
}

void AneVocet::trackAllReset() {
    logFailure(call(Api::TRACKS_ALL_RESET), "trackAllReset");
}

int AneVocet::setMetaDataAtTrackIndex(int track, const Value& metaData) {
    if (const int code = checkTrackIndex(track)) return code;
    const Value order =
        Value::object({{"index", track}, {"meta_data", QString::fromUtf8(metaData.toJson())}});
    return call(Api::SET_METADATA_AT_TRACK_INDEX, {order}).toInt();
}

int AneVocet::isTrackTecorded(int track, const std::function<void(bool)>& callback) {
    Value order = orderFor(track);
    order.set("onCallback", Value::callback([callback](const Value& recorded) {
                  if (callback) callback(recorded.toFlag());
              }));
    return call(Api::IS_TRACK_RECORDED, {order}).toInt();
}

double AneVocet::getTrackDuration(int track) const {
    return call(Api::GET_TRACK_DURATION, {orderFor(track)}).toNumber();
}

QByteArray AneVocet::getRecord(int track, int sampleRate) {
    logFailure(checkTrackIndex(track), "get record");
    // Shared with the native call, which fills it. The data is read as soon as the call returns,
    // so it must be complete by then.
    const auto buffer = std::make_shared<rt::Bytes>();
    logger.debug("new bytearray done");
    const Value order = Value::object({{"index", track}, {"sample_rate", sampleRate}});
    logFailure(call(Api::GET_RECORD, {order, buffer, rt::shared(this)}), "get record");
    return buffer->data;
}

QList<QByteArray> AneVocet::getRecords(const QList<int>& tracks, int sampleRate) {
    logFailure(checkTrackIndex(listOf(tracks)), "get record");
    // Records keep the order of the list: tracks 2 and 0 give the wav of track 2 first, a repeated
    // track is fetched twice, and an empty list gives an empty result.
    QList<QByteArray> records;
    for (const int track : tracks)
        records += getRecord(track, sampleRate);
    return records;
}

int AneVocet::startRecord(int track, const OnFinish& onFinish, const OnVolume& onVolume) {
    return startAudio(Api::START_RECORD, orderFor(track), _isRecording, onFinish, onVolume);
}

int AneVocet::stopRecord(int track) {
    return send(Api::STOP_RECORD, orderFor(track), _isRecording, false);
}

int AneVocet::dropRecord(int track) {
    return send(Api::DROP_RECORD, orderFor(track), _isRecording, false);
}

void AneVocet::pauseRecord(int track) {
    logFailure(call(Api::PAUSE_RECORD, {orderFor(track)}), "puaseRecord");
}

void AneVocet::resumeRecord(int track) {
    logFailure(call(Api::RESUME_RECORD, {orderFor(track)}), "resumeRecord");
}

int AneVocet::startPlayback(int track, const OnFinish& onFinish, const OnVolume& onVolume) {
    return startAudio(Api::START_PLAYBACK, orderFor(track), _isPlaying, onFinish, onVolume);
}

int AneVocet::startPlaybackRange(int track, double start, double end, const OnFinish& onFinish,
                                 const OnVolume& onVolume) {
    const Value order = Value::object({{"index", track}, {"start", start}, {"end", end}});
    return startAudio(Api::START_PLAYBACK_RANGE, order, _isPlaying, onFinish, onVolume);
}

int AneVocet::stopPlayback(int track) {
    return send(Api::STOP_PLAYBACK, orderFor(track), _isPlaying, false);
}

void AneVocet::puasePlayback(int track) {
    logFailure(call(Api::PAUSE_PLAYBACK, {orderFor(track)}), "puasePlayback");
}

void AneVocet::resumePlayback(int track) {
    logFailure(call(Api::RESUME_PLAYBACK, {orderFor(track)}), "resumePlayback");
}

int AneVocet::assessRecord(int track, const QString& sentence, const OnAnswer& onFinish,
                           const OnProgress& onProgress) {
    const Value order = Value::object({{"index", track}, {"sentence", sentence}});
    return startRequest(Api::ASSESS_RECORD, order, _isAssessing, onFinish, onProgress);
}

int AneVocet::assessAndUploadRecord(int track, const QString& sentence, const OnAnswer& onFinish,
                                    const OnProgress& onProgress, const Value& params) {
    return assessWith({.upload = true, .recognize = true}, track, sentence, onFinish, onProgress,
                      params);
}

int AneVocet::onlyAssessRecord(int track, const QString& sentence, const OnAnswer& onFinish,
                               const OnProgress& onProgress, const Value& params) {
    return assessWith({.upload = false, .recognize = true}, track, sentence, onFinish, onProgress,
                      params);
}

int AneVocet::onlyUploadRecord(int track, const QString& sentence, const OnAnswer& onFinish,
                               const OnProgress& onProgress, const Value& params) {
    // Runs under _isAssessing although it uploads, so assessCancel silences its progress and
    // uploadCancel does not.
    return assessWith({.upload = true, .recognize = false}, track, sentence, onFinish, onProgress,
                      params);
}

int AneVocet::assessWith(Service service, int track, const QString& sentence,
                         const OnAnswer& onFinish, const OnProgress& onProgress,
                         const Value& params) {
    // Returns before any callback is handed over, so onFinish is never called for missing
    // parameters.
    if (lacksAny(params, neededToAssess)) return Code::INVALID_UPLOAD_PARAMS;
    const Value version = params["version"];
    Value order = Value::object({{"index", track},
                                 {"sentence", sentence},
                                 {"upload", Value(service.upload).toText()},
                                 {"recognize", Value(service.recognize).toText()},
                                 {"version", version.isNone() ? "1" : version.toText()}});
    copyTexts(params, neededToAssess + optionalToAssess, order);
    // Passes on further parameters, but what the order already holds wins: an index of 5 in the
    // parameters cannot replace track 2, and the texts from copyTexts are not overwritten by the
    // raw values.
    for (const auto& [name, value] : params.members())
        if (!order.has(name)) order.set(name, value);
    return startRequest(Api::ASSESS_RECORD_WITH_PARAMS, order, _isAssessing, onFinish, onProgress);
}

int AneVocet::assessCancel(int track) {
    return send(Api::ASSESS_CANCEL, orderFor(track), _isAssessing, false);
}

int AneVocet::uploadRecord(int track, const OnAnswer& onFinish, const OnProgress& onProgress,
                           const Value& params) {
    return upload(track, onFinish, onProgress, params);
}

int AneVocet::uploadRecord(const QList<int>& tracks, const OnAnswer& onFinish,
                           const OnProgress& onProgress, const Value& params) {
    return upload(listOf(tracks), onFinish, onProgress, params);
}

int AneVocet::upload(const Value& index, const OnAnswer& onFinish, const OnProgress& onProgress,
                     const Value& params) {
    if (lacksAny(params, neededToUpload)) return Code::INVALID_UPLOAD_PARAMS;
    Value order = orderFor(index);
    copyTexts(params, neededToUpload, order);
    // The kind of index picks the function, so a list of one track still counts as a multi upload.
    const char* function = index.isList() ? Api::UPLOAD_MULTI_RECORD : Api::UPLOAD_RECORD;
    return startRequest(function, order, _isUploading, onFinish, onProgress);
}

int AneVocet::uploadCancel(int track) {
    return send(Api::UPLOAD_CANCEL, orderFor(track), _isUploading, false);
}

int AneVocet::uploadCancel(const QList<int>& tracks) {
    return send(Api::UPLOAD_CANCEL, orderFor(listOf(tracks)), _isUploading, false);
}

void AneVocet::printLog(const QString& text) const {
    logger.debug("printLog {0}", {text});
}

// With a track count of 2, the list 0, 1 passes and the list 0, 2 fails as a whole. An empty list
// passes, since it has no track beyond the count.
int AneVocet::checkTrackIndex(const Value& index) const {
    const auto isBeyond = [this](const Value& track) { return track.toInt() >= _trackCount; };
    const bool fails =
        index.isList() ? std::ranges::any_of(index.items(), isBeyond) : isBeyond(index);
    return fails ? Code::INVALID_TRACK_INDEX : Code::NO_ERROR;
}

// Gate for all orders that switch a flag. A refused index returns before the native call, so the
// flag keeps its old value and the callbacks in the order are never handed over.
int AneVocet::send(const char* function, const Value& order, bool& flag, bool value) {
    if (const int code = checkTrackIndex(order["index"])) return code;
    const int code = call(function, {order}).toInt();
    flag = value;
    return code;
}

int AneVocet::startAudio(const char* function, Value order, bool& flag, const OnFinish& onFinish,
                         const OnVolume& onVolume) {
    // Holds a reference to a member flag and looks at it on each report, so volumes that arrive
    // after a stop are swallowed while onFinish still gets through.
    const auto tell = [&flag, onVolume](const Value& volume, const Value& peak, const Value& time) {
        if (flag && onVolume) onVolume(volume.toNumber(), peak.toNumber(), time.toNumber());
    };
    order.set("onFinish", forwarder(onFinish));
    // Bound to the object because of that reference; onFinish holds nothing but the caller's
    // function and needs no such tie.
    order.set("onVolume", whileAlive(Value::callback(tell)));
    return send(function, order, flag, true);
}

int AneVocet::startRequest(const char* function, Value order, bool& flag, const OnAnswer& onFinish,
                           const OnProgress& onProgress) {
    const auto finish = [onFinish](const Value& code, const Value& status, const Value& response) {
        if (onFinish) onFinish(code.toInt(Code::INTERNAL_ERROR), status.toInt(), response.text());
    };
    const auto tell = [&flag, onProgress](const Value& total, const Value& now) {
        if (flag && onProgress) onProgress(total.toInt64(), now.toInt64());
    };
    order.set("onFinish", Value::callback(finish));
    order.set("onProgress", whileAlive(Value::callback(tell)));
    return send(function, order, flag, true);
}

// Ties the function to _life, which ends with this object. The callback manager belongs to the
// context and can outlive it, so without the tie a late report could read a flag in freed memory.
Value AneVocet::whileAlive(const Value& function) const {
    return Value::Function(
        _life.bind([function](const Value::Arguments& all) { return function.call(all); }));
}

void AneVocet::onStatus(const QString& code, const QString& level) {
    handleExternalEvents(code, level);
}

void AneVocet::handleExternalEvents(const QString& code, const QString& level) {
    static const QHash<QString, rt::LogLevel> logLines{{"LOGGING_DEBUG", rt::LogLevel::Debug},
                                                       {"LOGGING_INFO", rt::LogLevel::Info},
                                                       {"LOGGING_WARN", rt::LogLevel::Warn},
                                                       {"LOGGING_ERROR", rt::LogLevel::Error}};
    // The code reads kind, colon, key, and the level carries the payload: native_func_callback:12
    // with the level [0] runs callback 12 with the argument 0. Without a colon the key is empty.
    const QString kind = code.section(':', 0, 0);
    const QString key = code.section(':', 1, 1);
    // Native log lines are left out here, as they go to the logger just below anyway.
    if (AneVocetContext::logs(AneVocetConfig::LOG_LEVEL_DEBUG) && !kind.contains("LOGGING"))
        logger.debug("handleExternalEvents code={0}, data={1}", {code, level});

    if (logLines.contains(kind))
        logger.log(logLines[kind], "{0}", {level});
    else if (kind == "native_func_callback")
        context().nativeCallbackMgr().applyFunction(key, argumentsOf(key, level));
    else if (AneVocetContext::logs(AneVocetConfig::LOG_LEVEL_WARN))
        logger.warn("unknown status event: {0}", {kind});
}
