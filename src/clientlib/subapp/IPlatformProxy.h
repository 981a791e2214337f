#pragma once

#include "clientlib/subapp/SubAppContext.h"
#include "clientlib/subapp/UserData.h"
#include "runtime/base/Value.h"

#include <QString>
#include <QStringList>

#include <functional>
#include <optional>

/// What a sub-app may ask of its host.
class IPlatformProxy {
public:
    using Callback = std::function<void(const rt::Value&)>;
    virtual ~IPlatformProxy() = default;

    /// The sub-app has ended.
    virtual void quit() = 0;
    virtual rt::Value getSessionIdentifier(const QString& type = {}) = 0;

    virtual void showLoading() = 0;
    /// From 0 to 1.
    virtual void updateLoading(double progress) = 0;
    /// The callback runs when the loading screen has gone.
    virtual void closeLoading(std::function<void()> callback = {}) = 0;
    virtual void showWaiting() = 0;
    virtual void closeWaiting() = 0;

    /// Answered later, onFail with a PlatformFailure; the keys stand in SubAppMessageConstant. A
    /// key that the host does not know is never answered.
    virtual void message2platform(const QString& key, const rt::Value& data = {},
                                  Callback callback = {}, Callback onFail = {}) = 0;
    /// Answered at once; null for a key that the host does not know.
    virtual rt::Value message2platformSync(const QString& key, const rt::Value& data = {}) = 0;

    virtual const SubAppContext& context() const = 0;
    virtual QString httpServerUrlBase() const = 0;
    /// Prefixes to strip from addresses of resources inside a course package.
    virtual QStringList dlcDomainPrefixList() const = 0;
    virtual QString toNativePath(const QString& path, int storageDirType) const = 0;
    /// Nothing while nobody is signed in.
    virtual std::optional<UserData> userData() const = 0;
    /// A record for the host's log batches.
    virtual void logstash(const QString& category, const rt::Value& data) = 0;
};

/// The one message that the contract itself defines: the pupil can start.
struct MessageConstants {
    static inline const QString A2P_SUBAPP_LOAD_COMPLETE = "SUBAPP_COMPLETE";
};
