/*
 * Turns the callbacks of an HTTP client into one outcome for each request. Chunks pile up in _data
 * until the client reports the end; then complete chooses the handler by the status, and fail
 * reports a request without an answer. Nothing here empties _data by itself, so clearData must be
 * called before the next request.
 */
#include "clientlib/net/VantuHttpListener.h"

#include "clientlib/net/HttpClientServerErrorEvent.h"
#include "runtime/base/Logger.h"

namespace {

const QString& typeOf(rt::HttpFailure::Kind kind) {
    switch (kind) {
        case rt::HttpFailure::Kind::Timeout:
            return ErrorEvent::TIMEOUT_ERROR;
        case rt::HttpFailure::Kind::Security:
            return ErrorEvent::SECURITY_ERROR;
        // Kinds without a type of their own count as input and output errors.
        default:
            return ErrorEvent::IO_ERROR;
    }
}

}  // namespace

void VantuHttpListener::listenTo(rt::HttpClient& client) {
    client.onData = [this](const QByteArray& chunk) { _data += chunk; };
    client.onComplete = [this](const rt::HttpResponse& response) { complete(response); };
    client.onFail = [this](const rt::HttpFailure& failure) { fail(failure); };
    client.onStatus = [this](const rt::HttpResponse& response) {
        if (onStatus) onStatus(response);
    };
}

void VantuHttpListener::complete(const rt::HttpResponse& response) {
    // A copy, which shares the bytes: they stay valid when the receiver keeps them, sends the next
    // request or ends this listener.
    const QByteArray body = _data;
    // Copied before the call, because a running handler may replace these members or destroy the
    // listener that holds them.
    const auto succeed = onDataComplete;
    const auto fail = onError;
    if (response.isSuccess() && succeed) succeed(body, response);
    if (!response.isSuccess() && fail) fail(std::make_shared<HttpClientServerErrorEvent>(response));
}

void VantuHttpListener::fail(const rt::HttpFailure& failure) {
    static const rt::Logger log("VantuHttpListener");
    const auto error = std::make_shared<ErrorEvent>(typeOf(failure.kind), failure.text, failure.id);
    log.error("http error: {0}", {error->toString()});
    if (const auto call = onError) call(error);
}
