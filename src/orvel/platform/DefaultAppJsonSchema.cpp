#include "orvel/platform/DefaultAppJsonSchema.h"

#include "objutil/Description.h"
#include "orvel/plugins/app/AppBehavior.h"
#include "orvel/plugins/event/EventEmitterFilterPlugin.h"
#include "orvel/plugins/event/EventWatchDogPlugin.h"
#include "orvel/plugins/external/MessagePipelinePlugin.h"
#include "orvel/plugins/log/LoggerPlugin.h"
#include "runtime/display/Screen.h"

namespace orvel {

using objutil::describe;

AppSettings DefaultAppJsonSchema::settings() {
    const rt::Stage& stage = *rt::Screen::current().stage();
    AppSettings settings;
    settings.appStageWidth = int(stage.stageWidth());
    settings.appStageHeight = int(stage.stageHeight());
    settings.sceneContentWidth = AppConfigPlugin::SCENE_DEFAULT_WIDTH;
    settings.sceneContentHeight = AppConfigPlugin::SCENE_DEFAULT_HEIGHT;
    settings.sceneThemeName = "default";
    settings.appCommonGroup = "orvelApp";
    settings.appSceneCommonUIName = "SceneCommon";
    settings.appSceneCommonGroup = "orvelAppScene";
    settings.sceneDefaultFontName = AppConfigPlugin::SCENE_FONT_PRIMER_PRINT;
    settings.maxCachedSceneCount = 4;
    return settings;
}

rt::Value DefaultAppJsonSchema::create(OrvelAppWrapperView&) {
    return rt::Value::object({
        {APP_CONFIG_PLG, describe<AppConfigPlugin>(settings())},
        {INSIDE_MESSAGE_PIPELINE_PLG, describe<MessagePipelinePlugin>()},
        {OUTSIDE_MESSAGE_PIPELINE_PLG, describe<MessagePipelinePlugin>()},
        {EVENT_EMITTER_PLG, describe<EventEmitterPlugin>()},
        {EVENT_EMITTER_FILTER_PLG, describe<EventEmitterFilterPlugin>()},
        {LOGGER_PLG, describe<VantuLoggerPlugin>()},
        {EVT_WATCH_DOG_PLG, describe<EventWatchDogPlugin>()},
        {BEHAVIOR_PLG, describe<AppBehavior>()},
    });
}

}  // namespace orvel
