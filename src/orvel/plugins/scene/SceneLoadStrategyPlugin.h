#pragma once

#include "orvel/data/SceneData.h"
#include "orvel/plugins/behavior/BehaviorPlugin.h"

namespace orvel {

/// After each switch, loads the scene that will likely come next, if the cache has room for it.
class SceneLoadStrategyPlugin : public BehaviorPlugin {
protected:
    virtual void preloadTargetScene(const SceneData& curSceneData);
    /// Null for none.
    virtual SceneData* getPreloadTargetSceneByCurrentScene(const SceneData& curSceneData) const {
        return curSceneData.nextSceneData;
    }
    void onInit() override;

private:
    SceneLoaderPlugin* _loader = nullptr;
};

}  // namespace orvel
