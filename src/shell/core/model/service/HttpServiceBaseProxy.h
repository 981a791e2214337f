#pragma once

#include "runtime/facade/Facade.h"
#include "shell/core/model/service/KidoraErrorEvent.h"
#include "shell/core/model/service/RequestVo.h"
#include "shell/core/model/service/ResponseCache.h"

#include <QString>
#include <QStringList>

#include <functional>
#include <memory>

namespace rt {
struct HttpResponse;
}
class VantuHttpService;
struct ServiceCall;

/// The request layer under the table of server calls. One request for each address is under way at
/// a time, later ones wait; transport failures are tried again; central error codes are handled
/// here once.
class HttpServiceBaseProxy : public rt::Proxy {
public:
    static constexpr int DEFAULT_TIMEOUT = RequestVo::DEFAULT_TIMEOUT;

    // Sent with every request.
    static inline QString VERSION_CODE = " ";
    static inline QString PLATFORM_CODE = " ";

    explicit HttpServiceBaseProxy(const QString& name);
    ~HttpServiceBaseProxy() override;
    void onRegister() override;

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
    const ServerSession& session() const;
    void setSession(const ServerSession& session);
    QString requestToken() const { return session().requestToken; }
    void setHttpLogLevel(const QString& level);

    /// Milliseconds since 1970 on the server's clock.
    qint64 getCurtTime() const;
    /// The next answer sets the offset to the server's clock again while this is false.
    bool hasSyncServerTime = false;

    /// Whether the pupil waits for what `send` asks for, and for what follows from the answers. If
    /// she does not, she is not told when it fails.
    void sendAwaited(bool isAwaited, const std::function<void()>& send);

    /// The heartbeat that keeps the login alive.
    void startHoldLink();
    void stopHoldLink();

    // Forget kept answers: those of one call, or all.
    void dirtyReqCacheByApi(const QString& api);
    void dirtyAllReqCacheByType(const QString& type = ResponseCache::REQ_TYPE_ALL);

    /// Lower-case hexadecimal SHA-256 of the text.
    static QString enCode(const QString& plaintext);

protected:
    using Options = RequestVo::Options;
    void sendGetRequest(const QString& url, const OnSuccess& onSuccess, const OnFail& onFail,
                        rt::Value queryMap, Options options);
    void sendPostRequest(const QString& url, const OnSuccess& onSuccess, const OnFail& onFail,
                         rt::Value body, Options options);

    // The same for answers that are kept. `profileName` names the time measurement that is told of
    // a kept answer.
    void sendGetRequestUseCache(const QString& url, const OnSuccess& onSuccess,
                                const OnFail& onFail, const rt::Value& queryMap,
                                const QString& profileName, Options options);
    void sendPostRequestUseCache(const QString& url, const OnSuccess& onSuccess,
                                 const OnFail& onFail, const rt::Value& body,
                                 const QString& profileName, Options options);
    ResponseCache& requestCache();

    virtual QString API_HOLD_ON() const { return ""; }
    /// Addresses whose failures are ignored.
    virtual QStringList ignore_apis() const { return {}; }

private:
    bool sendRequestByVo(RequestVo::Ptr vo);
    void sendInTurn(RequestVo::Ptr vo);
    void addCommonFields(RequestVo& vo) const;
    VantuHttpService& createCommonService(const RequestVo& vo);
    void nextPendingRequest(const QString& url);
    void retryCurtRequest(const QString& url);

    ServiceCall describe(const RequestVo& vo) const;
    void answered(const QString& url, const rt::Value& body, const rt::HttpResponse& response);
    void failed(const QString& url, const ErrorEvent::Ptr& event);
    void failForGood(const QString& url, const ErrorEvent::Ptr& event);
    bool isQuiet(const RequestVo& vo) const;

    bool answerFromCache(const QString& url, const QString& key, const OnSuccess& onSuccess,
                         const QString& profileName);
    OnSuccess keeping(const QString& url, const QString& key, const OnSuccess& onSuccess);

    struct State;
    std::unique_ptr<State> _state;
};
