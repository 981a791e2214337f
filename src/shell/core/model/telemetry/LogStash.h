#pragma once

#include "runtime/base/Clock.h"
#include "runtime/net/HttpClient.h"
#include "shell/core/model/service/KidoraErrorEvent.h"
#include "shell/core/model/telemetry/LogItem.h"

#include <functional>
#include <list>
#include <memory>
#include <vector>

/// Sends records to the log collector, in batches. It starts with its construction and gives up
/// when a record failed for the eleventh time; until the next start() it drops new records.
class LogStash {
public:
    static inline const QString EVENT_SEND_LOG_TOO_MUCH_FAIL = "EVENT_SEND_LOG_TOO_MUCH_FAIL";
    using Items = std::vector<LogItem::Ptr>;

    /// The interval is in seconds; without one each record is sent at once.
    LogStash(const QString& serverUrl, const QString& token, int sendInterval = 5);
    ~LogStash();

    void logEvent(const LogItem::Ptr& item, bool immediately = false);
    void start();
    void stop();
    void destroy();
    bool isRunning() const { return _isRunning; }

    /// Lets go of what waits to be sent.
    void dropPending() { _pending.clear(); }

    /// It gave up. The data of the failure is the text of all that waits to be sent, as a
    /// MockLogItem can carry it.
    std::function<void(const KidoraErrorEvent::Ptr&)> onTooMuchFail;
    /// The text of a MockLogItem has arrived.
    std::function<void(const QString& text)> onRecoverSuccess;

    /// Written into every record from now on.
    LogOrigin origin;

private:
    struct Batch {
        Items items;
        rt::HttpClient http;
    };
    using Batches = std::list<Batch>;

    void send();
    void succeed(Batches::iterator batch);
    void fail(Batches::iterator batch, const QString& reason);
    static QByteArray textOf(const Items& items);

    QString _url;
    int _sendInterval;
    QString _clientSession;
    bool _isRunning = false;
    rt::Clock::TimerId _timer = 0;
    Items _pending;
    Batches _sending;
    rt::Lifetime _life;
};
