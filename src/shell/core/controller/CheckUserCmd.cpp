#include "shell/core/controller/CheckUserCmd.h"

#include "shell/constant/NotificationName.h"
#include "shell/core/model/database/DBProxy.h"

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
    if (user && user->logged)
        continuation.call();
    else if (db->isPupilCurrent())
        sendNotification(NotificationName::LOGIN, continuation, loginType);
    else
        db->checkGuest();
}
