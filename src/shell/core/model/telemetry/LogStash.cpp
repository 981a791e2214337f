/*
 * Gathers records in _pending and posts them as one JSON array, by timer or at once. Each send()
 * moves all that waits into a batch with its own HTTP client, so several can be under way. Success
 * gives pooled records back to the factory; failure puts the batch back into _pending, until a
 * record has failed too often and the owner is handed the text of all that waits.
 */
#include "shell/core/model/telemetry/LogStash.h"

#include "runtime/base/Logger.h"
#include "shell/core/model/telemetry/LogItemFactory.h"
#include "shell/utils/DataUtil.h"

#include <ranges>

namespace {

const rt::Logger logger("LogStash");

constexpr int maxRetryTimes = 10;
constexpr qint64 silenceTimeoutMs = 30'000;
constexpr int sessionLength = 10;

}  // namespace

LogStash::LogStash(const QString& serverUrl, const QString& token, int sendInterval)
    : _url(serverUrl + "/1/" + token + "/data_array"),
      _sendInterval(sendInterval),
      _clientSession(DataUtil::generateRandomString(sessionLength)) {
    start();
}

LogStash::~LogStash() = default;

void LogStash::start() {
    // Calling start() twice leaves one timer, and an interval of 0 sets none.
    if (_sendInterval > 0 && !_timer)
        _timer = rt::clock().every(_sendInterval * 1000, _life, [this] { send(); });
    _isRunning = true;
}

void LogStash::stop() {
    rt::clock().cancel(std::exchange(_timer, 0));
    _isRunning = false;
}

void LogStash::destroy() {
    stop();
    _pending.clear();
    _sending.clear();
}

void LogStash::logEvent(const LogItem::Ptr& item, bool immediately) {
    if (!_isRunning) return;
    // Copied at this moment, so a later change of the origin leaves the waiting records as they
    // are.
    item->origin = origin;
    item->setClientSession(_clientSession);
    if (rt::Logger::level() == rt::LogLevel::Debug) logger.debug("{0}", {item->toBriefString()});
    _pending.push_back(item);
    if (immediately || _sendInterval <= 0) send();
}

/// The newest record comes first.
QByteArray LogStash::textOf(const Items& items) {
    // Records A, B, C become "C,B,A". The text of a MockLogItem is already objects with commas
    // between them and so fits into the same array.
    QByteArrayList texts;
    for (const LogItem::Ptr& item : std::views::reverse(items))
        texts += item->toJsonString();
    return texts.join(',');
}

void LogStash::send() {
    if (_pending.empty()) return;
    // The callbacks hold this iterator; in a std::list it stays valid while other batches come and
    // go.
    const auto batch = _sending.emplace(_sending.end());
    batch->items = std::exchange(_pending, {});

    batch->http.onComplete = [this, batch](const rt::HttpResponse& response) {
        if (response.isSuccess()) return succeed(batch);
        fail(batch, "HTTP " + QString::number(response.status));
    };
    batch->http.onFail = [this, batch](const rt::HttpFailure& failure) {
        // The address holds the collector's token.
        fail(batch, QString(failure.text).replace(rt::publicAddress(_url), "log collector"));
    };
    rt::HttpRequest request{_url, "POST", "[" + textOf(batch->items) + "]"};
    request.headers = {{"Content-Type", "application/json;charset=utf-8"}};
    request.idleTimeoutMs = silenceTimeoutMs;
    batch->http.send(request);
    logger.debug("SEND");
}

void LogStash::succeed(Batches::iterator batch) {
    logger.debug("send log success!!");
    // Taken out first, because erase() destroys the batch.
    const Items items = std::move(batch->items);
    _sending.erase(batch);
    for (const LogItem::Ptr& item : items) {
        if (item->useObjectPool)
            LogItemFactory::INSTANCE().objectReturn(item);
        else if (item->category == "recover_log" && onRecoverSuccess)
            onRecoverSuccess(item->data.text());
    }
}

void LogStash::fail(Batches::iterator batch, const QString& reason) {
    logger.debug("send log failed!!");
    bool givesUp = false;
    for (const LogItem::Ptr& item : batch->items) {
        // The count is tested before it is raised: it is 0 at the first failure and 10 at the
        // eleventh.
        givesUp |= item->retryTimes >= maxRetryTimes;
        ++item->retryTimes;
        _pending.push_back(item);
    }
    _sending.erase(batch);
    if (!givesUp) return;

    stop();
    const auto failure = std::make_shared<KidoraErrorEvent>(EVENT_SEND_LOG_TOO_MUCH_FAIL, reason);
    failure->data = QString::fromUtf8(textOf(_pending));
    // Unless the callback drops them, the records stay in _pending and go out after the next
    // start().
    if (onTooMuchFail) onTooMuchFail(failure);
}
