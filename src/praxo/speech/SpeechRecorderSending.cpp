// What a SpeechRecorder sends to the school: assessments and uploads.

#include "praxo/speech/SpeechRecorder.h"
#include "runtime/base/Json.h"
#include "runtime/base/Texts.h"

using rt::Value;

namespace praxo::speech {

namespace {

/// None unless the response is a JSON list of texts.
QStringList addressesIn(const QString& response) {
    // The addresses are matched to the tracks by their order, so one empty text discards the whole
    // list.
    const QStringList addresses = rt::textsOf(rt::jsonOrNull(response.toUtf8()));
    return addresses.contains(QString()) ? QStringList() : addresses;
}

}  // namespace

// Both outcomes are bound to _workLife, so neither arrives once the work is abandoned. A refusal
// ends the work, tells the pupil and then calls onRefused.
void SpeechRecorder::askForParams(const QString& key, const Value& data,
                                  std::function<void(const Value&)> onParams,
                                  std::function<void()> onRefused) {
    const auto refuse = _workLife.bind([this, onRefused](const Value&) {
        end();
        tell(VocetUtils::VOCET_ERROR_REMOTE_SERVER, LONG_NOTE);
        onRefused();
    });
    // Without a host the refusal comes before this method returns, so callers must have stored
    // their state by now.
    if (!_app.platformProxy()) return refuse(Value());
    _app.platform().message2platform(key, data, _workLife.bind(std::move(onParams)), refuse);
}

void SpeechRecorder::assess(int track, Sentence sentence, OnAssessed onAssessed) {
    // Has to come first: it cancels a former assessment and sets the track that trackFields and
    // the later steps read.
    begin(Work::Assessment, track);
    _sentence = std::move(sentence);
    _onAssessed = std::move(onAssessed);
    Value fields = trackFields();
    fields.set("sentence", _sentence.assessed);
    vocetLogstash(Event::ASSESS_AND_UPLOAD_START, fields);
    startAssessAndUpload(false);
}

// Sends the stored sentence and track, so it can run a second time with a new token. It leaves out
// begin, which would abandon the assessment that is being repeated.
void SpeechRecorder::startAssessAndUpload(bool generateNewToken) {
    const auto send = [this](const Value& credentials) {
        // Set anew for each sending, so the logged time leaves out the wait for parameters and any
        // earlier try.
        _sentAt = rt::clock().runTime();
        const int refusal = _vocet->assessAndUploadRecord(
            _trackIndex, _sentence.assessed,
            _workLife.bind([this](int code, int status, const QString& response) {
                onAssessFinish(code, status, response);
            }),
            [](qint64 total, qint64 now) {
                logger.info("sent {0} of {1}", {now, total});
            },
            assessParams(credentials));
        // A refused start is reported as an assessment without an answer.
        if (checkError(refusal, Event::ASSESS_AND_UPLOAD_START)) finishAssessment({});
    };
    askForParams(Message::A2P_LEARN_GET_ASSESS_AND_UPLOAD_PARAMS, generateNewToken, send,
                 [this] { finishAssessment({}); });
}

Value SpeechRecorder::assessParams(const Value& credentials) const {
    const RAMetaDataVo& data = _metaData.at(_trackIndex);
    const bool isDialogue = _kind == Kind::Dialogue;
    Value params = Value::object({{"access_token", credentials["access_token"]},
                                  {"passport_id", credentials["passport_id"]},
                                  {"file_ext", "wav"},
                                  {"exercise_id", _app.status().getCurtExe()->exerciseData.code},
                                  {"question_id", data.question_id},
                                  {"app_name", isDialogue ? "read_aloud_dialog" : "read_aloud"},
                                  {"display_text", _sentence.shown}});
    if (isDialogue) params.set("component_id", data.component_id);
    return params;
}

void SpeechRecorder::onAssessFinish(int code, int status, const QString& response) {
    logger.info("assessment ends with {0}, status {1}", {code, status});
    // The status is judged before the code, so an expired token leads to another try without an
    // error being shown.
    const auto verdict = _statusCheck.judge(status, true);
    if (verdict == VocetStatusCheck::Verdict::RenewToken) return startAssessAndUpload(true);
    if (verdict == VocetStatusCheck::Verdict::Reject) return reject(code, status);

    // POSTER_SERVER_ERROR skips checkError, and the response is still read. RECORD_CANCELLED is
    // logged but not taken as a failure. A Dialogue reads the response even after a failure, so
    // its answer may lack a result.
    const bool hasFailed = code != Code::POSTER_SERVER_ERROR &&
                           checkError(code, Event::ASSESS_AND_UPLOAD_FINISH) &&
                           code != Code::RECORD_CANCELLED;
    if (hasFailed && _kind != Kind::Dialogue) return finishAssessment({});
    VocetAnswer answer = VocetAnswer::read(response);
    // Copied into the result because the kinds other than Dialogue log that part alone, not the
    // whole answer.
    if (answer.dsrResult) answer.dsrResult->json.set("upload_result", answer.json["upload_result"]);
    logAssessment(answer);
    finishAssessment(answer);
}

void SpeechRecorder::reject(int code, int status) {
    _app.showMessage(VocetUtils::VOCET_ERROR_REMOTE_SERVER);
    // A Dialogue shows the message but writes no error record.
    if (_kind != Kind::Dialogue)
        logError(code, code ? AneVocet::getErrorString(code) : QString(),
                 Event::ASSESS_AND_UPLOAD_FINISH, Value::object({{"status_Code", status}}));
    finishAssessment({});
}

void SpeechRecorder::logAssessment(const VocetAnswer& answer) {
    // A Dialogue logs its whole answer even without a result; the others have nothing to log then.
    if (_kind != Kind::Dialogue && !answer.dsrResult) return;
    Value fields = trackFields();
    fields.set("sentence", _sentence.assessed);
    fields.set("displaySentence", _sentence.shown);
    fields.set("result", _kind == Kind::Dialogue ? answer.json : answer.dsrResult->json);
    fields.set("time_cost", rt::clock().runTime() - _sentAt);
    vocetLogstash(Event::ASSESS_AND_UPLOAD_FINISH, fields);
}

void SpeechRecorder::finishAssessment(const std::optional<VocetAnswer>& answer) {
    end();
    // Taken out before the call, so the callback can start the next assessment and store its own
    // _onAssessed.
    std::exchange(_onAssessed, {})(answer);
}

void SpeechRecorder::upload(Upload upload) {
    begin(Work::Upload, upload.trackIndex);
    askForParams(
        Message::A2P_LEARN_GET_UPLOAD_PARAMS, {},
        [this, upload](const Value& params) { sendTracks(params, upload); }, upload.onRefused);
}

void SpeechRecorder::sendTracks(const Value& params, const Upload& upload) {
    const auto finish = [this, upload](int code, int, const QString& response) {
        end();
        // The caller gets an empty list here, just as for a response that holds no usable
        // addresses.
        if (checkError(code, Event::UPLOAD_FINISH)) return upload.onFinish({});
        Value fields = trackFields();
        fields.set("result", response);
        fields.set("time_cost", rt::clock().runTime() - _sentAt);
        vocetLogstash(Event::UPLOAD_FINISH, fields);
        upload.onFinish(addressesIn(response));
    };
    const auto progress = [upload](qint64 total, qint64 now) {
        // A total of 0 gives no ratio and is passed over; 50 of 200 reports 0.25.
        if (total > 0) upload.onProgress(double(now) / double(total));
    };
    QList<int> tracks;
    Value indices = Value::list();
    // With three tracks both lists hold 0, 1, 2: one goes to the AneVocet, the other into the log.
    for (int track = 0; track < std::ssize(_metaData); ++track) {
        tracks.append(track);
        indices.append(track);
    }
    vocetLogstash(Event::UPLOAD_START, upload.logsEveryTrack
                                           ? Value::object({{"track_index", indices}})
                                           : trackFields());
    _sentAt = rt::clock().runTime();
    const int refusal =
        _vocet->uploadRecord(tracks, _workLife.bind(finish), _workLife.bind(progress), params);
    // A refusal ends the work at once and reports no addresses.
    if (!checkError(refusal, Event::UPLOAD_START)) return;
    end();
    upload.onFinish({});
}

}  // namespace praxo::speech
