#pragma once

#include "ane/Bridge.h"
#include "clientlib/mobile/EnvUtil.h"

class MobilePermissionEvent : public BridgeEvent {
public:
    using BridgeEvent::BridgeEvent;

    /// The data tells whether the app may use the camera.
    static inline const QString EVENT_IOS_CAMERA_PERMISSION = "EVENT_IOS_CAMERA_PERMISSION";
    static inline const QString EVENT_OTHER = "EVENT_OTHER";
};

/// Whether an app on iOS may use the camera. MobileTools answers that on all devices.
class MobilePermission : public Bridge, public SingleBridge<MobilePermission> {
public:
    static inline const QString FUN_CHECK_CAMERA_PERMISSION = "checkCameraPermission";

    MobilePermission();

    static bool isSupported() { return EnvUtil::isIOS(); }
    /// Answered by one EVENT_IOS_CAMERA_PERMISSION.
    void checkIOSCameraPermisson();

protected:
    void receive(const QString& code, const QString& level) override;
};
