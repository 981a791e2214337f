#pragma once

#include <QString>

/// The proxy that keeps what the lobby shows. Stale data are fetched again when they are next
/// needed.
class ILobbyCache {
public:
    static inline const QString NAME = "lobby_business_proxy";
    virtual ~ILobbyCache() = default;

    /// The current user was exchanged, maybe for the same one.
    virtual void cleanCache() = 0;
    virtual void dirtyHomeworkInfo() = 0;
    virtual void dirtyErrorBankData() = 0;
    virtual void dirtyInviteMsgStatus() = 0;
    virtual void dirtyTodayFinishedHomeworkData() = 0;
    virtual void dirtyRecommendCourseData() = 0;
};
