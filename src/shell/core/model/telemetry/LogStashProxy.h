#pragma once

#include "runtime/facade/Facade.h"
#include "shell/core/model/account/User.h"

#include <memory>

class KidoraErrorEvent;

struct LogCategory {
    static inline const QString STARTUP = "startup";
    static inline const QString LOGIN = "login";
    static inline const QString VOCET_UPLOAD = "vocet_upload";
    static inline const QString PROFILE = "profile";
    static inline const QString RECOVER_LOCAL_LOG = "recover_local_log";
    static inline const QString ERROR_LOG = "error_log";
    static inline const QString WARN_LOG = "warn_log";
    static inline const QString INFO_LOG = "info_log";
    static inline const QString RECOVER_LOG = "recover_log";
};

/// Hands records about the app's use and its troubles to the log collector, each with what is known
/// of the tablet, the pupil and the network.
class LogStashProxy : public rt::Proxy {
public:
    static inline const QString NAME = "LogStashProxy";
    static constexpr int FORMAT_VERSION = 13;
    static inline const QString DB_LOG_KEY = "local_log";
    static inline const QString NO_LOG = "NO_LOG";
    static constexpr qint64 IMMEDIATELY_INTERVAL = 2000;   // ms
    static constexpr qint64 CHECK_CDN_INTERVAL = 600'000;  // ms
    static constexpr int DEFAULT_SEND_INTERVAL = 10;       // s
    /// The host whose addresses go with every record.
    static inline QString SERVER_HOST;

    LogStashProxy();
    ~LogStashProxy() override;
    void onRegister() override;
    void onRemove() override;

    void logError(const QString& errorType, const rt::Value& data = {}, bool immediately = true);
    void logInfo(const QString& infoType, const rt::Value& data = {}, bool immediately = false);
    void logExerciseStep(const QString& step, const rt::Value& data = {});
    /// The step "launched" ends the start-up phase.
    void logStartup(const QString& step, const rt::Value& info = {});
    bool startupEnd() const;
    /// With the failure (a KidoraErrorEvent or a text) that ended the login at this step, if any.
    void logLogin(const QString& step, const rt::Value& failInfo = {});
    /// The cost is in milliseconds.
    void logProfile(const QString& type, double cost, const rt::Value& data = {});
    /// Any other category. Records that go out at once do so at most every two seconds, the others
    /// with the next batch.
    void log(const QString& category, rt::Value data, bool immediately = false);

    /// The account that records belong to from now on.
    void updateUser(const QString& passportId);
    /// Takes over the pupil's province and city.
    void updateUserLocation(const User& user);
    /// Starts sending again after it was given up, with the records that were kept then.
    void checkAndStartLogStash();
    /// Looks up the server's addresses, at most every ten minutes.
    void checkCDNInfo();
    void setServerAddresses(const QStringList& addresses);

private:
    void addCommonFields(rt::Value& data);
    QString netType();
    QString analyseFailure(const rt::Value& failure, const QString& text) const;
    QString storedLog();
    void keepLog(const KidoraErrorEvent& failure);
    void forgetLog(const QString& sentText);

    struct State;
    std::unique_ptr<State> _state;
};
