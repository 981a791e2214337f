/*
 * Answers questions about the network: whether an address can be reached, which IPv4 addresses a
 * host has and which hardware addresses the machine has. The monitor is a loop in which probe()
 * sends a request, answer() records the outcome and books the next probe, and stop() breaks the
 * chain. Host lookups come in two forms: one reports through a callback, the other blocks its
 * caller for a limited time while a thread fills a shared address book.
 */
#include "runtime/net/Network.h"

#include "runtime/base/Clock.h"
#include "runtime/base/Error.h"

#include <QCoreApplication>
#include <QHostInfo>
#include <QNetworkInterface>

#include <condition_variable>
#include <map>
#include <mutex>
#include <netdb.h>
#include <set>
#include <thread>

namespace rt {

namespace {

constexpr qint64 longestProbeMs = 10000;

/// What threads found out about hosts. They share it, as one may run longer than the app.
struct AddressBook {
    std::mutex mutex;
    std::condition_variable changed;
    // Hosts with a thread at work; guarded by the mutex, as are the addresses.
    std::set<QString> pending;
    std::map<QString, QStringList> addresses;
};

/// Waits for the name server. Without Qt, whose parts may be gone when the answer comes.
QStringList resolve(const QString& host) {
    addrinfo wanted{};
    wanted.ai_family = AF_INET;
    // Without a socket type the system would list the same address once for each type.
    wanted.ai_socktype = SOCK_STREAM;
    addrinfo* found = nullptr;
    if (getaddrinfo(host.toUtf8().constData(), nullptr, &wanted, &found) != 0) return {};
    QStringList addresses;
    for (const addrinfo* each = found; each; each = each->ai_next)
        addresses += QHostAddress(each->ai_addr).toString();
    freeaddrinfo(found);
    return addresses;
}

void lookUpInto(const std::shared_ptr<AddressBook>& book, const QString& host) {
    // The slow part runs without the lock, so lookups of other hosts are not held up.
    const QStringList addresses = resolve(host);
    const std::lock_guard lock(book->mutex);
    book->addresses[host] = addresses;
    book->pending.erase(host);
    book->changed.notify_all();
}

}  // namespace

void ReachabilityMonitor::start(qint64 intervalMs) {
    stop();
    // Makes the first answer after a restart count as news, even if it equals the last one from
    // before.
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

void ReachabilityMonitor::dispose() {
    stop();
    EventDispatcher::dispose();
}

void ReachabilityMonitor::probe() {
    HttpRequest request;
    request.url = _url;
    request.timeoutMs = longestProbeMs;
    _http.send(request);
}

void ReachabilityMonitor::answer(bool isAvailable) {
    // Booked before the event goes out, so that a listener that calls stop() does not find a new
    // probe booked behind its back.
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
    // The application object as context brings the report to its thread, and drops it once that
    // object is gone.
    QHostInfo::lookupHost(host, QCoreApplication::instance(), report);
}

QStringList knownAddresses(const QString& host, int longestMs) {
    static const auto book = std::make_shared<AddressBook>();
    std::unique_lock lock(book->mutex);
    // One thread per host at a time: a second caller joins the wait. Once a lookup has ended, the
    // next call starts a fresh one, and returns the older result if that takes longer than
    // longestMs.
    const bool isNew = book->pending.insert(host).second;
    if (isNew) std::thread(lookUpInto, book, host).detach();
    book->changed.wait_for(lock, std::chrono::milliseconds(longestMs),
                           [&] { return !book->pending.contains(host); });
    return book->addresses[host];
}

QStringList hardwareAddresses() {
    QStringList addresses;
    for (const QNetworkInterface& interface : QNetworkInterface::allInterfaces()) {
        // The loopback's is the same on every machine.
        const bool isLoopback = interface.flags().testFlag(QNetworkInterface::IsLoopBack);
        if (!isLoopback) addresses += interface.hardwareAddress().toLower();
    }
    return addresses;
}

}  // namespace rt
