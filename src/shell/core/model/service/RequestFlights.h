#pragma once

#include "shell/core/model/service/RequestVo.h"

#include <deque>
#include <map>

/// The requests that are under way, one for each address, and those that wait behind them.
class RequestFlights {
public:
    /// The request when it may go now; null when it has to wait.
    RequestVo* start(RequestVo::Ptr vo);
    RequestVo* underWay(const QString& url) const;
    /// The address is free again.
    RequestVo::Ptr land(const QString& url);

    bool hasWaiting(const QString& url) const { return _waiting.contains(url); }
    /// The one that has waited longest, or null.
    RequestVo::Ptr takeWaiting(const QString& url);

private:
    std::map<QString, RequestVo::Ptr> _underWay;
    std::map<QString, std::deque<RequestVo::Ptr>> _waiting;
};
