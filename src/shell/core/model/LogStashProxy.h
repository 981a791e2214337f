#pragma once

#include "runtime/facade/Facade.h"
#include "shell/core/model/User.h"

#include <memory>

/// Hands records about the app's use and its troubles to the log collector.
class LogStashProxy : public rt::Proxy {
public:
    static inline const QString NAME = "LogStashProxy";
    /// The host whose addresses go with every record.
    static inline QString SERVER_HOST;

    LogStashProxy();
    ~LogStashProxy() override;
    void onRegister() override;
    void onRemove() override;

    void logError(const QString& errorType, const rt::Value& data = {}, bool immediately = true);
    void logInfo(const QString& infoType, const rt::Value& data = {}, bool immediately = false);
    /// The step "launched" ends the start-up phase.
    void logStartup(const QString& step, const rt::Value& info = {});
    bool startupEnd() const;
    void logLogin(const QString& step, const rt::Value& info = {});
    void logProfile(const QString& name, const rt::Value& data);
    /// Any other category.
    void log(const QString& category, const rt::Value& data, bool immediately = false);

    /// The account that records belong to from now on.
    void updateUser(const QString& passportId);
    void setServerAddresses(const QStringList& addresses);

private:
    struct State;
    std::unique_ptr<State> _state;
};
