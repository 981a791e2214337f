/*
 * Offers the camera check, whose outcome arrives through onReport.
 */
#pragma once

#include "ane/extension/Extension.h"

namespace ane {

class CameraPermissionExtension : public Extension {
public:
    CameraPermissionExtension();
};

}  // namespace ane
