#pragma once

#include "clientlib/net/BusinessLogicErrorEvent.h"
#include "clientlib/net/VantuHttpService.h"

#include <map>

namespace praxo {

/// For developers: fetches a unit's exercises straight from the server, for a player that runs
/// alone in the simulator.
class LearningsServiceProxy {
public:
    using Callback = std::function<void(const rt::Value&)>;
    using FailHandler = std::function<void(const BusinessLogicErrorEvent&)>;

    /// The host's address ends with a slash.
    explicit LearningsServiceProxy(QString debugApiHost) : _host(std::move(debugApiHost)) {}

    static bool webConnected();
    /// A package record; null when the second of its two requests fails.
    void getExeDataByUnitId(int unitId, const Callback& callback, const FailHandler& failHandler);
    /// A package record, or null.
    void getExeDataByExeIds(const rt::Value& ids, const Callback& callback);
    /// The ids of all its packages in order, or null.
    void getExeIds(int unitId, const Callback& callback);

private:
    void requestIds(int unitId, const Callback& callback, const FailHandler& failHandler);
    void post(const QString& call, const rt::Value& body, const Callback& callback,
              const FailHandler& failHandler);

    QString _host;
    std::map<QString, VantuHttpService> _services;
};

}  // namespace praxo
