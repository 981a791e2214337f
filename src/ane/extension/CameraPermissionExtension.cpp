/*
 * Reports whether the device allows the camera as "true" or "false", not as the call's own result.
 */
#include "ane/extension/CameraPermissionExtension.h"

#include "runtime/base/Device.h"

namespace ane {

CameraPermissionExtension::CameraPermissionExtension() {
    provide("checkCameraPermission", [this] {
        report("EVENT_IOS_CAMERA_PERMISSION", rt::device().allowsCamera ? "true" : "false");
    });
}

}  // namespace ane
