/*
 * Passes push requests by name to the native extension and turns its reports into events. Requests
 * go straight through call(), and only setTag() uses the value that comes back. Everything else
 * arrives through receive(), which sorts reports into known and other types before listeners get
 * them.
 */
#include "ane/GetuiPushNotification.h"

#include <QStringList>

// The support check is static, so it can run here, before the base class is built.
GetuiPushNotification::GetuiPushNotification()
    : Bridge("GetuiPushNotification", "com.vantu.ane.getuiPushNotification",
             isPushNotificationSupported(), "push nofification") {}

void GetuiPushNotification::initializePushNotificaiton(const QString& appid, const QString& appKey,
                                                       const QString& appSecret,
                                                       const QString& appVersion) {
    call("initializePushNotificaiton", {appid, appKey, appSecret, appVersion});
}

void GetuiPushNotification::resumeGetuiSdk() {
    call("resumeGetuiSdk");
}

void GetuiPushNotification::pauseGetuiSdk() {
    call("pauseGetuiSdk");
}

bool GetuiPushNotification::setTag(const QString& tag) {
    return call("setTag", {tag}).toFlag();
}

void GetuiPushNotification::receive(const QString& code, const QString& level) {
    using Event = GetuiPushNotificationEvent;
    static const QStringList known{Event::TOKEN_SUCCESS,
                                   Event::TOKEN_FAIL,
                                   Event::GETUI_DID_REGISTER_CLIENT,
                                   Event::GETUI_DID_OCCUR_ERROR,
                                   Event::GETUI_DID_RECEIVE_PAYLOAD,
                                   Event::RECEIVE_REMOTE_NOTIFICATION,
                                   Event::LOG_EVENT};
    // An unlisted code moves into the data: code FOO with level 1 becomes an OTHER_EVENT with the
    // text "FOO , 1".
    Event event =
        known.contains(code) ? Event(code, level) : Event(Event::OTHER_EVENT, code + " , " + level);
    trace(event.type() + " | " + event.data.text());
    dispatchEvent(event);
}
