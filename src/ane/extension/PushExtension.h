#pragma once

#include "ane/extension/Extension.h"

namespace ane {

/// Registers the device for notices; nobody sends any yet.
class PushExtension : public Extension {
public:
    PushExtension();
};

}  // namespace ane
