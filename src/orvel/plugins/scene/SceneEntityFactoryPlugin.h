#pragma once

#include "orvel/plugins/behavior/SceneBehavior.h"

namespace orvel {

class SceneEntityFactoryPlugin : public OrvelPlugin {
public:
    /// Without an owner, and not initialised.
    virtual OrvelEntity::Ptr createSceneEntity(const SceneData::Ptr& sceneData);
    virtual OrvelPlugin::Ptr createSceneViewPlg();
    virtual OrvelPlugin::Ptr createAssetsFactoryPlg();
    /// That of its module; a page of an unknown one shows its background and can be closed.
    virtual std::shared_ptr<SceneBehavior> createSceneBehavior(const SceneData::Ptr& sceneData);
};

}  // namespace orvel
