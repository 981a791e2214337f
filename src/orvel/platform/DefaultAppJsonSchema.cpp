/*
 * Builds the record that maps plugin keys to descriptions of the plugins an app starts with. The
 * settings are computed first, because both the config plugin and the scene transition take values
 * from them. Each call makes a fresh record, so a caller can replace or add entries under the same
 * keys without touching another app's record. The library schema is built in that way on top of
 * this one.
 */
#include "orvel/platform/DefaultAppJsonSchema.h"

#include "objutil/Description.h"
#include "orvel/platform/SceneDefaultEmbedFont.h"
#include "orvel/plugins/app/AppBehavior.h"
#include "orvel/plugins/asset/AssetsManagerPlugin.h"
#include "orvel/plugins/behavior/WidgetBehaviorModuleMgrPlugin.h"
#include "orvel/plugins/cache/ObjectCachePoolPlugin.h"
#include "orvel/plugins/data/AnswerDataProviderPlugin.h"
#include "orvel/plugins/data/ExerciseDataProviderPlugin.h"
#include "orvel/plugins/event/EventEmitterFilterPlugin.h"
#include "orvel/plugins/event/EventWatchDogPlugin.h"
#include "orvel/plugins/external/MessagePipelinePlugin.h"
#include "orvel/plugins/log/LoggerPlugin.h"
#include "orvel/plugins/path/AppPathFilterPlugin.h"
#include "orvel/plugins/scene/SceneDestroyStrategyPlugin.h"
#include "orvel/plugins/scene/SceneEntityFactoryPlugin.h"
#include "orvel/plugins/scene/SceneHelperPlugin.h"
#include "orvel/plugins/scene/SceneLoadStrategyPlugin.h"
#include "orvel/plugins/scene/SceneLoaderPlugin.h"
#include "orvel/plugins/scene/SceneManagerPlugin.h"
#include "orvel/plugins/scene/SceneModuleMappingPlugin.h"
#include "orvel/plugins/scene/SceneNavigationManagerPlugin.h"
#include "orvel/plugins/sound/SoundManagerPlugin.h"
#include "orvel/plugins/task/AppBootstrapTaskManagerPlugin.h"
#include "orvel/plugins/transition/SwitchTransitionPlugin.h"
#include "orvel/plugins/view/PopupManagerPlugin.h"
#include "orvel/sceneBehaviors/DefaultSceneModuleMapping.h"
#include "runtime/display/Screen.h"

namespace orvel {

using objutil::describe;

// Two sizes go in side by side: the stage as it measures at this moment, and the fixed size for
// which scene content is laid out. A later resize does not reach a settings object already made,
// so call this again for new numbers.
AppSettings DefaultAppJsonSchema::settings() {
    // The current screen must already have a stage here, as the pointer is dereferenced without a
    // check.
    const rt::Stage& stage = *rt::Screen::current().stage();
    AppSettings settings;
    // The cast drops fractions: a stage 1024.6 wide counts as 1024, and the slide distance below
    // inherits that number.
    settings.appStageWidth = int(stage.stageWidth());
    settings.appStageHeight = int(stage.stageHeight());
    settings.sceneContentWidth = AppConfigPlugin::SCENE_DEFAULT_WIDTH;
    settings.sceneContentHeight = AppConfigPlugin::SCENE_DEFAULT_HEIGHT;
    settings.sceneThemeName = "default";
    settings.appCommonGroup = "orvelApp";
    settings.appSceneCommonUIName = "SceneCommon";
    settings.appSceneCommonGroup = "orvelAppScene";
    // This call does more than read a name: it registers the face under that name if nobody has
    // yet. Layouts that ask for the font by name depend on it having run.
    settings.sceneDefaultFontName = SceneDefaultEmbedFont::registered();
    // A default that an app may lower; the library app sets 2 in its own settings.
    settings.maxCachedSceneCount = 4;
    return settings;
}

// The view plugin's description receives the address of the context, not a copy, so the context
// has to outlive whatever is built from this record.
rt::Value DefaultAppJsonSchema::create(OrvelAppWrapperView& context) {
    // One settings object serves the whole record, so the config plugin and the slide agree on the
    // stage width.
    const AppSettings app = settings();
    // The slide covers a full stage width, so one view leaves completely as the other arrives. On
    // a stage 1024 wide, going forwards gives an offset of -1024: the next scene starts 1024 to
    // the right of its place and ends on it. Going backwards mirrors this. No vertical distance is
    // given, since a horizontal direction does not use one.
    const SwitchTransitionProps slide{.name = SwitchTransionType::SLIDE,
                                      .duration = 0.4,
                                      .ease = "easeOut",
                                      .direction = "horizontal",
                                      .horizontalDistance = app.appStageWidth};
    return rt::Value::object({
        // These two hold the scenes, which must end while all that they use is still there.
        {SCENE_MANAGER_PLG, describe<SceneManagerPlugin>()},
        {OBJECT_CACHE_POOL_PLG, describe<ObjectCachePoolPlugin>()},

        {APP_CONFIG_PLG, describe<AppConfigPlugin>(app)},
        {APP_PATH_FILTER_PLG, describe<AppPathFilterPlugin>()},
        {BOOT_STRAP_TASK_MANAGER, describe<AppBootstrapTaskManagerPlugin>()},
        {BEHAVIOR_PLG, describe<AppBehavior>()},
        {INSIDE_MESSAGE_PIPELINE_PLG, describe<MessagePipelinePlugin>()},
        {OUTSIDE_MESSAGE_PIPELINE_PLG, describe<MessagePipelinePlugin>()},
        {EVENT_EMITTER_PLG, describe<EventEmitterPlugin>()},
        {EVENT_EMITTER_FILTER_PLG, describe<EventEmitterFilterPlugin>()},
        {EVT_WATCH_DOG_PLG, describe<EventWatchDogPlugin>()},
        {LOGGER_PLG, describe<VantuLoggerPlugin>()},

        {EXERCISE_DATA_PROVIDER_PLUGIN, describe<ExerciseDataProviderPlugin>()},
        {ANSWER_DATA_PROVIDER_PLUGIN, describe<AnswerDataProviderPlugin>()},
        {SCENE_MODULE_MAPPING_PLG,
         describe<SceneModuleMappingPlugin>(DefaultSceneModuleMapping::map())},
        {SCENE_ENTITY_FACTORY_PLG, describe<SceneEntityFactoryPlugin>()},
        {SCENE_LOADER_PLG, describe<SceneLoaderPlugin>()},
        {SCENE_LOAD_STRATEGY_PLG, describe<SceneLoadStrategyPlugin>()},
        {SCENE_DESTROY_STRATEGY_PLG, describe<SceneDestroyStrategyPlugin>()},
        {SCENE_NAVIGATION_MANAGER, describe<SceneNavigationManagerPlugin>()},
        {SWITCH_TANSITION_PLG, describe<SwitchTransitionPlugin>(slide)},

        {WIDGET_BEHAVIOR_MGR, describe<WidgetBehaviorModuleMgrPlugin>()},
        {SCENE_HELPER_PLG, describe<SceneHelperPlugin>()},
        {POPUP_MANAGER, describe<PopupManagerPlugin>()},
        {VIEW_PLG, describe<LayersViewPlugin>(&context)},
        {VIEW_ASSETS_BUNDLE_PLG, describe<ViewAssetsBundlePlugin>()},
        {SCENE_COMMON_VIEW_ASSETS_BUNDLE_PLG, describe<ViewAssetsBundlePlugin>()},
        {SOUND_MANAGER_PLG, describe<VantuSoundManagerPlugin>()},
        {ASSETS_MANAGER_PLG, describe<AssetsManagerPlugin>()},
    });
}

}  // namespace orvel
