#pragma once

#include "ane/extension/Extension.h"

namespace ane {

/// Names this device. It lies outside the app's storage and outlives it.
QString deviceIdentifier();

class DeviceIdExtension : public Extension {
public:
    DeviceIdExtension();
};

}  // namespace ane
