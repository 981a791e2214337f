#pragma once

#include "orvel/core/OrvelAppWrapperView.h"
#include "orvel/plugins/app/AppConfigPlugin.h"

namespace orvel {

/// The plugins of any app of the engine, by their keys.
struct DefaultAppJsonSchema {
    /// A new record with every call.
    static rt::Value create(OrvelAppWrapperView& context);
    /// For the stage as it is now.
    static AppSettings settings();
};

}  // namespace orvel
