#pragma once

#include "runtime/facade/Facade.h"

#include <QString>

/// One attempt at a server call.
struct ServiceCall {
    QString api;  // its address without the query
    int retryTimes = 0;
    qint64 sentAt = 0;  // run time
    double cost = 0;    // ms, without the time in the background
    /// The pupil whose login it was made with; empty for a call that needs none.
    QString passportId = {};
    /// Another login has taken the place of the one that it was made for.
    bool isSessionOver = false;
    bool isAwaited = true;
};

/// The records that server calls leave with the log collector.
class ServiceLog {
public:
    explicit ServiceLog(const rt::Facade& facade) : _facade(facade) {}

    void begin(const QString& api) const;
    void success(const ServiceCall& call) const;
    /// The error is logged as it is: it must not hold the fields of the request.
    void serviceErrorLog(const ServiceCall& call, const QString& errorType,
                         const QString& error) const;
    void serviceInfoLog(const QString& infoType) const;

private:
    void end(const ServiceCall& call, const rt::Value& result) const;

    const rt::Facade& _facade;
};
