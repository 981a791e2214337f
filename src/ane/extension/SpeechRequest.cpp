/*
 * Posts recordings as one JSON body and turns whatever comes back into a single outcome. The
 * constructor wires the HTTP callbacks and sends at once; the answer gathers chunk by chunk, and
 * completion, failure and cancelling all meet in end(). An assessment's body is passed on as it
 * came, while an upload's must first prove to hold one address for each recording.
 */
#include "ane/extension/SpeechRequest.h"

#include "ane/extension/VocetErrorCode.h"
#include "runtime/base/Json.h"

#include <algorithm>

namespace ane {

namespace {

constexpr qint64 idleTimeoutMs = 30'000;
/// Minutes of speech take their time on a slow line.
constexpr qint64 timeoutMs = 300'000;

}  // namespace

SpeechRequest::SpeechRequest(Kind kind, const QString& url, const QString& userAgent,
                             const rt::Value& fields)
    : _kind(kind), _recordingCount(fields["recordings"].size()) {
    // The client names the sent bytes first, onProgress the total first, so the two are swapped
    // here.
    _http.onUploadProgress = [this](qint64 sent, qint64 total) { onProgress(total, sent); };
    _http.onData = [this](const QByteArray& chunk) { _body += chunk; };
    _http.onComplete = [this](const rt::HttpResponse& answer) { end(outcomeOf(answer.status)); };
    _http.onFail = [this](const rt::HttpFailure&) { end({VocetErrorCode::POSTER_NETWORK_ERROR}); };

    const QByteArray body = fields.toJson();
    _size = body.size();
    _http.send({.url = url,
                .method = "POST",
                .body = body,
                .headers = {{"Content-Type", "application/json"},
                            {"User-Agent", userAgent.simplified().toUtf8()}},
                .timeoutMs = timeoutMs,
                .idleTimeoutMs = idleTimeoutMs});
}

void SpeechRequest::cancel() {
    _http.cancel();
    end({VocetErrorCode::POSTER_CANCELLED});
}

SpeechRequest::Outcome SpeechRequest::outcomeOf(int status) const {
    const QString body = QString::fromUtf8(_body);
    // Integer division groups the codes: 503 / 100 is 5. Of the rest only 200 counts as success,
    // so a 204 is a request error too.
    if (status / 100 == 5) return {VocetErrorCode::POSTER_SERVER_ERROR, status, body};
    if (status != 200) return {VocetErrorCode::POSTER_REQUEST_ERROR, status, body};
    if (_kind == Kind::Assessment) return {VocetErrorCode::NO_ERROR, status, body};

    // Whoever uploads reads only the code, and would keep a hotspot's login page as an address.
    const std::optional<QString> kept = addresses();
    return {kept ? VocetErrorCode::NO_ERROR : VocetErrorCode::POSTER_REQUEST_ERROR, status,
            kept.value_or(body)};
}

std::optional<QString> SpeechRequest::addresses() const {
    const rt::Value list = rt::jsonOrNull(_body);
    // A body that is no JSON fails at isList. Two recordings answered with one address fail at the
    // count.
    const bool isComplete = list.isList() && std::ssize(list.items()) == _recordingCount &&
                            std::ranges::all_of(list.items(), &rt::Value::isText);
    if (!isComplete) return {};
    // One upload yields the bare address, a list yields a JSON array even when it holds a single
    // address.
    return _kind == Kind::UploadOfOne ? list.at(0).text() : QString::fromUtf8(list.toJson());
}

void SpeechRequest::end(const Outcome& outcome) {
    // Moved out before the call, because the callback may destroy this request and with it the
    // member it would be running from.
    std::exchange(onEnd, {})(outcome);
}

}  // namespace ane
