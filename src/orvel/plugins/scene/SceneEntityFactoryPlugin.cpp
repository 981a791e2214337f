/*
 * Assembles the entity of a page from a behavior, a view and an assets bundle, each made by its
 * own virtual method so that a subclass can replace one alone. The behavior depends on the page's
 * tid, looked up in the mapping plugin of the entity that owns this factory. The new entity takes
 * its rid from the scene data.
 */
#include "orvel/plugins/scene/SceneEntityFactoryPlugin.h"

#include "orvel/plugins/behavior/ExerciseSceneBehavior.h"
#include "orvel/plugins/scene/SceneModuleMappingPlugin.h"

namespace orvel {

OrvelEntity::Ptr SceneEntityFactoryPlugin::createSceneEntity(const SceneData::Ptr& sceneData) {
    // They are destroyed in this order too: the page before its views, and those before their
    // assets.
    const auto entity = std::make_shared<OrvelEntity>(OrvelEntity::Plugins{
        {BEHAVIOR_PLG, createSceneBehavior(sceneData)},
        {VIEW_PLG, createSceneViewPlg()},
        {VIEW_ASSETS_BUNDLE_PLG, createAssetsFactoryPlg()},
    });
    // The destroy strategy finds and caches by this rid, and an entity whose rid is null is never
    // marked there.
    entity->setRid(sceneData->rid);
    return entity;
}

OrvelPlugin::Ptr SceneEntityFactoryPlugin::createSceneViewPlg() {
    return std::make_shared<BackgroundSpriteViewPlugin>();
}

OrvelPlugin::Ptr SceneEntityFactoryPlugin::createAssetsFactoryPlg() {
    return std::make_shared<ViewAssetsBundlePlugin>();
}

std::shared_ptr<SceneBehavior> SceneEntityFactoryPlugin::createSceneBehavior(
    const SceneData::Ptr& sceneData) {
    // A factory without an entity has no mapping, so every tid then ends at the default behavior.
    const SceneModuleMappingPlugin* mapping =
        mEntity ? mEntity->getPlugin(SCENE_MODULE_MAPPING_PLG) : nullptr;
    std::shared_ptr<SceneBehavior> behavior;
    // A module's own function wins over its class, and it alone sees the scene data while
    // creating.
    if (const auto module = mapping ? mapping->getSceneModuleDataByName(sceneData->tid) : nullptr)
        behavior = module->createSceneBehaviorFn ? module->createSceneBehaviorFn(*sceneData)
                                                 : module->behaviorCls.create();
    // Also catches a module whose function or class gave null.
    if (!behavior) behavior = std::make_shared<ExerciseSceneBehavior>();
    // Set after creation, so a behavior's constructor can't read it.
    behavior->sceneData = sceneData;
    return behavior;
}

}  // namespace orvel
