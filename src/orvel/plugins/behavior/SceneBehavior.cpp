/*
 * Prepares a scene's view and manages its widgets. Entering makes a widget from each registered
 * scene module whose filter agrees and adds it to the scene's entity; the end of the exit
 * transition removes them, so they stay through the transition and are made anew on the next
 * entering.
 */
#include "orvel/plugins/behavior/SceneBehavior.h"

#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/plugins/behavior/WidgetBehaviorModuleMgrPlugin.h"

namespace orvel {

void SceneBehavior::onInit() {
    ViewBehavior::onInit();
    mSceneViewPlugin = mEntity->getPlugin<BackgroundSpriteViewPlugin>(VIEW_PLG);
    mSceneView = mSceneViewPlugin->b_view();
    mSceneView->setSize(mAppConfigPlugin->appStageWidth, mAppConfigPlugin->appStageHeight);
    mSceneView->setBackgroundTextureFillType(BackgroundSprite::BG_TEXT_MAX_EQUAL_RATIO_FILL);
}

void SceneBehavior::onEnter() {
    ViewBehavior::onEnter();
    if (!mIsWidgetBehaviorEnable || !mWidgetBehaviorModuleMgrPlugin) return;
    const QString& type = WidgetBehaviorModuleData::SCENE_TYPE;
    for (const auto& module : mWidgetBehaviorModuleMgrPlugin->getWidgetBehaviorModules(type))
        if (const auto widget = module->createWidgetBehavior(sceneData.get())) {
            // Kept here as well as in the entity, so that exactly these widgets are removed later.
            mWidgetBehaviors.push_back(widget);
            mEntity->addPlugin(module->name, widget);
        }
}

void SceneBehavior::onExitTransitionDidFinish() {
    ViewBehavior::onExitTransitionDidFinish();
    // The list is emptied before the first removal, and a widget that is no longer initialised is
    // skipped.
    for (const auto& widget : std::exchange(mWidgetBehaviors, {}))
        if (widget->isInited()) mEntity->removePlugin(widget->name(), true);
}

void SceneBehavior::onDestroy() {
    mSceneViewPlugin = nullptr;
    mSceneView.reset();
    mWidgetBehaviors.clear();
    ViewBehavior::onDestroy();
}

}  // namespace orvel
