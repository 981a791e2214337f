#pragma once

#include "orvel/plugins/behavior/BehaviorPlugin.h"
#include "runtime/display/Sprite.h"

namespace orvel {

class WidgetViewBehavior : public BehaviorPlugin {
public:
    /// That of its registration.
    rt::Value data = nullptr;

protected:
    /// What it draws into, from onInit() on.
    rt::Sprite::Ptr mView;
};

/// Draws into its scene.
class SceneWidgetViewBehavior : public WidgetViewBehavior {
protected:
    void onInit() override;

    rt::Sprite::Ptr mSceneContentView;
};

/// Draws into the layer above the scenes.
class AppWidgetViewBehavior : public WidgetViewBehavior {
protected:
    void onInit() override;
};

}  // namespace orvel
