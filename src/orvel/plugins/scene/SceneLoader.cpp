/*
 * Loads one scene as a chain of promise steps: the theme, then the page's media, then the entity.
 * The steps pass their results on through loadInfo, which event listeners see as well, and they
 * are bound to _life, so ending that stops the chain. The outcome is one promise, resolved with
 * the cached entity or rejected with the reason. The owner must call clear() afterwards, because
 * the loader holds a reference to the theme until then.
 */
#include "orvel/plugins/scene/SceneLoader.h"

#include "clientlib/preloading/AssetFactory.h"
#include "clientlib/preloading/AssetType.h"
#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/plugins/asset/AssetsManagerPlugin.h"
#include "orvel/plugins/asset/ThemeLoad.h"
#include "orvel/plugins/cache/ObjectCachePoolPlugin.h"
#include "orvel/plugins/path/AppPathFilterPlugin.h"
#include "orvel/plugins/scene/SceneEntityFactoryPlugin.h"
#include "orvel/utils/PathUtil.h"
#include "runtime/base/Clock.h"

namespace orvel {

using objutil::Promise;

namespace {

/// "42" of "42.bin" and of "42_2x.bin".
QString folderIn(const QString& zipName) {
    const QString base = PathUtil::baseName(zipName, '.' + PathUtil::extension(zipName));
    return base.endsWith("_1x") || base.endsWith("_2x") ? base.chopped(3) : base;
}

/// A page may list one, but opens it itself.
bool isVideo(const QString& name) {
    // The text after the last dot decides, in either case: "intro.MP4" is a video. A name without
    // a dot is compared whole.
    static const QStringList extensions{"mp4", "m4v", "mov", "flv", "f4v"};
    return extensions.contains(name.section('.', -1), Qt::CaseInsensitive);
}

}  // namespace

SceneLoader::SceneLoader(SceneLoadInfo::Ptr info, OrvelEntity& app,
                         std::shared_ptr<rt::ZipArchive> sceneDlcZip)
    : loadInfo(std::move(info)), _app(app), _zip(std::move(sceneDlcZip)) {
    findAppPlugins(&app);
}

// For the zip "42_2x.bin" and the url "img/a.png" this gives "42/img/a.png": the folder in the zip
// carries no resolution suffix.
QString SceneLoader::memberOf(const QString& zipName, const QString& url) {
    return folderIn(zipName) + '/' + url;
}

void SceneLoader::load() {
    loadInfo->starloadTimestamp = rt::clock().runTime();
    Promise::resolve()
        .then(_life, [this] { return loadTheme(); })
        .then(_life, [this] { return loadContent(); })
        .then(_life, [this] { makeEntity(); })
        .caught(_life, [this](const rt::Value& reason) {
            // Kept before the rejection, because the loader plugin's failure handler takes no
            // reason and announces this loader instead; listeners read the cause here.
            failure = reason;
            _outcome.reject(reason);
        });
}

// Themes are cached by uiName, so scenes with the same theme share one bundle. A scene without a
// module or a theme name goes straight on, and plumoUIAssetBundle stays null.
Promise SceneLoader::loadTheme() {
    const SceneModuleData::Ptr& module = loadInfo->sceneData->moduleData;
    if (!module || module->uiName.isEmpty()) return Promise::resolve();
    if (const auto cached = mObjectCachePoolPlugin->getCachedObject<AssetBundle>(
            module->uiName, CACHE_GROUP_SCENE_SHARED_ASSET)) {
        holdTheme(cached);
        return Promise::resolve();
    }
    const ThemeLoad theme{
        module->uiConfigFilePath(), module->uiName,
        std::bind_front(&AppPathFilterPlugin::filterSceneUIPath, mAppPathFilterPlugin),
        CACHE_GROUP_SCENE_SHARED_ASSET};
    return theme.run(_app, _life).then(_life, [this](const rt::Value& bundle) {
        holdTheme(bundle.as<AssetBundle>());
    });
}

/// The last scene of that theme may be destroyed while the content loads.
void SceneLoader::holdTheme(const AssetBundle::Ptr& theme) {
    loadInfo->plumoUIAssetBundle = theme;
    // Paired with returnReference() in clear(), which the loader plugin calls after success and
    // failure alike.
    theme->addReference();
}

Promise SceneLoader::loadContent() {
    const SceneData& scene = *loadInfo->sceneData;
    if (!scene.exercise) return Promise::resolve();

    // The background belongs to the unit, so it goes into the app's common group and is fetched
    // only if the shared bundle does not have it yet.
    const QString background =
        scene.exercise->unit() ? scene.exercise->unit()->commonBgImgPath : "";
    if (!background.isEmpty() &&
        mSceneCommonViewAssetsBundlePlugin->getDynamicAssetData(background).isNone())
        loadInfo->dynamicCommonContentAssets = {
            contentRecord(background, mAppConfigPlugin->appSceneCommonGroup)};
    // A copy of the common list, to which the page's media are added, so that one fetch covers
    // both while loadInfo keeps them apart for bundleContent(). A new background with the preloads
    // "a.png" and "b.mp4" gives two records to fetch: one common, one of the page.
    AssetBundle::Assets all = loadInfo->dynamicCommonContentAssets;
    for (const QString& name : scene.exercise->preloads)
        if (!isVideo(name))
            all.push_back(
                loadInfo->dynamicContentAssets.emplace_back(contentRecord(name, scene.rid)));
    return mAssetsManagerPlugin->fetch(all).then(_life, [this] { bundleContent(); });
}

// The asset keeps the name by which the page lists it, while its type and its place come from the
// converted url.
rt::Asset::Ptr SceneLoader::contentRecord(const QString& name, const QString& group) const {
    const AppPathFilterPlugin& paths = *mAppPathFilterPlugin;
    const QString url = paths.convertDynamicAssetUrl(name);
    const rt::Asset::Ptr record =
        paths.appSceneDLCUseZip ? zipMemberRecord(url, name, group)
                                : AssetFactory::buildAsset(paths.filterSceneDLCPath(url), name,
                                                           paths.getAssetType(url), group);
    // The mipmap flag is touched only when the config asks for mipmaps; the premultiply flag is
    // overwritten either way.
    if (record->fileType == AssetType::ATF_SKELETON_ZIP) {
        if (mAppConfigPlugin->appSceneDLCATFUseMipmap) record->mipmapFlagValue = 1;
        record->atfTexturePremutiplyAlpha = mAppConfigPlugin->appSceneDLCATFPremutiplyAlpha;
    }
    return record;
}

rt::Asset::Ptr SceneLoader::zipMemberRecord(const QString& url, const QString& name,
                                            const QString& group) const {
    const AppPathFilterPlugin& paths = *mAppPathFilterPlugin;
    // A zip that is kept in the scene's group is closed with it, and the book's must stay open.
    const bool keepsZipInGroup = !_zip;
    const rt::Asset::Ptr record = AssetFactory::buildAssetFromZip(
        memberOf(paths.appSceneDLCZipName, url), paths.filterSceneDLCPath(paths.appSceneDLCZipName),
        name, paths.getAssetType(url), AssetType::ZIP, group, false, keepsZipInGroup);
    record->zipArchive = _zip;
    return record;
}

// Runs once everything is fetched. The common assets go to the bundle plugin that the scenes
// share, the page's media to a bundle under the scene's rid. That second bundle is made even when
// the page lists no media.
void SceneLoader::bundleContent() {
    ViewAssetsBundlePlugin& shared = *mSceneCommonViewAssetsBundlePlugin;
    const AssetBundle::Assets& common = loadInfo->dynamicCommonContentAssets;
    if (shared.hasDynamicAssetBundle())
        shared.setDynamicAssets(common);
    else if (!common.empty())
        shared.useDynamicAssetBundle(AssetBundleFactory::createAssetBundle(
            _app, mAppConfigPlugin->appSceneCommonGroup, common));
    loadInfo->dynamicAssetBundle = AssetBundleFactory::createAssetBundle(
        _app, loadInfo->sceneData->rid, loadInfo->dynamicContentAssets);
}

void SceneLoader::makeEntity() {
    // Covers the theme and the media but not the making of the entity: a start at 1000 and a clock
    // of 1450 give 450.
    loadInfo->loadingTime = rt::clock().runTime() - loadInfo->starloadTimestamp;
    const OrvelEntity::Ptr entity =
        _app.getPlugin(SCENE_ENTITY_FACTORY_PLG)->createSceneEntity(loadInfo->sceneData);
    entity->setOwner(&_app);
    ViewAssetsBundlePlugin& assets = *entity->getPlugin(VIEW_ASSETS_BUNDLE_PLG);
    // The bundles are handed over before the promise resolves, since whoever receives the entity
    // initialises it and its view may need them from then on.
    assets.sharedViewAssetsBundlePlugin = mSceneCommonViewAssetsBundlePlugin;
    assets.useUIAssetBundle(loadInfo->plumoUIAssetBundle);
    assets.useDynamicAssetBundle(loadInfo->dynamicAssetBundle);
    // Cached before the promise resolves. For a preload the cache is where a later switch finds
    // the entity; for a switch that waits, switchOver() takes it out again.
    mObjectCachePoolPlugin->cacheObject(entity->rid(), entity, CACHE_GROUP_SCENE_ENTITY);
    _outcome.resolve(entity);
}

void SceneLoader::clear() {
    // Ended first, so that no pending step can take a new theme reference after this one is
    // returned. The exchange lets a second call pass without returning the reference twice.
    _life.end();
    if (const auto theme = std::exchange(loadInfo->plumoUIAssetBundle, nullptr))
        theme->returnReference();
}

}  // namespace orvel
