#pragma once

#include "runtime/facade/Facade.h"

#include <QString>

/// Registers the tablet for push notices, and tells the server whose notices it gets.
class PushNotificationProxy : public rt::Proxy {
public:
    static inline const QString NAME = "push_notification_proxy";

    PushNotificationProxy() : Proxy(NAME) {}

    /// After every login.
    void initializeGetuiPushNotification();
    void onActivate();
    void onDeActivate();

    /// Names this tablet to the push service; null until that has answered.
    const QString& curtClientId() const { return _clientId; }
    bool uploadSuccess() const { return _uploadSuccess; }
    QString getCurtStatus() const;

private:
    bool isInitialized() const { return !_clientId.isNull(); }
    void bindEvents();
    void checkUpload();

    bool _isBound = false;
    QString _clientId;
    QString _uploadedClientId;
    QString _uploadedPassportId;
    bool _uploadSuccess = false;
};
