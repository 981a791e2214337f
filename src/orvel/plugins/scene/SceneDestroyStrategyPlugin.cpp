/*
 * Keeps the scenes that were left in a list, oldest first, and destroys from its front once more
 * are held than the app config allows. Marking a scene adds it and has the clock run the trimming
 * afterwards, while a change of the scene data clears the whole cache group instead. Both paths
 * end in killTheDeadMan(), which takes the scene out of the list and the cache before destroying
 * it.
 */
#include "orvel/plugins/scene/SceneDestroyStrategyPlugin.h"

#include "orvel/events/OrvelEventNamesConst.h"
#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/plugins/cache/ObjectCachePoolPlugin.h"
#include "orvel/plugins/event/EventEmitterPlugin.h"
#include "orvel/plugins/log/LoggerPlugin.h"
#include "runtime/base/Clock.h"

namespace orvel {

void SceneDestroyStrategyPlugin::markAsDeadMan(const OrvelEntity::Ptr& sceneEntity) {
    // A scene that is marked again keeps its old place in the list, so it grows no younger by it.
    if (!sceneEntity || sceneEntity->rid().isNull() || hasMarkAsDeadMan(sceneEntity->rid())) return;
    _deadMen.push_back(sceneEntity);
    rt::clock().after(0, _life, [this] { destoryTargteScene(); });
}

void SceneDestroyStrategyPlugin::clearMarkAsDeadMan(const QString& uid) {
    const auto marked = std::ranges::find(_deadMen, uid, &OrvelEntity::rid);
    if (marked != _deadMen.end()) _deadMen.erase(marked);
}

bool SceneDestroyStrategyPlugin::hasMarkAsDeadMan(const QString& uid) const {
    return std::ranges::count(_deadMen, uid, &OrvelEntity::rid) > 0;
}

void SceneDestroyStrategyPlugin::destoryTargteScene() {
    // The product is cut to a whole number: a ratio of 0.5 and a count of 5 give 2, so marking a
    // third scene destroys the first.
    const int limit =
        int(mAppConfigPlugin->maxCachedSceneCountRatio * mAppConfigPlugin->maxCachedSceneCount);
    // A negative limit counts as 0, since the loop would otherwise reach front() on an empty list.
    // It ends because each kill removes its mark, which an override of killTheDeadMan() must do
    // too.
    while (getAllDeadMenCount() > std::max(limit, 0))
        killTheDeadMan(_deadMen.front());
}

// Taken by value: the loop passes a reference into _deadMen, which the erase would leave dangling,
// and this copy keeps the entity alive until destory().
void SceneDestroyStrategyPlugin::killTheDeadMan(OrvelEntity::Ptr sceneEntity) {
    if (!sceneEntity) return;
    clearMarkAsDeadMan(sceneEntity->rid());
    mObjectCachePoolPlugin->clearCachedObject(sceneEntity->rid(), CACHE_GROUP_SCENE_ENTITY);
    mAppLoggerPlugin->info("destory scene entity: " + sceneEntity->rid());
    sceneEntity->destory();
}

void SceneDestroyStrategyPlugin::killAllCachedObjecsInCachePool() {
    // Scenes without a mark go too, and a cached object that is no OrvelEntity casts to null and
    // is skipped.
    for (const auto& cached : mObjectCachePoolPlugin->getAllCacheObjects(CACHE_GROUP_SCENE_ENTITY))
        killTheDeadMan(std::dynamic_pointer_cast<OrvelEntity>(cached));
}

void SceneDestroyStrategyPlugin::onInit() {
    BehaviorPlugin::onInit();
    mAppEventEmitterPlugin->on(SCENE_DATAS_CHANGED, _life,
                               [this] { killAllCachedObjecsInCachePool(); });
}

void SceneDestroyStrategyPlugin::onDestroy() {
    _deadMen.clear();
    BehaviorPlugin::onDestroy();
}

}  // namespace orvel
