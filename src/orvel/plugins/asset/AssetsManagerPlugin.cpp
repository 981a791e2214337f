/*
 * Puts a promise in front of the load queue. fetch picks out the records that the store lacks,
 * loadAssets queues them, and the queue fills the store from which fetch then reads.
 */
#include "orvel/plugins/asset/AssetsManagerPlugin.h"

#include "clientlib/preloading/AssetType.h"

namespace orvel {

using objutil::Promise;

void AssetsManagerPlugin::loadAssets(const Assets& assets, LoadDelegate::OnFinish onFinish,
                                     LoadDelegate::OnFail onError) {
    // After the end neither callback is called.
    if (isDestroyed()) return;
    const QStringList pictures{AssetType::PNG, AssetType::JPEG, AssetType::JPG};
    // This changes the caller's own records.
    for (const rt::Asset::Ptr& asset : assets)
        if (pictures.contains(asset->fileType)) asset->fileType = AssetType::TEXTURE_PNG;
    _queue.loadResList(assets, std::move(onFinish), {}, std::move(onError), true);
}

Promise AssetsManagerPlugin::fetch(const Assets& assets) {
    Assets missing;
    for (const rt::Asset::Ptr& asset : assets)
        if (!isAvailable(asset->libraryName, asset->group)) missing.push_back(asset);

    const Promise loaded([&](const Promise::Settle& resolve, const Promise::Settle& reject) {
        // With everything in the store, nothing is queued.
        if (missing.empty()) return resolve({});
        loadAssets(
            missing, [resolve] { resolve({}); },
            [reject](const rt::Asset::Ptr& asset) { reject("assetError " + asset->source); });
    });
    // Covers all the records, not just the missing ones: with one of three in the store, two are
    // loaded and all three get their data.
    return loaded.then(_life, [this, assets] {
        for (const rt::Asset::Ptr& asset : assets)
            asset->data = getAsset(asset->libraryName, asset->group);
    });
}

void AssetsManagerPlugin::onDestroy() {
    // The queue loads into this store, so it stops before the store is disposed.
    _queue.stopAndCleanAll();
    _store->dispose();
    OrvelPlugin::onDestroy();
}

}  // namespace orvel
