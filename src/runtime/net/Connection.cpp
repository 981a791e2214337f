#include "runtime/net/Connection.h"

#include <QNetworkInterface>

#include <algorithm>

namespace rt {

namespace {

/// A plugged cable or a modem without a network behind it has at most an address that it gave
/// itself.
bool leadsSomewhere(const QNetworkInterface& interface) {
    constexpr auto ready = QNetworkInterface::IsUp | QNetworkInterface::IsRunning;
    const auto flags = interface.flags();
    if (flags.testFlag(QNetworkInterface::IsLoopBack) || (flags & ready) != ready) return false;
    return std::ranges::any_of(interface.addressEntries(), [](const QNetworkAddressEntry& entry) {
        return !entry.ip().isLinkLocal();
    });
}

bool isFree(const QNetworkInterface& interface) {
    return interface.type() == QNetworkInterface::Wifi ||
           interface.type() == QNetworkInterface::Ethernet;
}

}  // namespace

Connection currentConnection() {
    QList<QNetworkInterface> used = QNetworkInterface::allInterfaces();
    used.removeIf([](const QNetworkInterface& interface) { return !leadsSomewhere(interface); });
    if (used.isEmpty()) return Connection::None;
    return std::ranges::any_of(used, isFree) ? Connection::Free : Connection::Mobile;
}

}  // namespace rt
