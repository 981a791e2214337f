#pragma once

#include "runtime/facade/Facade.h"
#include "shell/core/model/account/User.h"
#include "shell/core/model/navigation/MessageVo.h"
#include "shell/core/model/service/KidoraErrorEvent.h"

#include <QString>

#include <functional>

/// Whether the tablet is online, and what the pupil is told and asked about it. While it is
/// online, the device is asked every 20 seconds at most.
class NetworkCheck {
public:
    explicit NetworkCheck(rt::Facade& facade) : _facade(facade) {}

    bool webConnected();
    bool wifiConnected();
    /// "wifi", "3g" for any other connection, or "offline".
    QString netType();

    bool checkWebConnected(const OnFail& failCallback, bool forceMsg);
    void checkUseWifiConnected(const std::function<void(bool)>& callback,
                               const QString& noWifiWarnMsg);

private:
    void reCheckNetStatus();
    void reCheckWhenOld();
    void warn(const MessageVo::Ptr& message) const;
    void warnOffline() const;
    void askForMobileData(const User::Ptr& user, const std::function<void(bool)>& callback,
                          const QString& text);
    void rememberChoice(const User::Ptr& user, bool ignoresWarning) const;

    rt::Facade& _facade;
    bool _isConnected = true;
    bool _isWifi = true;
    bool _wasConnected = true;  // the last time that a call needed the network
    qint64 _lastCheckTime = 0;
    rt::Lifetime _life;
};
