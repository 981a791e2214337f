#include "runtime/net/Network.h"

#include "runtime/base/Clock.h"
#include "runtime/base/Error.h"

#include <QCoreApplication>
#include <QHostInfo>
#include <QNetworkInterface>

namespace rt {

namespace {

constexpr qint64 longestProbeMs = 10000;

}  // namespace

void ReachabilityMonitor::start(qint64 intervalMs) {
    stop();
    _hasAnswer = false;
    _intervalMs = intervalMs;
    _http.onComplete = [this](const HttpResponse& response) { answer(response.isSuccess()); };
    _http.onFail = [this](const HttpFailure&) { answer(false); };
    probe();
}

void ReachabilityMonitor::stop() {
    _life.restart();
    _http.cancel();
}

void ReachabilityMonitor::probe() {
    HttpRequest request;
    request.url = _url;
    request.timeoutMs = longestProbeMs;
    _http.send(request);
}

void ReachabilityMonitor::answer(bool isAvailable) {
    clock().after(_intervalMs, _life, [this] { probe(); });
    const bool isNews = !_hasAnswer || isAvailable != _isAvailable;
    _hasAnswer = true;
    _isAvailable = isAvailable;
    if (isNews) dispatchEventWith("status");
}

void lookUpHost(const QString& host, std::function<void(const QStringList&)> answer) {
    const auto report = [answer = std::move(answer)](const QHostInfo& info) {
        QStringList addresses;
        for (const QHostAddress& address : info.addresses())
            if (address.protocol() == QAbstractSocket::IPv4Protocol)
                addresses += address.toString();
        deliver([&] { answer(addresses); });
    };
    QHostInfo::lookupHost(host, QCoreApplication::instance(), report);
}

QStringList hardwareAddresses() {
    QStringList addresses;
    for (const QNetworkInterface& interface : QNetworkInterface::allInterfaces())
        addresses += interface.hardwareAddress().toLower();
    return addresses;
}

}  // namespace rt
