/*
 * Holds the tasks that load a zip for the scene loader and theme layouts for a bundle plugin. Each
 * fills in its settings in onInit(), which must come before onDoTask() because the load uses them.
 * The load then runs asynchronously, and its callbacks end the task with success or an error.
 */
#include "orvel/plugins/task/LoadTasks.h"

#include "clientlib/preloading/AssetFactory.h"
#include "clientlib/preloading/AssetType.h"
#include "orvel/core/OrvelEntity.h"
#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/plugins/asset/AssetsManagerPlugin.h"
#include "orvel/plugins/asset/ThemeLoad.h"
#include "orvel/plugins/asset/ViewAssetsBundlePlugin.h"
#include "orvel/plugins/path/AppPathFilterPlugin.h"
#include "orvel/plugins/scene/SceneLoaderPlugin.h"

namespace orvel {

using rt::Value;

void LoadLocalExerciseDLCZipDataTask::onInit() {
    TaskBehavior::onInit();
    if (fileName.isEmpty()) fileName = mAppConfigPlugin->appSceneDLCZipName;
    if (assetGroup.isEmpty()) assetGroup = mAppConfigPlugin->appSceneCommonGroup;
}

void LoadLocalExerciseDLCZipDataTask::onDoTask() {
    const rt::Asset::Ptr zip = AssetFactory::buildAsset(
        mAppPathFilterPlugin->filterSceneDLCPath(fileName), fileName, AssetType::ZIP, assetGroup);
    // The error handler stands after the success step, so an exception from handOver() also ends
    // the task as a load error.
    mAssetsManagerPlugin->fetch({zip})
        .then(_life, [this, zip] { handOver(zip->data); })
        .caught(_life, [this] { doTaskError("Exercise zip LoadError " + fileName); });
}

void LoadLocalExerciseDLCZipDataTask::handOver(const Value& zip) {
    // The calling lambda still holds the asset, so the reference to its data outlives this
    // removal.
    mAssetsManagerPlugin->removeAsset(fileName, assetGroup, false);
    // Without a loader plugin the archive is not handed on, yet the task completes.
    if (SceneLoaderPlugin* loader = mRootEntity->getPlugin(SCENE_LOADER_PLG))
        loader->sceneDlcZip = zip.as<rt::ZipArchive>();
    doTaskComplete();
}

void LoadPlumoUITask::onInit() {
    TaskBehavior::onInit();
    if (!mViewAssetsBundlePlugin) mViewAssetsBundlePlugin = mAppViewAssetsBundlePlugin;
}

void LoadPlumoUITask::onDoTask() {
    const ThemeLoad theme{uiConfigPath, assetGroup,
                          [this](const QString& path) { return filterPath(path); }};
    const auto use = [this](const Value& bundle) {
        mViewAssetsBundlePlugin->useUIAssetBundle(bundle.as<AssetBundle>());
        doTaskComplete();
    };
    // The second handler also receives what useUIAssetBundle() throws, so the task ends in that
    // case too.
    theme.run(*mRootEntity, _life).then(_life, use).caught(_life, [this](const Value& reason) {
        doTaskError(reason);
    });
}

QString LoadSceneCommonUITask::filterPath(const QString& path) const {
    return mAppPathFilterPlugin->filterSceneUIPath(path);
}

void LoadSceneCommonUITask::onInit() {
    // The base call comes first because it fills an empty bundle plugin with the app's; the lines
    // below then replace that choice, and also any path or group given to the constructor.
    LoadPlumoUITask::onInit();
    assetGroup = mAppConfigPlugin->appSceneCommonGroup;
    uiConfigPath = SceneModuleData::layoutPathOf(mAppConfigPlugin->appSceneCommonUIName);
    mViewAssetsBundlePlugin = mSceneCommonViewAssetsBundlePlugin;
}

}  // namespace orvel
