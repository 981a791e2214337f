#include "shell/core/model/resources/LoadProxy.h"

void LoadProxy::onRegister() {
    _loadDelegate = std::make_unique<LoadDelegate>(nullptr, rt::Logger("LoadProxy"));
    _backgroundLoadDelegate =
        std::make_unique<LoadDelegate>(assetManager(), rt::Logger("LoadSaveRemoteResCmd"));
}

bool LoadProxy::isStored(const rt::Asset& asset) const {
    return assetManager()->isAvailable(asset.libraryName, asset.group);
}

rt::Value LoadProxy::storedAssets(const LoadDelegate::Assets& assets) const {
    rt::Value stored = rt::Value::object();
    for (const rt::Asset::Ptr& asset : assets)
        if (isStored(*asset))
            stored.set(asset->libraryName,
                       assetManager()->getAsset(asset->libraryName, asset->group));
    return stored;
}

void LoadProxy::loadResList(const LoadDelegate::Assets& assets, LoadDelegate::OnFinish onFinish,
                            LoadDelegate::OnProgress onProgress, LoadDelegate::OnFail onFail,
                            bool errorExit) {
    _loadDelegate->loadResList(assets, std::move(onFinish), std::move(onProgress),
                               std::move(onFail), errorExit);
}

void LoadProxy::loadRes(const rt::Asset::Ptr& asset, LoadDelegate::OnFinish onFinish,
                        LoadDelegate::OnProgress onProgress, LoadDelegate::OnFail onFail,
                        bool errorExit) {
    loadResList({asset}, std::move(onFinish), std::move(onProgress), std::move(onFail), errorExit);
}
