#pragma once

#include "shell/core/model/database/DBProxy.h"
#include "shell/lobby/LobbyBusinessProxy.h"
#include "shell/lobby/LobbyMdt.h"
#include "testing/AppTest.h"

/// The app with its lobby open, on a tablet that nobody has signed in on yet.
class LobbyTest : public testing_support::AppTest {
protected:
    static inline const QString WANG = "20150001";  // two classes, one of them with a library
    static inline const QString CHEN = "20150005";  // a class without one
    static inline const QString MI = "20150007";    // no class yet, two invitations

    /// As the guest whom a new tablet gets.
    void enterLobby();
    void signIn(const QString& passportId);
    /// As the device reports it from now on.
    void setNetwork(bool hasNetwork);
    bool isSignedIn() { return db().currentUser() && db().currentUser()->logged; }
    /// Whether the spinner takes every touch.
    bool isWaiting();

    DBProxy& db() { return *facade().proxy<DBProxy>(); }
    LobbyBusinessProxy& business() { return *facade().proxy<LobbyBusinessProxy>(); }
    LobbyMdt& lobby() { return *facade().mediator<LobbyMdt>(); }

    /// A part of the screen at any depth.
    template <class T = rt::DisplayObject>
    std::shared_ptr<T> part(const QString& name) {
        return std::dynamic_pointer_cast<T>(find(name, *screen.stage()));
    }
    void tapOn(const QString& name);

    /// Where the pupil was led, and what was said to him, since the last question.
    QStringList news();

private:
    class Reporter;
    std::shared_ptr<Reporter> _reporter;
};
