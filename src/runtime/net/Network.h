#pragma once

#include "runtime/base/EventDispatcher.h"
#include "runtime/net/HttpClient.h"

#include <QString>
#include <QStringList>

#include <functional>

namespace rt {

/// Asks an address again and again whether it can be reached, and sends "status" when the answer
/// changes, the first one included.
class ReachabilityMonitor : public EventDispatcher {
public:
    explicit ReachabilityMonitor(QString url) : _url(std::move(url)) {}
    /// The time passes between an answer and the next question.
    void start(qint64 intervalMs = 20000);
    void stop();
    bool isAvailable() const { return _isAvailable; }
    void dispose() override;

private:
    void probe();
    void answer(bool isAvailable);

    QString _url;
    HttpClient _http;
    qint64 _intervalMs = 0;
    bool _isAvailable = false;
    bool _hasAnswer = false;
    Lifetime _life;
};

/// The IPv4 addresses of a host; empty when it cannot be found. The answer comes later.
void lookUpHost(const QString& host, std::function<void(const QStringList&)> answer);

/// The same at once, as far as it is known after that time. A slower answer is there when asked
/// again.
QStringList knownAddresses(const QString& host, int longestMs);

/// Hardware addresses ("00:1a:…") of the machine's network interfaces, in the system's order.
QStringList hardwareAddresses();

}  // namespace rt
