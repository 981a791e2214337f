#pragma once

#include "schoolserver/courses/Records.h"

#include <QString>

#include <vector>

namespace school {

/// A pupil's login on one tablet.
struct Session {
    QString passportId;
    QString deviceId;
    QString loginToken;
    QString requestToken;
    /// The pupil signed in on another tablet since.
    bool isKickedAway = false;

    bool operator==(const Session&) const = default;

    template <class Self, class Field>
    static void fields(Self& self, Field&& field) {
        field("passport_id", self.passportId);
        field("device_id", self.deviceId);
        field("login_token", self.loginToken);
        field("request_token", self.requestToken);
        field("is_kicked_away", self.isKickedAway);
    }
};

/// Who is signed in where. A repeated login on the same tablet gets the same tokens, so that an
/// answer that was lost on the way costs nothing.
class Sessions {
public:
    const Session& signIn(const QString& passportId, const QString& deviceId);

    // Both answer null for a token that is unknown or no longer good.
    const Session* withRequestToken(const QString& token) const;
    const Session* withLoginToken(const QString& passportId, const QString& deviceId,
                                  const QString& token) const;

    /// The pupil's request tokens are no longer good; the login tokens still are.
    void expire(const QString& passportId);
    /// None of the pupil's tokens is good any more.
    void end(const QString& passportId);

    bool operator==(const Sessions&) const = default;

    template <class Self, class Field>
    static void fields(Self& self, Field&& field) {
        field("sessions", self._sessions);
    }

private:
    std::vector<Session> _sessions;
};

/// 32 digits that nobody can guess.
QString newToken();

}  // namespace school
