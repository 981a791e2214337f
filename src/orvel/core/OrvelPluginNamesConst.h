/*
 * Pairs the key text of each plugin with the class expected under it, so that
 * OrvelEntity::getPlugin() returns the right type without a cast by the caller. The text does the
 * finding and must match a name in the entity exactly, case included. The class only steers the
 * dynamic_cast, so a plugin of another class gives null, just as a missing one does. Where a
 * QString is wanted, as in addPlugin(), a key converts to its text.
 */
#pragma once

#include "orvel/core/PluginKey.h"

namespace orvel {

// Declarations are enough, since a key stores no object of its class; the dynamic_cast in
// getPlugin() needs the full definition.
class AnswerDataProviderPlugin;
class AppConfigPlugin;
class AppPathFilterPlugin;
class AssetsManagerPlugin;
class BehaviorPlugin;
class EventEmitterFilterPlugin;
class EventEmitterPlugin;
class EventWatchDogPlugin;
class ExerciseDataProviderPlugin;
class GpuViewPlugin;
class IHttpService;
class LoggerPlugin;
class MessagePipelinePlugin;
class ObjectCachePoolPlugin;
class OrvelPlugin;
class PopupManagerPlugin;
class RecordControlPlugin;
class SceneDestroyStrategyPlugin;
class SceneEntityFactoryPlugin;
class SceneHelperPlugin;
class SceneLoadStrategyPlugin;
class SceneLoaderPlugin;
class SceneManagerPlugin;
class SceneMiddleWareBehaviorManagerPlugin;
class SceneModuleMappingPlugin;
class SceneNavigationManagerPlugin;
class SoundManagerPlugin;
class SwitchTransitionPlugin;
class TaskManagerPlugin;
class ViewAssetsBundlePlugin;
class WidgetBehaviorModuleMgrPlugin;

/// The keys of OrvelEntity::getPlugin. Whoever looks one up includes its class.
inline namespace OrvelPluginNamesConst {

// Of the app and of every scene.
inline constexpr PluginKey<GpuViewPlugin> VIEW_PLG{"view"};
// One key can stand for different plugins in the app and in a scene, because a lookup searches
// only the entity it is called on.
inline constexpr PluginKey<BehaviorPlugin> BEHAVIOR_PLG{"behavior"};
inline constexpr PluginKey<ViewAssetsBundlePlugin> VIEW_ASSETS_BUNDLE_PLG{"viewAssetsBundle"};

// Settings, events, and the way to the host.
inline constexpr PluginKey<AppConfigPlugin> APP_CONFIG_PLG{"appConfig"};
inline constexpr PluginKey<AppPathFilterPlugin> APP_PATH_FILTER_PLG{"appPathFilter"};
inline constexpr PluginKey<EventEmitterPlugin> EVENT_EMITTER_PLG{"evtEmitter"};
inline constexpr PluginKey<EventEmitterFilterPlugin> EVENT_EMITTER_FILTER_PLG{"evtEmitterFilter"};
inline constexpr PluginKey<EventWatchDogPlugin> EVT_WATCH_DOG_PLG{"evtWatchDog"};
// This key and the next share a class, so getPluginByType() would return whichever comes first in
// the entity; only the text tells them apart.
inline constexpr PluginKey<MessagePipelinePlugin> INSIDE_MESSAGE_PIPELINE_PLG{"insideMsgPLine"};
inline constexpr PluginKey<MessagePipelinePlugin> OUTSIDE_MESSAGE_PIPELINE_PLG{"outsideMsgPLine"};
// OrvelAppWrapperView::init() calls doTask() on this one after onInit(), and goes on without it
// when the key is missing.
inline constexpr PluginKey<TaskManagerPlugin> BOOT_STRAP_TASK_MANAGER{"bootstraptaskMgr"};
inline constexpr PluginKey<LoggerPlugin> LOGGER_PLG{"logger"};

// The book and its answers.
inline constexpr PluginKey<ExerciseDataProviderPlugin> EXERCISE_DATA_PROVIDER_PLUGIN{
    "exerciseDataProvider"};
inline constexpr PluginKey<AnswerDataProviderPlugin> ANSWER_DATA_PROVIDER_PLUGIN{
    "answerDataProvider"};

// What scenes work with.
inline constexpr PluginKey<AssetsManagerPlugin> ASSETS_MANAGER_PLG{"assetsMag"};
// The same class as VIEW_ASSETS_BUNDLE_PLG under another text, so one entity can hold both
// bundles.
inline constexpr PluginKey<ViewAssetsBundlePlugin> SCENE_COMMON_VIEW_ASSETS_BUNDLE_PLG{
    "sceneCommonViewAssetsBundle"};
inline constexpr PluginKey<SoundManagerPlugin> SOUND_MANAGER_PLG{"soundMag"};
inline constexpr PluginKey<RecordControlPlugin> RECORD_CONTROL{"recordControl"};
inline constexpr PluginKey<SceneHelperPlugin> SCENE_HELPER_PLG{"sceneHelper"};
inline constexpr PluginKey<WidgetBehaviorModuleMgrPlugin> WIDGET_BEHAVIOR_MGR{"widgetBehaviorMgr"};
inline constexpr PluginKey<PopupManagerPlugin> POPUP_MANAGER{"popupMgr"};

// What makes, switches and ends scenes.
inline constexpr PluginKey<SceneManagerPlugin> SCENE_MANAGER_PLG{"sceneMag"};
// These texts must be copied as they stand, "sceneMag" but "sceneNavigationMgr": a misspelt key
// raises no error in a lookup, which just gives null.
inline constexpr PluginKey<SceneEntityFactoryPlugin> SCENE_ENTITY_FACTORY_PLG{"sceneEntityFactory"};
inline constexpr PluginKey<SceneModuleMappingPlugin> SCENE_MODULE_MAPPING_PLG{"sceneModuleMapping"};
inline constexpr PluginKey<SceneLoaderPlugin> SCENE_LOADER_PLG{"sceneLoader"};
inline constexpr PluginKey<SceneLoadStrategyPlugin> SCENE_LOAD_STRATEGY_PLG{"sceneLoadStrategy"};
inline constexpr PluginKey<SceneDestroyStrategyPlugin> SCENE_DESTROY_STRATEGY_PLG{
    "sceneDestroyStrategy"};
inline constexpr PluginKey<SceneNavigationManagerPlugin> SCENE_NAVIGATION_MANAGER{
    "sceneNavigationMgr"};
inline constexpr PluginKey<SceneMiddleWareBehaviorManagerPlugin>
    SCENE_MIDDLE_WARE_BEHAVIOR_MANAGER_PLG{"sceneMiddleWareBehaviorMgr"};
inline constexpr PluginKey<SwitchTransitionPlugin> SWITCH_TANSITION_PLG{"switchTransition"};
inline constexpr PluginKey<ObjectCachePoolPlugin> OBJECT_CACHE_POOL_PLG{"objCachePool"};

// Reserved: no schema fills them.
inline constexpr PluginKey<IHttpService> HTTP_SERVICE{"httpService"};
// With the base class as its type, this key accepts whatever plugin is kept under it.
inline constexpr PluginKey<OrvelPlugin> PROPERTY_BAG_PLG{"propBag"};
inline constexpr PluginKey<OrvelPlugin> PLUGIN_VALIDATOR_PLG{"pluginValidator"};

}  // namespace OrvelPluginNamesConst

}  // namespace orvel
