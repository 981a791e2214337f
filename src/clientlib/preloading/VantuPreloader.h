#pragma once

#include "clientlib/preloading/VantuAssetManager.h"
#include "runtime/preload/Preloader.h"

#include <memory>

/// Loads assets into a store. What the store has already is passed over, unless it is to be
/// overwritten; archives that it has serve their files.
class VantuPreloader : public rt::Preloader {
public:
    explicit VantuPreloader(VantuAssetManager::Ptr assetManager, double pixelsToFill = 100);

    /// The one that runs the asset. Throws rt::Error when that is a plain preloader.
    static VantuPreloader& of(const rt::Asset& asset);

    /// Null after dispose().
    const VantuAssetManager::Ptr& assetManager() const { return _assetManager; }
    /// For files that belong to one asset: its loaders use the same store, but the results stay
    /// with their records.
    std::shared_ptr<VantuPreloader> createSubPreloader() const;
    void dispose() override;

protected:
    bool isAvailable(const rt::Asset& asset) const override;
    std::shared_ptr<rt::ZipArchive> loadedArchive(const rt::Asset& asset) const override;
    void store(const rt::Asset::Ptr& asset) override;

private:
    VantuAssetManager::Ptr _assetManager;
    bool _isSubPreloader = false;
};
