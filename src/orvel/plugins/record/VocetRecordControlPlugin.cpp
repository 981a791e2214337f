/*
 * Drives the native AneVocet recorder and turns its callbacks and codes into the events of the
 * base class. initRecord() opens the bridge and asks the host for its URLs. Takes, playbacks and
 * uploads are numbered as jobs, and launch() starts the native step; the finish event then comes
 * from the native callback, or from fail() when the start did not work. Uploads first fetch
 * parameters from the host. Callbacks belong to _session, which restarts with the bridge, and most
 * finish events pass report(), which holds them while the plugin is inactive.
 */
#include "orvel/plugins/record/VocetRecordControlPlugin.h"

#include "orvel/plugins/external/HostActions.h"
#include "orvel/plugins/external/MessagePipelinePlugin.h"
#include "runtime/base/Clock.h"
#include "runtime/base/Logger.h"
#include "runtime/base/Texts.h"

namespace orvel {
namespace {

using rt::Value;
using Code = VocetErrorCode;

// Pages give seconds, and the native record mode takes milliseconds.
constexpr double MS = 1000;
const QString ASSESS_QUERY = "?version=1&app_name=library";
const QString APP_NAME = "library_story_time_record";

const rt::Logger logger("VocetRecordControlPlugin");

void logVolume(double average, double peak, double duration) {
    const auto shown = [](double number) { return QString::number(number, 'f', 3); };
    logger.debug("volume {0}, peak {1}, at {2}", {shown(average), shown(peak), shown(duration)});
}

void logProgress(qint64 total, qint64 now) {
    logger.debug("sent {0} of {1}", {now, total});
}

}  // namespace

void VocetRecordControlPlugin::initRecord(const QString& gameName, bool isBeta, double gap,
                                          double wait, double duration, int trackNums,
                                          bool useVadMood) {
    // From here on the fields of the base hold milliseconds: a gap of 1 is kept as 1000. They must
    // be set before openBridge(), which reads the track count and the mode from them.
    RecordControlPlugin::initRecord(gameName, isBeta, gap * MS, wait * MS, duration * MS, trackNums,
                                    useVadMood);
    // A page may prepare the recorder again without destroyRecord(), so a bridge that is still
    // open is disposed before its pointer is replaced.
    closeBridge();
    AneVocetConfig::setIsApiMock(false);
    AneVocetConfig::setLogLevel(AneVocetConfig::LOG_LEVEL_ERROR);
    try {
        // When the constructor throws, mVocet stays null, which launch() treats as the error
        // NULL_SAS.
        openBridge();
    } catch (const VocetError&) {
        // Whatever the page starts will fail, and say so then.
    }
}

void VocetRecordControlPlugin::openBridge() {
    mVocet = std::make_shared<AneVocet>(VocetUtils::getVocetName());
    // The bridge's own address, with the query added, serves until the host's answer replaces it.
    mVocet->setAssessUrl(mVocet->assessUrl() + ASSESS_QUERY);
    mVocet->prepare(mTrackNums);
    applyRecordMode();
    mVocet->setAudioStartCallback(_session.bind([this](int code) { onAudioStart(code); }));
    askForUrl(GET_MEDIA_UPLOAD_URL, &AneVocet::setUploadUrl);
    askForUrl(GET_MEDIA_ASSESS_AND_UPLOAD_URL, &AneVocet::setAssessUrl);
}

void VocetRecordControlPlugin::askForUrl(const QString& action,
                                         void (AneVocet::*set)(const QString&)) {
    // The handler uses mVocet without a check, so it has to belong to the session of this bridge.
    // An answer that is not text leaves the URL as it was.
    mAppMessagePipelinePlugin->callAsync(action).then(_session, [this, set](const Value& url) {
        if (url.isText()) std::invoke(set, *mVocet, url.text());
    });
}

void VocetRecordControlPlugin::closeBridge() {
    // The session and the held reports go first, since they belong to the old bridge. mVocet is
    // already null while dispose() runs, so a call made meanwhile finds no bridge instead of a
    // half-closed one.
    _session.restart();
    _heldReports.clear();
    mState = STATE_IDLE;
    if (const auto vocet = std::exchange(mVocet, nullptr)) vocet->dispose();
}

void VocetRecordControlPlugin::destroyRecord() {
    closeBridge();
    RecordControlPlugin::destroyRecord();
}

void VocetRecordControlPlugin::changeRecordMode(double gap, double wait, double duration,
                                                bool useVadMood) {
    // Takes seconds like initRecord(). Without a bridge the mode is only stored.
    RecordControlPlugin::changeRecordMode(gap * MS, wait * MS, duration * MS, useVadMood);
    if (mVocet) applyRecordMode();
}

void VocetRecordControlPlugin::applyRecordMode() {
    const int mode = mUseVadMood ? VocetRecordMode::VANTU_SAS_RECORD_MODE_VAD
                                 : VocetRecordMode::VANTU_SAS_RECORD_MODE_FIXED;
    mVocet->setRecordMode(VocetRecordMode(mode, int(mDurationTime), int(mGapTime), int(mWaitTime)));
}

VocetRecordControlPlugin::Job VocetRecordControlPlugin::begin(State state, int track) {
    // The new number makes earlier jobs stale, which end() relies on.
    mState = state;
    return {++_lastJob, track};
}

void VocetRecordControlPlugin::end(const Job& job) {
    // A late finish must not disturb a newer job: when job 3 ends after job 4 has begun, the state
    // stays that of job 4.
    if (job.number == _lastJob) mState = STATE_IDLE;
}

void VocetRecordControlPlugin::launch(const Job& job, const QString& step,
                                      const QString& finishEvent,
                                      const std::function<int(AneVocet&)>& start) {
    // A missing bridge is handled like a native error, so the page still gets its finish event. On
    // NO_ERROR nothing more happens here, and the event is left to the native callback.
    const int code = mVocet ? start(*mVocet) : Code::NULL_SAS;
    if (code == Code::NO_ERROR) return;
    vocetCheckError(code, step);
    fail(job, finishEvent);
}

void VocetRecordControlPlugin::fail(const Job& job, const QString& finishEvent) {
    end(job);
    Value payload = Value::object({{"success", false}});
    // Listeners of this event read the track from the payload, on failure too.
    if (finishEvent == ASSESS_AND_UPLOAD_FINISH) payload.set("trackIndex", job.track);
    // Put off to a later turn because a finish event must not arrive inside the call that started
    // the job. Going through report() also holds it if the plugin is inactive by then.
    rt::clock().after(0, _session, [=, this] { report(finishEvent, payload); });
}

void VocetRecordControlPlugin::report(const QString& event, const Value& payload) {
    if (mIsActivate) return emitEvent(event, payload);
    // onActive() sends these on, in the order in which they came.
    _heldReports.emplace_back(event, payload);
}

void VocetRecordControlPlugin::startRecord(int trackIndex) {
    RecordControlPlugin::startRecord(trackIndex);
    const Job job = begin(STATE_RECORD, trackIndex);
    const auto onFinish = [this, job](int code) {
        // A failed take must leave its track as it was, so an interrupted one is dropped before
        // the page hears of it.
        if (isInterrupted(job)) mVocet->dropRecord(job.track);
        // A take that the page stopped ends with RECORD_CANCELLED, which counts as a success and
        // must not reach vocetCheckError().
        const bool wasStopped = code == Code::RECORD_CANCELLED;
        onAudioFinish(job, RECORD_FINISH, "record finish", wasStopped ? Code::NO_ERROR : code);
    };
    const auto onVolume = [this](double average, double peak, double duration) {
        logVolume(average, peak, duration);
        // Levels skip report(), so they are not stored up while the plugin is inactive.
        emitEvent(RECORD_VOLUME, average);
    };
    // launch() calls this before it returns, so capturing by reference is enough here. The
    // callbacks run later and therefore hold their own copy of the job.
    launch(job, "start record", RECORD_FINISH, [&](AneVocet& vocet) {
        return vocet.startRecord(trackIndex, _session.bind(onFinish), _session.bind(onVolume));
    });
}

void VocetRecordControlPlugin::stopRecord(int trackIndex) {
    // The base goes first, so that a finish callback that comes at once already sees
    // mStopAutomatic as false. The finish event itself comes from the callback given in
    // startRecord().
    RecordControlPlugin::stopRecord(trackIndex);
    if (mVocet) vocetCheckError(mVocet->stopRecord(trackIndex), "stopRecord");
}

void VocetRecordControlPlugin::pauseRecord(int trackIndex) {
    if (mVocet) mVocet->pauseRecord(trackIndex);
}

void VocetRecordControlPlugin::resumeRecord(int trackIndex) {
    if (mVocet) mVocet->resumeRecord(trackIndex);
}

void VocetRecordControlPlugin::startPlayback(int trackIndex) {
    RecordControlPlugin::startPlayback(trackIndex);
    const Job job = begin(STATE_PLAYBACK, trackIndex);
    const auto onFinish = [this, job](int code) {
        onAudioFinish(job, PLAYBACK_FINISH, "playback finish", code);
    };
    launch(job, "start playback", PLAYBACK_FINISH, [&](AneVocet& vocet) {
        // logVolume touches nothing of this plugin, so it needs no binding to the session.
        return vocet.startPlayback(trackIndex, _session.bind(onFinish), logVolume);
    });
}

void VocetRecordControlPlugin::stopPlayback(int trackIndex) {
    RecordControlPlugin::stopPlayback(trackIndex);
    if (mVocet) vocetCheckError(mVocet->stopPlayback(trackIndex), "stop playback");
}

void VocetRecordControlPlugin::onAudioStart(int code) {
    vocetCheckError(code, "audio start");
    emitEvent(AUDIO_START);
    // The bridge has one start callback for takes and playbacks, and the state tells which one
    // began. If the page has stopped it by now, the state is idle and only AUDIO_START goes out.
    if (mState == STATE_RECORD)
        emitEvent(START_RECORD);
    else if (mState == STATE_PLAYBACK)
        emitEvent(START_PLAYBACK);
}

void VocetRecordControlPlugin::onAudioFinish(const Job& job, const QString& event,
                                             const QString& step, int code) {
    logger.debug("{0} of track {1}, by itself: {2}", {step, job.track, mStopAutomatic});
    // Comes before the report, so a listener that reads state() finds it idle, unless a newer job
    // is running.
    end(job);
    const bool wasInterrupted = isInterrupted(job);
    // An interruption is not a fault of the device, so it is neither logged as an error nor shown
    // to the pupil.
    if (!wasInterrupted) vocetCheckError(code, step);
    // The code alone is not enough: a take stopped by onDeactive() arrives here with NO_ERROR,
    // made from RECORD_CANCELLED, and still has to be told as a failure.
    report(event, Value::object({{"success", code == Code::NO_ERROR && !wasInterrupted}}));
}

void VocetRecordControlPlugin::startAssess(const QString& sentence, int trackIndex) {
    const auto onFinish = [this](int code, int status, const QString& response) {
        logger.debug("assessed with code {0}, status {1}", {code, status});
        // Sent directly, even while the plugin is inactive. Only a start that fails goes through
        // fail() and can be held.
        emitEvent(ASSESS_FINISH,
                  Value::object({{"success", code == Code::NO_ERROR}, {"data", response}}));
    };
    const Job beside{-1, trackIndex};  // the state stays what it is
    // The number -1 is meant to match no running job, so a failed start does not set another job's
    // state to idle.
    launch(beside, "startAssess", ASSESS_FINISH, [&](AneVocet& vocet) {
        return vocet.assessRecord(trackIndex, sentence, _session.bind(onFinish), logProgress);
    });
}

void VocetRecordControlPlugin::startUpload(int trackIndex) {
    // The state changes before the host has answered, so the page sees STATE_UPLOAD during that
    // wait too. If the host rejects the request, fail() ends the job.
    const Job job = begin(STATE_UPLOAD, trackIndex);
    mAppMessagePipelinePlugin->callAsync(GET_MEDIA_UPLOAD_PARAMS)
        .then(
            _session, [this, job](const Value& params) { upload(job, params); },
            [this, job] { fail(job, UPLOAD_FINISH); });
}

void VocetRecordControlPlugin::upload(Job job, const Value& params) {
    // Taken once the parameters are there, so time_cost leaves out the wait for the host. It must
    // be set before onFinish copies the job.
    job.startTime = rt::clock().wallTime();
    const auto onFinish = [this, job](int code, int, const QString& response) {
        onUploadFinish(job, code, response);
    };
    launch(job, "start_upload", UPLOAD_FINISH, [&](AneVocet& vocet) {
        return vocet.uploadRecord(job.track, _session.bind(onFinish), logProgress, params);
    });
}

void VocetRecordControlPlugin::onUploadFinish(const Job& job, int code, const QString& response) {
    end(job);
    vocetCheckError(code, "upload_finish");
    const bool success = code == Code::NO_ERROR;
    // A success with an empty response stays a success for the page, but with a null
    // upload_result, and it is logged here as an error.
    const bool hasResult = success && !response.isEmpty();
    if (hasResult)
        recordLogstash(UPLOAD_FINISH,
                       Value::object({{"track_count", 1},
                                      {"result", response},
                                      {"time_cost", rt::clock().wallTime() - job.startTime}}));
    else
        logger.error("the upload gave no address, code {0}", {code});

    const QString text = VocetUtils::textForPupil(code);
    // error_display is never empty: a code without a text for the pupil is given as its number.
    report(UPLOAD_FINISH,
           Value::object({{"success", success},
                          {"upload_result", rt::nullIfEmpty(hasResult ? response : QString())},
                          {"error_display", text.isEmpty() ? QString::number(code) : text}}));
}

void VocetRecordControlPlugin::startAssessAndUpload(const QString& sentence,
                                                    const QString& display_text, const Value& eid,
                                                    const Value& qid, int trackIndex,
                                                    bool generateNewToken) {
    const Job job = begin(STATE_ASSESS_AND_UPLOAD, trackIndex);
    // The question is kept whole, since onAssessAndUploadFinish() may have to ask it again with a
    // new token.
    const Assessment assessment{sentence, display_text, eid, qid};
    mAppMessagePipelinePlugin->callAsync(GET_MEDIA_ASSESS_AND_UPLOAD_PARAMS, generateNewToken)
        .then(
            _session, [=, this](const Value& access) { assessAndUpload(job, assessment, access); },
            [this, job] { fail(job, ASSESS_AND_UPLOAD_FINISH); });
}

void VocetRecordControlPlugin::assessAndUpload(Job job, const Assessment& assessment,
                                               const Value& access) {
    job.startTime = rt::clock().wallTime();
    const Value params = Value::object({{"access_token", access["access_token"]},
                                        {"file_ext", "wav"},
                                        {"passport_id", access["passport_id"]},
                                        {"exercise_id", assessment.eid},
                                        {"question_id", assessment.qid},
                                        {"app_name", APP_NAME},
                                        {"display_text", assessment.displayText}});
    // The native code is not used: the verdict rests on the status alone.
    const auto onFinish = [=, this](int, int status, const QString& response) {
        onAssessAndUploadFinish(job, assessment, status, response);
    };
    launch(job, "assess_and_upload_start", ASSESS_AND_UPLOAD_FINISH, [&](AneVocet& vocet) {
        return vocet.assessAndUploadRecord(job.track, assessment.sentence, _session.bind(onFinish),
                                           logProgress, params);
    });
}

void VocetRecordControlPlugin::onAssessAndUploadFinish(const Job& job, const Assessment& assessment,
                                                       int status, const QString& response) {
    using Verdict = VocetStatusCheck::Verdict;
    end(job);
    const Verdict verdict = _statusCheck.judge(status, mIgnoreServeError);
    // Starts over as a new job with a fresh token. This round sends no finish event, so the page
    // still gets just one for its call.
    if (verdict == Verdict::RenewToken)
        return startAssessAndUpload(assessment.sentence, assessment.displayText, assessment.eid,
                                    assessment.qid, job.track, true);

    const bool success = verdict == Verdict::Accept;
    if (!success) alert(VocetUtils::VOCET_ERROR_REMOTE_SERVER);
    const bool hasResponse = success && !response.isEmpty();
    // Without an accepted, non-empty response the answer stays blank, and its fields reach the
    // page as null.
    const VocetAnswer answer = hasResponse ? VocetAnswer::read(response) : VocetAnswer();
    const Value sentence =
        rt::nullIfEmpty(answer.dsrResult ? answer.dsrResult->sentence : QString());
    if (hasResponse)
        recordLogstash(ASSESS_AND_UPLOAD_FINISH,
                       Value::object({{"sentence", sentence},
                                      {"track_index", job.track},
                                      {"result", answer.json},
                                      {"time_cost", rt::clock().wallTime() - job.startTime}}));
    report(ASSESS_AND_UPLOAD_FINISH,
           Value::object({{"success", success},
                          {"dsr_result", answer.dsrResult ? answer.dsrResult->json : nullptr},
                          {"upload_result", rt::nullIfEmpty(answer.uploadResult)},
                          {"sentence", sentence},
                          {"trackIndex", job.track}}));
}

bool VocetRecordControlPlugin::isTrackRecorded(int track, const OnAnswer& callback) {
    // The result says only whether asking failed. On false, the answer is left to the callback.
    return !mVocet || mVocet->isTrackTecorded(track, callback) != Code::NO_ERROR;
}

void VocetRecordControlPlugin::resetTracks(int) {
    if (mVocet) mVocet->trackAllReset();
}

double VocetRecordControlPlugin::getTrackDuration(int track) const {
    return mVocet ? mVocet->getTrackDuration(track) : 0;
}

void VocetRecordControlPlugin::onActive() {
    RecordControlPlugin::onActive();
    // Each held report is sent on a later turn and passes report() again, so it goes back into the
    // queue if the plugin has been deactivated by then.
    mIsActivate = true;
    // The page that listens may be activated after this plugin.
    for (const auto& held : std::exchange(_heldReports, {}))
        rt::clock().after(0, _session, [this, held] { report(held.first, held.second); });
}

void VocetRecordControlPlugin::onDeactive() {
    // Both marks come before the stops: the flag makes report() hold the finish events that the
    // stops cause, and the job number lets onAudioFinish() tell them as interrupted. Uploads and
    // assessments are not stopped, and what they report is held until the return.
    mIsActivate = false;
    _interruptedJob = _lastJob;
    if (mState == STATE_RECORD) stopRecord(mTrackIndex);
    if (mState == STATE_PLAYBACK) stopPlayback(mTrackIndex);
    RecordControlPlugin::onDeactive();
}

void VocetRecordControlPlugin::vocetCheckError(int code, const QString& step) {
    // Logs and informs but does not throw, so the caller goes on and must deal with the code
    // itself. The log and the host's record get each error; the pupil sees only those that have a
    // text.
    if (code == Code::NO_ERROR) return;
    const QString cause = AneVocet::getErrorString(code);
    const QString text = VocetUtils::textForPupil(code);
    logger.error("native error {0}{1}: {2}", {code, " on " + step, cause});
    recordLogstash("error", Value::object({{"error_code", code},
                                           {"error_str", cause},
                                           {"flag", step},
                                           {"error_display", rt::nullIfEmpty(text)}}));
    if (!text.isEmpty()) alert(text);
}

void VocetRecordControlPlugin::alert(const QString& text) {
    // The pupil's choice changes nothing, so the promise is not followed.
    mAppMessagePipelinePlugin->callAsync(
        SHOW_ALERT_PANEL, std::make_shared<AlertPanelVO>(AlertPanelVO::CONFIRM_CANCEL_ALERT, text));
}

void VocetRecordControlPlugin::recordLogstash(const QString& event, Value record,
                                              bool refreshDevice) {
    record.set("record_achieve", "vocet");
    RecordControlPlugin::recordLogstash(event, record, refreshDevice);
}

QString VocetRecordControlPlugin::audio_inputs() {
    // Asked once and kept until recordLogstash() is told to refresh. Without a bridge nothing is
    // kept, so a later call can still ask.
    if (!mAudioInputs && mVocet) mAudioInputs = mVocet->getAudioCurrentInputs().join(' ');
    return mAudioInputs.value_or("");
}

QString VocetRecordControlPlugin::audio_outputs() {
    if (!mAudioOutputs && mVocet) mAudioOutputs = mVocet->getAudioCurrentOutputs().join(' ');
    return mAudioOutputs.value_or("");
}

}  // namespace orvel
