/*
 * Holds one session for each pair of pupil and tablet and looks sessions up by their tokens.
 * signIn reuses or adds the pair's session and flags the pupil's others, which stay in the list,
 * so a lookup still finds them with the flag set. The results point into the vector and may dangle
 * after a later signIn or end.
 */
#include "schoolserver/server/Sessions.h"

#include <QRandomGenerator>

#include <algorithm>

namespace school {

QString newToken() {
    QString token;
    // Each round adds 32 random bits as eight hex digits; without the padding 0x1f would add "1f"
    // instead of "0000001f" and shorten the token.
    for (int i = 0; i < 4; ++i)
        token += QString::number(QRandomGenerator::system()->generate(), 16).rightJustified(8, '0');
    return token;
}

const Session& Sessions::signIn(const QString& passportId, const QString& deviceId) {
    Session* signedIn = nullptr;
    for (Session& session : _sessions) {
        if (session.passportId != passportId) continue;
        if (session.deviceId == deviceId)
            signedIn = &session;
        else
            session.isKickedAway = true;
    }
    if (!signedIn)
        signedIn = &_sessions.emplace_back(Session{passportId, deviceId, newToken(), {}, false});
    // Empty after expire: the session then gets a fresh request token and keeps its login token.
    if (signedIn->requestToken.isEmpty()) signedIn->requestToken = newToken();
    signedIn->isKickedAway = false;
    return *signedIn;
}

const Session* Sessions::withRequestToken(const QString& token) const {
    // Expired sessions hold an empty request token, so an empty argument would match one of them.
    if (token.isEmpty()) return nullptr;
    const auto found = std::ranges::find(_sessions, token, &Session::requestToken);
    return found == _sessions.end() ? nullptr : &*found;
}

const Session* Sessions::withLoginToken(const QString& passportId, const QString& deviceId,
                                        const QString& token) const {
    for (const Session& session : _sessions)
        if (session.passportId == passportId && session.deviceId == deviceId &&
            session.loginToken == token)
            return &session;
    return nullptr;
}

void Sessions::expire(const QString& passportId) {
    for (Session& session : _sessions)
        if (session.passportId == passportId) session.requestToken.clear();
}

void Sessions::end(const QString& passportId) {
    std::erase_if(_sessions, [&](const Session& one) { return one.passportId == passportId; });
}

}  // namespace school
