/*
 * Asks the iOS extension for the camera permission and passes its answer on as an event with a
 * boolean.
 */
#include "ane/MobilePermission.h"

MobilePermission::MobilePermission()
    : Bridge("MobilePermission", "com.vantu.ane.mobilePermission", isSupported(),
             "mobile permission") {}

void MobilePermission::checkIOSCameraPermisson() {
    // Leaves before the trace, so the log shows no request where there is no extension.
    if (!hasContext()) return;
    trace("call fun:" + FUN_CHECK_CAMERA_PERMISSION);
    call(FUN_CHECK_CAMERA_PERMISSION);
}

void MobilePermission::receive(const QString& code, const QString& level) {
    using Event = MobilePermissionEvent;
    // Only the exact text "true" counts as granted. For another code just the level is passed on.
    Event event = code == Event::EVENT_IOS_CAMERA_PERMISSION ? Event(code, level == "true")
                                                             : Event(Event::EVENT_OTHER, level);
    trace(event.type() + " | " + event.data.toText());
    dispatchEvent(event);
}
