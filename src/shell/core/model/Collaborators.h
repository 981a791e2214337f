#pragma once

#include <QString>

#include <functional>

// What the calls to the servers ask of parts of the shell above them. Those parts implement these
// interfaces and are found through the facade; one that is not registered is left out.

/// Downloads of course packages.
class IDownloadTasks {
public:
    static inline const QString NAME = "proxy_local_storage";
    virtual ~IDownloadTasks() = default;
    virtual void interruptCurtDownloadTask() = 0;
};

/// What the lobby knows from the server. Stale data are fetched again when they are next needed.
class ILobbyBusiness {
public:
    static inline const QString NAME = "lobby_business_proxy";
    virtual ~ILobbyBusiness() = default;
    virtual void dirtyErrorBankData() = 0;
    virtual void dirtyHomeworkInfo() = 0;
    virtual void dirtyInviteMsgStatus() = 0;
    virtual void dirtyTodayFinishedHomeworkData() = 0;
};

/// The mediator that runs the exercise player and the scene engine.
class ISubAppHost {
public:
    static inline const QString NAME = "SubAppMdt";
    virtual ~ISubAppHost() = default;
    virtual bool subAppIsRun() const = 0;
    /// Names the present run in logs; null when there is none.
    virtual QString curtRunDescription() const { return {}; }
    /// The callback runs once the sub-app has gone.
    virtual void forceQuit(const std::function<void()>& callback = {}) = 0;
};
