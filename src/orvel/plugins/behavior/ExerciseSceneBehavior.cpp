/*
 * Builds the common part of an exercise page. onInit() puts a content view in the middle of the
 * scene view, onReady() adds background and title from the page's data, and subclasses fill the
 * content view. Each lifecycle hook calls its base first, since the base supplies the view and
 * plugins used here, while onDestroy() calls it last. The steps read sceneData without a check, so
 * it has to be set before init().
 */
#include "orvel/plugins/behavior/ExerciseSceneBehavior.h"

#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/plugins/log/LoggerPlugin.h"
#include "orvel/plugins/record/RecordControlPlugin.h"
#include "orvel/plugins/scene/SceneHelperPlugin.h"
#include "plumo/SUSkeletonMovie.h"
#include "plumo/UIHelper.h"

namespace orvel {

using plumo::UIHelper;

void ExerciseSceneBehavior::onInit() {
    SceneBehavior::onInit();
    logStep("SceneBehavior onInit");
    // The app config is used without a null check, so the app must have that plugin before a page
    // is initialised.
    const int width = mAppConfigPlugin->sceneContentWidth;
    const int height = mAppConfigPlugin->sceneContentHeight;
    mSceneContentView = std::make_shared<BackgroundSprite>();
    mSceneContentView->setName(CONTENT_VIEW_NAME);
    mSceneContentView->setSize(width, height);
    mSceneContentView->setBackgroundTextureFillType(BackgroundSprite::BG_TEXT_STRETCH_FILL);
    // Half of the leftover space goes on each side: a stage 1366 wide with content 1024 wide
    // leaves 342, so x is 171. The scene view already has the stage's size from the base onInit().
    mSceneContentView->setPosition(UIHelper::half(mSceneView->width() - width),
                                   UIHelper::half(mSceneView->height() - height));
    mSceneView->addChild(mSceneContentView);
}

void ExerciseSceneBehavior::onReady() {
    SceneBehavior::onReady();
    // A scene without an exercise keeps its plain view; both calls below dereference the exercise.
    if (!sceneData->exercise) return;
    initBackground();
    initTitleImg();
}

void ExerciseSceneBehavior::initBackground() {
    const ExerciseVO& page = *sceneData->exercise;
    // The unit's picture stands in only when the page names none. A page that names a picture
    // which cannot be found gets no background rather than the common one.
    const bool takesCommonOne = page.bgImgPath.isEmpty() && page.unit();
    const QString& name = takesCommonOne ? page.unit()->commonBgImgPath : page.bgImgPath;
    const auto picture = mViewAssetsBundlePlugin->getDynamicAssetData<rt::Texture>(name);
    if (!picture) return;
    mSceneView->setBackgroundTexture(picture);
    mSceneView->setBackgroundVisible(true);
}

void ExerciseSceneBehavior::initTitleImg() {
    if (!mSceneHelperPlugin) return;
    const auto title = mSceneHelperPlugin->createDynamicSUSkeletonMovie(
        sceneData->exercise->titleImgPath, mViewAssetsBundlePlugin, "main");
    if (!title) return;
    title->setTouchable(false);
    title->stop();
    mSceneContentView->addChild(title);
}

plumo::SUContainer::Ptr ExerciseSceneBehavior::createDefaultModuleView() {
    if (!sceneData->moduleData) return nullptr;
    return mViewAssetsBundlePlugin->createComponentByName<plumo::SUContainer>(
        sceneData->moduleData->uiName);
}

void ExerciseSceneBehavior::onEnter() {
    SceneBehavior::onEnter();
    logStep("Scene onEnter");
}

void ExerciseSceneBehavior::onEnterTransitionDidFinish() {
    SceneBehavior::onEnterTransitionDidFinish();
    logStep("Scene onEnterTransitionDidFinish");
}

void ExerciseSceneBehavior::onExit() {
    SceneBehavior::onExit();
    // The recording ends as the page starts to leave, not after the transition. The app may lack
    // the plugin.
    if (mRecordControlPlugin) mRecordControlPlugin->destroyRecord();
    logStep("Scene onExit");
}

void ExerciseSceneBehavior::onExitTransitionDidFinish() {
    SceneBehavior::onExitTransitionDidFinish();
    logStep("Scene onExitTransitionDidFinish");
}

void ExerciseSceneBehavior::onReset(const rt::Value& restoreData) {
    SceneBehavior::onReset(restoreData);
    if (mSceneHelperPlugin) mSceneHelperPlugin->stopAllSoundEffect();
}

void ExerciseSceneBehavior::onDestroy() {
    // Logged directly, because logStep() would read sceneData.
    if (mAppLoggerPlugin) mAppLoggerPlugin->info("SceneBehavior onDestroy");
    // The views go before the base lets go of the scene view and the asset bundle.
    mSceneContentView.reset();
    mModuleView.reset();
    SceneBehavior::onDestroy();
}

void ExerciseSceneBehavior::logStep(const QString& step) const {
    if (mAppLoggerPlugin)
        mAppLoggerPlugin->info(step + " rid: {0} tid: {1}", {sceneData->rid, sceneData->tid});
}

}  // namespace orvel
