#pragma once

#include "orvel/plugins/scene/SceneMiddlewareBehavior.h"

namespace orvel {

class SceneMiddleWareBehaviorManagerPlugin : public OrvelPlugin {
public:
    using Modules = std::vector<SceneMiddleWareModuleData>;
    explicit SceneMiddleWareBehaviorManagerPlugin(Modules modules = {})
        : _modules(std::move(modules)) {}

    /// Runs the middleware that match, each with the result of the one before. The last result
    /// becomes the target's entry data; the first failure rejects the promise.
    objutil::Promise executeSceneTransitionMiddleWare(SceneData* from, SceneData* to,
                                                      const rt::Value& entryData = nullptr);

protected:
    void onActive() override;
    void onDeactive() override;
    void onDestroy() override;

private:
    Modules _modules;
    /// The one that runs, or ran last.
    SceneMiddlewareBehavior::Ptr _current;
};

}  // namespace orvel
