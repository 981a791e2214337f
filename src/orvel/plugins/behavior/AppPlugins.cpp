#include "orvel/plugins/behavior/AppPlugins.h"

#include "orvel/core/OrvelEntity.h"
#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/plugins/event/EventEmitterPlugin.h"
#include "orvel/plugins/external/MessagePipelinePlugin.h"
#include "orvel/plugins/log/LoggerPlugin.h"

namespace orvel {

void AppPlugins::findAppPlugins(const OrvelEntity* app) {
    *this = {};
    if (!app) return;
    mAppConfigPlugin = app->getPlugin(APP_CONFIG_PLG);
    mAppEventEmitterPlugin = app->getPlugin(EVENT_EMITTER_PLG);
    mAppLoggerPlugin = app->getPlugin(LOGGER_PLG);
    mAppMessagePipelinePlugin = app->getPlugin(INSIDE_MESSAGE_PIPELINE_PLG);
}

}  // namespace orvel
