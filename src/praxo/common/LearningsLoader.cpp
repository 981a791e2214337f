/*
 * Loads skins and the resources of exercises into the app's asset store, and drops those of
 * exercises no longer kept. A skin takes two requests: first the layout, then the resources that
 * the layout names. Exercise resources are loaded for a window of indices, either on request or in
 * the background, and _loaded records the indices that are done. A request made during a
 * background load is parked in _loadPendingCallback and runs when that load ends; a skin load is
 * parked in the same way behind a skin preload.
 */
#include "praxo/common/LearningsLoader.h"

#include "clientlib/preloading/AssetFactory.h"
#include "clientlib/preloading/AssetType.h"
#include "clientlib/shellui/UIHelper.h"
#include "clientlib/shellui/UIXMLParser.h"
#include "praxo/common/LearningBaseApp.h"

namespace praxo {

void LearningsLoader::loadLayout(const QString& name, const QString& group, bool needsSounds,
                                 const SkinCallback& callback, const Callback& onError) {
    const QString folder = _app.convertUrl(LearningsConst::SKIN_URL_PREFIX);
    const auto complete = [=, this](LoadedSkin skin) {
        // Looks the asset up in this skin's group, so a copy held only under another group counts
        // as missing.
        const auto isMissing = [&](const rt::Asset::Ptr& asset) {
            return !_app.assetManager()->isAvailable(asset->libraryName, group);
        };
        // With a picture present and an MP3 missing, false drops the MP3 and calls callback with
        // the picture; true leaves the MP3 in the list, and the check below calls onError.
        if (!needsSounds)
            std::erase_if(skin.resources, [&](const rt::Asset::Ptr& asset) {
                return asset->fileType == AssetType::MP3 && isMissing(asset);
            });
        std::ranges::any_of(skin.resources, isMissing) ? onError() : callback(skin);
    };
    // Runs only once the layout is in the store, because getXML reads it from there.
    const auto loadResources = [=, this] {
        LoadedSkin skin{_app.assetManager()->getXML(name, group), {}};
        skin.resources = shellui::UIXMLParser::parseResources(skin.layout, {}, group, folder);
        // This request gets no error handler: complete checks every resource itself, and so can
        // forgive a missing sound.
        _app.addLoadRequest(skin.resources, [complete, skin] { complete(skin); });
    };
    _app.addLoadRequest(
        {AssetFactory::buildAsset(folder + "cfg/" + name + ".xml", name, {}, group)}, loadResources,
        onError);
}

void LearningsLoader::loadModuleSkin(const ModuleVo& module, const SkinCallback& callback) {
    loadLayout(module.resCfgName, module.wrapper, true, callback, [this] { assetsErrorHandler(); });
}

void LearningsLoader::loadSkin(const ModuleVo& module, Callback callback) {
    // Set before the load ends, so curtResGroup already names the new group while the skin is on
    // its way.
    _curtModuleVo = module;
    _app.platform().showWaiting();
    const auto load = [this, module, callback = std::move(callback)] {
        loadModuleSkin(module, [this, callback](const LoadedSkin& skin) {
            _skin = skin;
            callback();
        });
    };
    // Two loads of one atlas would replace each other's result.
    if (_doingSkinLoad)
        _afterSkinPreload = load;
    else
        load();
}

void LearningsLoader::preloadNextSkin() {
    const auto next = _status.getExeByIndex(_status.curtExeIndex() + 1);
    if (!next || _doingSkinLoad) return;
    const auto module = LearningsMapping::getModuleVoByName(next->module(), _app.appType());
    const bool isPlayable = module && ControllerClass::isDeclared(module->controllerClazz);
    // Skips a next exercise that uses the skin file of the current one, whatever its module code.
    if (!isPlayable || (_curtModuleVo && module->resCfgName == _curtModuleVo->resCfgName)) return;
    _doingSkinLoad = true;
    // The loaded skin is not kept here, and _skin still belongs to the current exercise; the gain
    // is that the assets are in the store.
    loadModuleSkin(*module, [this](const LoadedSkin&) {
        _doingSkinLoad = false;
        if (const Callback waiting = std::exchange(_afterSkinPreload, nullptr)) waiting();
    });
}

void LearningsLoader::registerUIRes() {
    shellui::UIHelper::registerUIRes(&_app.uiFactory(), _app.assetManager().get(), _skin.layout,
                                     _skin.resources, curtResGroup());
}

void LearningsLoader::unRegisterUIRes() {
    // Emptying _skin first means that a second call has no resources left to unregister.
    const LoadedSkin skin = std::exchange(_skin, {});
    shellui::UIHelper::unRegisterUIRes(&_app.uiFactory(), skin.layout, skin.resources);
}

void LearningsLoader::cleanRes() {
    if (!_curtModuleVo) return;
    _app.soundManager()->removeSoundByGroup(curtResGroup());
    _app.assetManager()->removeGroup(curtResGroup());
}

std::set<int> LearningsLoader::window(int index, int before, int after) const {
    std::set<int> indices;
    // Indices without an exercise are left out, so callers may dereference getExeByIndex for each
    // result. For index 5 with 1 before and 0 after the result is {4, 5}.
    for (int i = index - before; i <= index + after; ++i)
        if (_status.getExeByIndex(i)) indices.insert(i);
    return indices;
}

void LearningsLoader::loadAndCleanExeRes(Callback callback, int loadIndex) {
    if (_loadPendingCallback) return;
    // The default is resolved before any waiting, so a parked call keeps the index that was
    // current when it was made.
    if (loadIndex < 0) loadIndex = _status.curtExeIndex();
    if (_doingBackgroundLod)
        return waitForBackgroundLoad([=, this] { loadAndCleanExeRes(callback, loadIndex); });

    const std::set<int> wanted = window(loadIndex, _windows.curtLoadPre, _windows.curtLoadNext);
    if (std::ranges::includes(_loaded, wanted)) return callback();
    _app.platform().showWaiting();
    loadNearbyExeRes(wanted, [this, callback] {
        _app.platform().closeWaiting();
        callback();
    });
}

void LearningsLoader::backgroundLoad(int index) {
    // The flag goes up before the load starts, since the load completes within this call when
    // nothing is missing.
    if (std::exchange(_doingBackgroundLod, true)) return;
    if (index < 0) index = _status.curtExeIndex() + 1;
    // With exercise 4 current and the default window, index is 5 and wanted is {4, 5}, which keeps
    // the current exercise.
    const std::set<int> wanted = window(index, _windows.nextLoadPre, _windows.nextLoadNext);
    cleanOldExeRes(wanted);
    loadNearbyExeRes(wanted, [this] { loadAndCleanNextComplete(); });
}

void LearningsLoader::backgroundLoadNext() {
    preloadNextSkin();
    backgroundLoad();
}

void LearningsLoader::waitForBackgroundLoad(Callback callback) {
    _app.platform().showWaiting();
    _loadPendingCallback = std::move(callback);
}

void LearningsLoader::loadAndCleanNextComplete() {
    _doingBackgroundLod = false;
    // The slot is emptied before the call, because a parked loadAndCleanExeRes returns at once
    // while it is filled.
    const Callback waiting = std::exchange(_loadPendingCallback, nullptr);
    if (!waiting) return;
    _app.platform().closeWaiting();
    waiting();
}

void LearningsLoader::loadNearbyExeRes(const std::set<int>& indices, const Callback& callback) {
    std::vector<rt::Asset::Ptr> missing;
    for (const int index : indices)
        for (const auto& asset : _app.packageFiles().getExeResList(*_status.getExeByIndex(index)))
            if (!_app.assetManager()->isAvailable(asset->libraryName)) missing.push_back(asset);
    // Indices count as loaded only here, after the request, so a failed load leaves no mark.
    const auto complete = [this, indices, callback] {
        _loaded.insert(indices.begin(), indices.end());
        callback();
    };
    if (missing.empty()) return complete();
    _app.addLoadRequest(missing, complete, [this] { assetsErrorHandler(); });
}

void LearningsLoader::cleanOldExeRes(const std::set<int>& kept) {
    QStringList keptNames;
    for (const int index : kept)
        if (const auto cell = _status.getExeByIndex(index)) keptNames += cell->exerciseData.preload;
    // _loaded is emptied and refilled with the kept indices. An asset that a dropped exercise
    // shares with a kept one stays, since its name is in keptNames.
    for (const int index : std::exchange(_loaded, {})) {
        if (kept.contains(index)) _loaded.insert(index);
        for (const QString& name : _status.getExeByIndex(index)->exerciseData.preload) {
            if (name.isEmpty() || keptNames.contains(name)) continue;
            _app.soundManager()->removeSound(name, VantuAssetManager::GROUP_DEFAULT);
            _app.assetManager()->removeAsset(name);
        }
    }
}

void LearningsLoader::assetsErrorHandler() {
    // Several requests may fail, but the host is told and the run abandoned only once.
    if (std::exchange(_hasFailed, true)) return;
    const auto cell = _status.getCurtExe();
    _app.platform().message2platform(LearningMessageConst::A2P_LEARN_PACK_ASSETS_ERROR,
                                     cell ? cell->exerciseData.raw["package_id"].toInt() : 0);
    _app.abandonRun(LearningsConst::ASSETS_ERROR_MSG);
}

}  // namespace praxo
