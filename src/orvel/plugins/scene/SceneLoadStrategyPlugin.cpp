/*
 * When a scene switch completes, a zero-delay timer leads to preloadTargetScene(), which checks
 * the room in the entity cache, asks a virtual getter for the target and has the scene loader
 * fetch it in the background.
 */
#include "orvel/plugins/scene/SceneLoadStrategyPlugin.h"

#include "orvel/core/OrvelEntity.h"
#include "orvel/events/OrvelEventNamesConst.h"
#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/plugins/cache/ObjectCachePoolPlugin.h"
#include "orvel/plugins/event/EventEmitterPlugin.h"
#include "orvel/plugins/log/LoggerPlugin.h"
#include "orvel/plugins/scene/SceneLoaderPlugin.h"
#include "runtime/base/Clock.h"

namespace orvel {

void SceneLoadStrategyPlugin::onInit() {
    BehaviorPlugin::onInit();
    _loader = mRootEntity->getPlugin(SCENE_LOADER_PLG);
    mAppEventEmitterPlugin->on(APP_SCENE_CHANGE_COMPLETED, _life, [this](rt::Event& event) {
        const auto scene = event.data.as<SceneData>();
        // The timer comes after that of the destroy strategy, which makes room.
        if (scene && !_loader->isLoading())
            rt::clock().after(0, _life, [this, scene] { preloadTargetScene(*scene); });
    });
}

void SceneLoadStrategyPlugin::preloadTargetScene(const SceneData& curSceneData) {
    const int cached = mObjectCachePoolPlugin->getCachedObjectsCount(CACHE_GROUP_SCENE_ENTITY);
    const int max = mAppConfigPlugin->maxCachedSceneCount;
    // The part of the cache that preloading needs free, rounded down. With a maximum of 4 and a
    // ratio of 0.75 it is 1, so 3 cached scenes still allow a preload and 4 do not. A quota of 0
    // turns preloading off.
    const int quota = int((1 - mAppConfigPlugin->maxCachedSceneCountRatio) * max);
    if (quota == 0 || max - cached < quota) return;

    SceneData* target = getPreloadTargetSceneByCurrentScene(curSceneData);
    if (!target || mObjectCachePoolPlugin->hasCachedObject(target->rid, CACHE_GROUP_SCENE_ENTITY))
        return;
    mAppLoggerPlugin->info(
        "SceneLoadStrategyPlugin : new scene loaded, cached-count: {0} max-limit-count: {1}",
        {cached, max});
    _loader->loadScene(rt::shared(target), true);
}

}  // namespace orvel
