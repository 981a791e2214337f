/*
 * Finds the sprite a widget draws into: the view of its own entity for scene widgets, a shared
 * layer for app widgets.
 */
#include "orvel/widgetBehaviors/WidgetViewBehavior.h"

#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/plugins/behavior/ExerciseSceneBehavior.h"

namespace orvel {

void SceneWidgetViewBehavior::onInit() {
    WidgetViewBehavior::onInit();
    mView = mEntity->getPlugin<BackgroundSpriteViewPlugin>(VIEW_PLG)->b_view();
    // Null if the child of that name is no sprite.
    mSceneContentView = std::dynamic_pointer_cast<rt::Sprite>(
        mView->getChildByName(ExerciseSceneBehavior::CONTENT_VIEW_NAME));
}

void AppWidgetViewBehavior::onInit() {
    WidgetViewBehavior::onInit();
    mView = mAppViewPlugin->getLayer(mAppConfigPlugin->sceneDecorateLayerIdx);
}

}  // namespace orvel
