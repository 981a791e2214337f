#pragma once

#include "orvel/core/OrvelPluginNamesConst.h"

namespace orvel {

class OrvelEntity;

/// The plugins of the app that behaviours, widgets and views work with. They are not held; one that
/// the app lacks is null.
struct AppPlugins {
    /// Null entity: all are null.
    void findAppPlugins(const OrvelEntity* app);

    AppConfigPlugin* mAppConfigPlugin = nullptr;
    EventEmitterPlugin* mAppEventEmitterPlugin = nullptr;
    LoggerPlugin* mAppLoggerPlugin = nullptr;
    /// The way to the host.
    MessagePipelinePlugin* mAppMessagePipelinePlugin = nullptr;
};

}  // namespace orvel
