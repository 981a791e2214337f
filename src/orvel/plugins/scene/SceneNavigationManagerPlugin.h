#pragma once

#include "orvel/plugins/behavior/BehaviorPlugin.h"

namespace orvel {

class SceneData;

/// Turns the requests of scenes into switches. Those made during a switch, or before the first
/// scene, are dropped.
class SceneNavigationManagerPlugin : public BehaviorPlugin {
protected:
    virtual void onRequestToNextScene(SceneData& curSceneData, const rt::Value& entryData);
    virtual void onRequestToPreScene(SceneData& curSceneData, const rt::Value& entryData);
    virtual void onRequestToTargetScene(SceneData& curSceneData, SceneData& targetSceneData,
                                        const rt::Value& entryData);
    void onInit() override;

private:
    void serve(const QString& type,
               void (SceneNavigationManagerPlugin::*hook)(SceneData&, const rt::Value&));
    void onTargetRequest(SceneData& curSceneData, const rt::Value& request);
};

}  // namespace orvel
