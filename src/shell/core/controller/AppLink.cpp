/*
 * Reads the link that opened the app as a query and acts on it. follow() reacts to from=reset
 * alone: it reports the event, signs out the current user if the link's passport_id is theirs,
 * then closes the message panels and opens the login.
 */
#include "shell/core/controller/AppLink.h"

#include "clientlib/utils/StringUtils.h"
#include "runtime/facade/Facade.h"
#include "shell/constant/LoginType.h"
#include "shell/constant/NotificationName.h"
#include "shell/core/model/database/DBProxy.h"
#include "shell/utils/UMAnalyticsRunner.h"

#include <QRegularExpression>

AppLink::AppLink(const QStringList& arguments)
    : _wish(arguments.isEmpty() ? QString() : StringUtils::getUrlHost(arguments.first())) {}

void AppLink::follow(rt::Facade& facade) const {
    if (_wish.queryItemValue("from") == "reset") passwordWasReset(facade);
}

QString AppLink::passportId() const {
    // Digits alone pass: "1024" is kept, while "10a4", an empty or an absent id give a null
    // string, which the caller tells by isNull().
    static const QRegularExpression digits(QRegularExpression::anchoredPattern("[0-9]+"));
    const QString id = _wish.queryItemValue("passport_id", QUrl::FullyDecoded);
    return digits.match(id).hasMatch() ? id : QString();
}

/// The pupil comes back from the page where passwords are changed. Only the account that it names
/// is signed out.
void AppLink::passwordWasReset(rt::Facade& facade) const {
    UMAnalyticsRunner::sendAnalyticsInfo(UMConst::UM_ANALYTICS_EVENT,
                                         UMConst::KEY_CHANGE_PASSWD_DONE);
    const QString id = passportId();
    const auto database = facade.proxy<DBProxy>();
    const bool isCurrentUser = database && !id.isNull() && database->currentUserPassportId() == id;
    if (isCurrentUser) database->setUnlogged();
    facade.sendNotification(NotificationName::CLOSE_ALL_MSG_PANEL);
    // An id that was refused goes out as an empty value, so the login opens without one.
    facade.sendNotification(NotificationName::LOGIN, id.isNull() ? rt::Value() : id,
                            LoginType::LOGIN_VANTU);
}
