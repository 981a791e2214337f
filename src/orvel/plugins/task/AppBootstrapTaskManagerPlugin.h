#pragma once

#include "orvel/plugins/task/TaskManagerPlugin.h"

namespace orvel {

/// Starts an app: after its tasks it sets the scenes, asks for the first, and removes itself. That
/// there is no first scene is a failure like that of a task.
class AppBootstrapTaskManagerPlugin : public TaskManagerPlugin {
public:
    using TaskManagerPlugin::TaskManagerPlugin;

    std::function<void()> setupExercisesToSceneDatasFn = [this] { setupExercisesToSceneDatas(); };
    std::function<void()> gotoInitSceneFn = [this] { gotoInitScene(); };

protected:
    virtual void setupExercisesToSceneDatas();
    virtual void gotoInitScene();
    void onInit() override;
    void onDoTaskComplete() override;

private:
    int firstSceneIndex() const;
};

}  // namespace orvel
