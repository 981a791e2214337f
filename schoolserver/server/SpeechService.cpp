/*
 * Takes recordings over HTTP, either to keep them as files or to score them against a sentence.
 * answer chooses between upload, which keeps a whole list, and process, which takes a single
 * recording and keeps it, scores it or both. The checks throw a Refusal, which answer turns into a
 * reply with its status. Scoring runs on a thread pool, and its reply comes back through the event
 * loop of the receiver's thread.
 */
#include "schoolserver/server/SpeechService.h"

#include "runtime/base/Errand.h"
#include "runtime/base/Error.h"
#include "runtime/base/Logger.h"
#include "schoolserver/assessment/Assessment.h"
#include "schoolserver/assessment/Words.h"

namespace school {

namespace {

const rt::Logger log("speech");

const QString processPath = "/qm/upload/process_audio";
const QString uploadPath = "/qm/ugc/upload";

/// Ten minutes, as the app records them.
constexpr qsizetype largestRecording = 20'000'000;
constexpr qsizetype longestText = 4000;
constexpr int lowestRate = 8000;
constexpr int highestRate = 48000;
/// Each of them keeps three processors busy.
constexpr int takesAtOnce = 2;

/// Its id is the HTTP status.
class Refusal : public rt::Error {
public:
    Refusal(int status, const QString& reason) : Error(reason, status) {}
};

// A Refusal passes on its own status and reason. Any other error is logged in full, while the
// client gets a 500 with a general text.
Reply replyTo(const rt::Error& error) {
    const bool isOurFault = !dynamic_cast<const Refusal*>(&error);
    if (isOurFault) log.error("{0}", {error.message()});
    const QString reason = isOurFault ? "the service has failed" : error.message();
    return {.status = isOurFault ? 500 : error.id(),
            .body = rt::Value::object({{"error", reason}}).toJson()};
}

rt::Pcm takeOf(const rt::Value& recording) {
    const QString base64 = recording.text();
    if (base64.isEmpty()) throw Refusal(400, "the recording is empty");
    // Four Base64 characters carry three bytes, so the size is known before the costly decoding:
    // 26,666,668 characters give 20,000,001 bytes and are refused.
    if (base64.size() / 4 * 3 > largestRecording) throw Refusal(413, "the recording is too large");
    std::optional<rt::Pcm> take = rt::Pcm::fromWav(QByteArray::fromBase64(base64.toLatin1()));
    if (!take || take->sampleRate < lowestRate || take->sampleRate > highestRate)
        throw Refusal(415, "the recording is no wav file of 16 bits and 8 to 48 kHz");
    if (take->isEmpty()) throw Refusal(400, "the recording is empty");
    return std::move(*take);
}

// One bad recording throws and so refuses the whole list, before upload has kept any of it.
std::vector<rt::Pcm> takesOf(const Request& request) {
    const rt::Value recordings = request.fields["recordings"];
    std::vector<rt::Pcm> takes;
    for (const rt::Value& recording : recordings.items())
        takes.push_back(takeOf(recording));
    if (takes.empty()) throw Refusal(400, "there is no recording");
    return takes;
}

void checkText(const QString& sentence) {
    if (sentence.size() > longestText) throw Refusal(413, "the sentence is too long");
    // Without an English word there would be nothing to score the take against.
    if (wordsOf(sentence).isEmpty()) throw Refusal(400, "the sentence has no English word");
}

/// What was not asked for is left out.
Reply processed(const QString& address, const std::optional<Assessment>& assessment) {
    rt::Value answer = rt::Value::object();
    if (!address.isEmpty()) answer.set("upload_result", address);
    if (assessment) answer.set("dsr_result", QString::fromUtf8(assessment->toValue().toJson()));
    return {.body = answer.toJson()};
}

}  // namespace

SpeechService::SpeechService(School& school, Files& files) : _school(school), _files(files) {
    _scorers.setMaxThreadCount(takesAtOnce);
}

SpeechService::~SpeechService() {
    // Drops the takes that still wait, which then get no response. The pool's own destructor waits
    // for those already running.
    _scorers.clear();
}

bool SpeechService::serves(const Request& request) {
    // Pictures go to the same address, with a "validate_key".
    const bool isRecording = request.path == uploadPath && request.fields.has("token");
    return request.method == "POST" && (isRecording || request.path == processPath);
}

// upload and process do their checks and their writing before they respond, so a failure caught
// here is the first response to the request.
void SpeechService::answer(const Request& request, const Respond& respond) {
    try {
        if (request.path == uploadPath)
            respond(upload(request));
        else
            process(request, respond);
    } catch (const rt::Error& error) {
        respond(replyTo(error));
    }
}

Reply SpeechService::upload(const Request& request) {
    checkToken(request, "token");
    if (request.fields["game_name"].text().isEmpty()) throw Refusal(400, "there is no game_name");
    rt::Value addresses = rt::Value::list();
    for (const rt::Pcm& take : takesOf(request))
        addresses.append(keep(request, take));
    return {.body = addresses.toJson()};
}

// The checks come before keep, so that a refused request leaves no file behind.
void SpeechService::process(const Request& request, const Respond& respond) {
    const bool isToKeep = request.fields["upload"].toText() == "true";
    // A plain assessment names nobody and leaves nothing behind.
    const bool isPlain =
        !isToKeep && !request.fields.has("access_token") && !request.fields.has("passport_id");
    if (!isPlain) checkToken(request, "access_token");
    std::vector<rt::Pcm> takes = takesOf(request);
    if (takes.size() > 1) throw Refusal(400, "there is more than one recording");
    // Scoring is the default: only "false" turns it off, while keeping needs an explicit "true".
    const bool isToScore = request.fields["recognize"].toText() != "false";
    const QString sentence = request.fields["sentence"].text();
    if (isToScore) checkText(sentence);

    // Must come before score, which takes the recording away by move.
    const QString address = isToKeep ? keep(request, takes[0]) : QString();
    if (isToScore)
        score(std::move(takes[0]), sentence, address, respond);
    else
        respond(processed(address, {}));
}

void SpeechService::score(rt::Pcm take, const QString& sentence, const QString& address,
                          const Respond& respond) {
    // Both lambdas below share it, so it lives until the response has run or been dropped.
    const auto errand = std::make_shared<rt::Errand>("scoring a take");
    _scorers.start([this, take = std::move(take), sentence, address, respond, errand] {
        // A function instead of a finished reply, so that the JSON and the log entry are made on
        // the receiver's thread and only assess runs on the pool's.
        std::function<Reply()> reply;
        try {
            reply = [address, result = assess(take, sentence)] {
                return processed(address, result);
            };
        } catch (const std::exception& error) {
            reply = [failure = rt::Error(error.what())] { return replyTo(failure); };
        }
        // The receiver belongs to another thread, so the call is queued there and respond does not
        // run on the pool's thread.
        QMetaObject::invokeMethod(&_receiver, [respond, reply, errand] { respond(reply()); });
    });
}

// The key must belong to the very pupil that "passport_id" names; another pupil's valid key gets a
// 401 too. keep relies on this, as it files the take under that id.
void SpeechService::checkToken(const Request& request, const char* field) {
    const Pupil* pupil = _school.ownerOfKey(request.fields[field].text());
    if (!pupil || pupil->passportId != request.fields["passport_id"].toText())
        throw Refusal(401, "invalid token");
}

QString SpeechService::keep(const Request& request, const rt::Pcm& take) {
    const QString path =
        _files.keepWork(request.fields["passport_id"].toText(), take.toWav(), "wav");
    // A plain Error, not a Refusal, so the client sees a 500.
    if (path.isEmpty()) throw rt::Error("a recording could not be written");
    return request.baseUrl() + path;
}

}  // namespace school
