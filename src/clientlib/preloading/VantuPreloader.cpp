/*
 * Ties the loading of assets to a store: the overrides tell whether an item is there already,
 * offer stored archives and put results in. A sub-preloader shares the store but reports nothing
 * as available and stores nothing, so its results stay in their asset records.
 */
#include "clientlib/preloading/VantuPreloader.h"

#include "clientlib/preloading/GpuDisplayUtil.h"
#include "clientlib/utils/LogColor.h"
#include "runtime/base/Error.h"
#include "runtime/base/Logger.h"

VantuPreloader::VantuPreloader(VantuAssetManager::Ptr assetManager, double pixelsToFill)
    : Preloader(pixelsToFill), _assetManager(std::move(assetManager)) {
    // Tests the member, because the parameter is empty after the move.
    if (!_assetManager) throw rt::ArgumentError("VantuAssetManager is null!!");
}

VantuPreloader& VantuPreloader::of(const rt::Asset& asset) {
    auto* preloader = dynamic_cast<VantuPreloader*>(asset.preloader);
    if (!preloader) throw rt::Error("a \"" + asset.fileType + "\" file needs an asset store");
    return *preloader;
}

std::shared_ptr<VantuPreloader> VantuPreloader::createSubPreloader() const {
    const auto preloader = std::make_shared<VantuPreloader>(_assetManager, pixelsToFill());
    preloader->_isSubPreloader = true;
    return preloader;
}

void VantuPreloader::dispose() {
    // The base goes first, while the store is still there: isAvailable() and loadedArchive() use
    // it unchecked.
    Preloader::dispose();
    _assetManager.reset();
}

bool VantuPreloader::isAvailable(const rt::Asset& asset) const {
    return !_isSubPreloader && _assetManager->isAvailable(asset.libraryName, asset.group);
}

std::shared_ptr<rt::ZipArchive> VantuPreloader::loadedArchive(const rt::Asset& asset) const {
    const auto archive = _assetManager->getZip(asset.zipSource, asset.group);
    static const rt::Logger log("VantuPreloader");
    if (debug && archive)
        log.debug("{0} is served from the store", {LogColor::colorAsDebug(asset.zipSource)});
    return archive;
}

void VantuPreloader::store(const rt::Asset::Ptr& asset) {
    if (_isSubPreloader) return;
    // Another preloader may have been faster.
    if (!asset->overwrite && isAvailable(*asset)) {
        // The fresh copy is released and the record takes the stored object, so both share one.
        GpuDisplayUtil::dispose(asset->data);
        asset->data = _assetManager->getAsset(asset->libraryName, asset->group);
    } else {
        _assetManager->addAsset(asset->libraryName, asset->data, asset->source, asset->group);
    }
    const bool keepsArchive = asset->cacheZip && asset->zipArchive;
    // An archive that is already stored stays, since adding it again would replace one that others
    // may be reading.
    if (keepsArchive && !_assetManager->isAvailable(asset->zipSource, asset->group))
        _assetManager->addAsset(asset->zipSource, asset->zipArchive, asset->source, asset->group);
}
