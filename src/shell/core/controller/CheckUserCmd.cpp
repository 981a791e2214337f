/*
 * Answers two kinds of notification. COMMAND_CHECK_USER goes through checkUser(), which runs the
 * continuation for a signed-in user, tries the automatic login or asks for the password; any other
 * name checks the last user and hands the outcome to the callback.
 */
#include "shell/core/controller/CheckUserCmd.h"

#include "shell/constant/NotificationName.h"
#include "shell/core/model/account/LoginProxy.h"
#include "shell/core/model/database/DBProxy.h"
#include "shell/core/model/service/ServiceProxy.h"

void CheckUserCmd::execute(const rt::Notification& notification) {
    const rt::Value& callback = notification.body;
    if (notification.name == NotificationName::COMMAND_CHECK_USER)
        return checkUser(callback, notification.type);
    facade().proxy<DBProxy>()->checkLastUser(
        [callback](const KidoraErrorEvent::Ptr& failure) { callback.call({failure}); });
}

void CheckUserCmd::checkUser(const rt::Value& continuation, const QString& loginType) {
    const auto db = facade().proxy<DBProxy>();
    const User::Ptr user = db->currentUser();
    const auto askForPassword = [=, &facade = facade()] {
        facade.sendNotification(NotificationName::LOGIN, continuation, loginType);
    };
    // Serves as both callbacks of the automatic login, since the failure tells the outcome. It
    // holds a copy of the continuation, because the answer may come after the notification is
    // gone.
    const auto ended = [=](const KidoraErrorEvent::Ptr& failure) {
        if (failure)
            askForPassword();
        else
            continuation.call();
    };
    const auto hasToken = [&] {
        return !facade().proxy<ServiceProxy>()->getLoginToken(user->passportId).isEmpty();
    };
    // The cases go from cheap to costly: the token is looked up only for a pupil who stays signed
    // in.
    if (user && user->logged)
        continuation.call();
    else if (!db->isPupilCurrent())
        db->checkGuest();
    else if (user->staysSignedIn() && hasToken())
        facade().proxy<LoginProxy>()->userAutoLogin(user, ended, ended);
    else
        askForPassword();
}
