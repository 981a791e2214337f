#pragma once

#include "ane/Bridge.h"
#include "clientlib/mobile/EnvUtil.h"

/// The data is a text of the push service.
class GetuiPushNotificationEvent : public BridgeEvent {
public:
    using BridgeEvent::BridgeEvent;

    static inline const QString TOKEN_SUCCESS = "TOKEN_SUCCESS";
    static inline const QString TOKEN_FAIL = "TOKEN_FAIL";
    static inline const QString RECEIVE_REMOTE_NOTIFICATION = "RECEIVE_REMOTE_NOTIFICATION";
    /// The data is this device's id for pushes.
    static inline const QString GETUI_DID_REGISTER_CLIENT = "GETUI_DID_REGISTER_CLIENT";
    static inline const QString GETUI_DID_RECEIVE_PAYLOAD = "GETUI_DID_RECEIVE_PAYLOAD";
    static inline const QString GETUI_DID_OCCUR_ERROR = "GETUI_DID_OCCUR_ERROR";
    static inline const QString LOG_EVENT = "LOG_EVENT";
    static inline const QString OTHER_EVENT = "OTHER_EVENT";
};

/// Push notifications. Listen before the first call: the answers come as events.
class GetuiPushNotification : public Bridge, public SingleBridge<GetuiPushNotification> {
public:
    GetuiPushNotification();

    static bool isPushNotificationSupported() { return EnvUtil::isDevice(); }

    /// Android needs no credentials.
    void initializePushNotificaiton(const QString& appid = "", const QString& appKey = "",
                                    const QString& appSecret = "", const QString& appVersion = "");
    void resumeGetuiSdk();
    void pauseGetuiSdk();
    bool setTag(const QString& tag);

protected:
    void receive(const QString& code, const QString& level) override;
};
