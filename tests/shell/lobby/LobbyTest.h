#pragma once

#include "shell/constant/NotificationName.h"
#include "shell/core/model/DBProxy.h"
#include "shell/core/model/LoginProxy.h"
#include "shell/lobby/LobbyBusinessProxy.h"
#include "shell/lobby/LobbyMdt.h"
#include "testing/AppTest.h"

/// The app with its lobby open, on a tablet that nobody has signed in on yet.
class LobbyTest : public testing_support::AppTest {
protected:
    static inline const QString WANG = "20150001";  // homework, five entries, two courses
    static inline const QString CHEN = "20150005";  // no school class with a library
    static inline const QString MI = "20150007";    // no class, two invitations

    /// The guest whom a new tablet gets.
    void enterAsGuest() {
        startToFirstPage();
        ASSERT_TRUE(passUntil([this] { return isSignedIn(); }));
        pass(3000);
    }
    void signIn(const QString& passportId) {
        const auto user = std::make_shared<User>();
        user->passportId = passportId;
        user->password = "hello123";
        facade().proxy<LoginProxy>()->userLoginWithPW(user);
        ASSERT_TRUE(passUntil([&] { return isSignedIn() && db().currentUserPassportId() == passportId; }));
        pass(3000);
    }
    bool isSignedIn() const { return db().currentUser() && db().currentUser()->logged; }

    static rt::Facade& facade() { return KidoraFacade::getInstance(); }
    static DBProxy& db() { return *facade().proxy<DBProxy>(); }
    static LobbyBusinessProxy& business() { return *facade().proxy<LobbyBusinessProxy>(); }
    static LobbyMdt& lobby() { return *facade().mediator<LobbyMdt>(); }
    /// A part of the lobby at any depth.
    template <class T = rt::DisplayObject>
    std::shared_ptr<T> part(const QString& name) {
        return std::dynamic_pointer_cast<T>(find(name, *lobby().view()));
    }
};
