#pragma once

#include "orvel/data/SceneData.h"
#include "orvel/plugins/behavior/ViewBehavior.h"
#include "orvel/plugins/view/ViewPlugins.h"

namespace orvel {

/// The behaviour of a scene's entity. A switch from A to B calls, in this order: A exit; B init and
/// ready, unless it comes from the cache; B's view is added; B enter and active; the transition;
/// A deactive, exitTransitionDidFinish and reset; B enterTransitionDidFinish.
class SceneBehavior : public ViewBehavior {
public:
    /// Set before init().
    SceneData::Ptr sceneData;

protected:
    void onInit() override;
    /// Makes the scene widgets.
    void onEnter() override;
    /// Destroys them.
    void onExitTransitionDidFinish() override;
    /// The view and the assets are still there.
    void onDestroy() override;

    BackgroundSpriteViewPlugin* mSceneViewPlugin = nullptr;
    /// As large as the stage.
    BackgroundSprite::Ptr mSceneView;
    std::vector<std::shared_ptr<BehaviorPlugin>> mWidgetBehaviors;
    bool mIsWidgetBehaviorEnable = false;
};

}  // namespace orvel
