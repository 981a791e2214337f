/*
 * Looks up, on one entity, the shared plugins that behaviours work with, and stores them as bare
 * pointers. BehaviorPlugin inherits the struct and drives it from both ends: its onInit() passes
 * the root entity, its onDestroy() passes null to clear the pointers. In between the pointers are
 * not refreshed, so a plugin added to the app after a behaviour's onInit() is not seen by that
 * behaviour.
 */
#include "orvel/plugins/behavior/AppPlugins.h"

#include "orvel/core/OrvelEntity.h"
#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/plugins/asset/AssetsManagerPlugin.h"
#include "orvel/plugins/asset/ViewAssetsBundlePlugin.h"
#include "orvel/plugins/behavior/WidgetBehaviorModuleMgrPlugin.h"
#include "orvel/plugins/cache/ObjectCachePoolPlugin.h"
#include "orvel/plugins/data/AnswerDataProviderPlugin.h"
#include "orvel/plugins/data/ExerciseDataProviderPlugin.h"
#include "orvel/plugins/event/EventEmitterPlugin.h"
#include "orvel/plugins/external/MessagePipelinePlugin.h"
#include "orvel/plugins/log/LoggerPlugin.h"
#include "orvel/plugins/net/IHttpService.h"
#include "orvel/plugins/path/AppPathFilterPlugin.h"
#include "orvel/plugins/record/RecordControlPlugin.h"
#include "orvel/plugins/scene/SceneHelperPlugin.h"
#include "orvel/plugins/scene/SceneManagerPlugin.h"
#include "orvel/plugins/scene/SceneModuleMappingPlugin.h"
#include "orvel/plugins/sound/SoundManagerPlugin.h"
#include "orvel/plugins/transition/SwitchTransitionPlugin.h"
#include "orvel/plugins/view/PopupManagerPlugin.h"
#include "orvel/plugins/view/ViewPlugins.h"

namespace orvel {

// Starts from a fresh value, so a call with null clears the pointers of an earlier one and a
// repeated call leaves no stale ones behind.
void AppPlugins::findAppPlugins(const OrvelEntity* app) {
    *this = {};
    if (!app) return;
    mAppConfigPlugin = app->getPlugin(APP_CONFIG_PLG);
    mAppPathFilterPlugin = app->getPlugin(APP_PATH_FILTER_PLG);
    mAppEventEmitterPlugin = app->getPlugin(EVENT_EMITTER_PLG);
    mAppLoggerPlugin = app->getPlugin(LOGGER_PLG);
    mAppMessagePipelinePlugin = app->getPlugin(INSIDE_MESSAGE_PIPELINE_PLG);
    mHttpServicePlugin = app->getPlugin(HTTP_SERVICE);

    mExerciseDataProviderPlugin = app->getPlugin(EXERCISE_DATA_PROVIDER_PLUGIN);
    mAnswerDataProviderPlugin = app->getPlugin(ANSWER_DATA_PROVIDER_PLUGIN);
    mSceneManagerPlugin = app->getPlugin(SCENE_MANAGER_PLG);
    mSceneModuleMappingPlugin = app->getPlugin(SCENE_MODULE_MAPPING_PLG);
    mSceneSwitchTransitionPlugin = app->getPlugin(SWITCH_TANSITION_PLG);
    mObjectCachePoolPlugin = app->getPlugin(OBJECT_CACHE_POOL_PLG);

    // VIEW_PLG needs the class spelled out: a scene's entity keeps a BackgroundSpriteViewPlugin
    // under the same key, see SceneBehavior::onInit().
    mAppViewPlugin = app->getPlugin<LayersViewPlugin>(VIEW_PLG);
    mPopupManagerPlugin = app->getPlugin(POPUP_MANAGER);
    mWidgetBehaviorModuleMgrPlugin = app->getPlugin(WIDGET_BEHAVIOR_MGR);
    mAssetsManagerPlugin = app->getPlugin(ASSETS_MANAGER_PLG);
    mAppViewAssetsBundlePlugin = app->getPlugin(VIEW_ASSETS_BUNDLE_PLG);
    // Same class as the bundle above, told apart by the key alone, so the compiler would not
    // notice if the two were swapped.
    mSceneCommonViewAssetsBundlePlugin = app->getPlugin(SCENE_COMMON_VIEW_ASSETS_BUNDLE_PLG);
    mSoundManagerPlugin = app->getPlugin(SOUND_MANAGER_PLG);
    mSceneHelperPlugin = app->getPlugin(SCENE_HELPER_PLG);
    mRecordControlPlugin = app->getPlugin(RECORD_CONTROL);
}

}  // namespace orvel
