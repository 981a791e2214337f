#pragma once

#include "runtime/facade/Facade.h"
#include "shell/core/model/KidoraErrorEvent.h"

#include <QString>
#include <QStringList>

#include <functional>
#include <memory>

/// The request layer under the table of server calls. One request for each address is under way at
/// a time, later ones wait; transport failures are tried again; central error codes are handled
/// here once.
class HttpServiceBaseProxy : public rt::Proxy {
public:
    static constexpr int DEFAULT_TIMEOUT = 25000;  // ms

    explicit HttpServiceBaseProxy(const QString& name);
    ~HttpServiceBaseProxy() override;

    /// Whether the network is up. When it is not, the callback gets the failure, and the pupil is
    /// told once for each spell without network (or, with forceMsg, each time).
    bool checkWebConnected(const OnFail& failCallback = {}, bool forceMsg = false);
    /// Asks the pupil before something large goes over mobile data.
    void checkUseWifiConnected(const std::function<void(bool)>& callback,
                               const QString& noWifiWarnMsg);
    bool webConnected();
    bool wifiConnected();
    QString netType();

    QString deviceId();
    QString requestToken() const;
    void setRequestToken(const QString& token);
    void setHttpLogLevel(const QString& level);

    /// Milliseconds since 1970 on the server's clock.
    qint64 getCurtTime() const;
    /// The next answer sets the offset to the server's clock again while this is false.
    bool hasSyncServerTime = false;

    /// The heartbeat that keeps the login alive.
    void startHoldLink();
    void stopHoldLink();

    /// Lower-case hexadecimal SHA-256 of the text.
    static QString enCode(const QString& plaintext);

protected:
    struct Options {
        bool withToken = true;
        int timeout = DEFAULT_TIMEOUT;
        /// A failure of the transport is neither tried again nor shown.
        bool ignoreFailed = false;
    };
    void sendGetRequest(const QString& url, const OnSuccess& onSuccess, const OnFail& onFail,
                        rt::Value queryMap, Options options);
    void sendPostRequest(const QString& url, const OnSuccess& onSuccess, const OnFail& onFail,
                         rt::Value body, Options options);

    virtual QString API_HOLD_ON() const { return ""; }
    /// Addresses whose failures are ignored.
    virtual QStringList ignore_apis() const { return {}; }

private:
    struct State;
    std::unique_ptr<State> _state;
};
