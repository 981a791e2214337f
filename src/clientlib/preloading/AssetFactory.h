#pragma once

#include "runtime/preload/Asset.h"

#include <QString>

/// Builds the records that preloaders load. A null group means the default one. While compressed
/// textures are off (ResUtil::useATFTexture), types that ask for them become their plain siblings.
class AssetFactory {
public:
    static rt::Asset::Ptr buildAsset(const QString& source, const QString& libraryName = {},
                                     const QString& forceType = {}, const QString& group = {},
                                     bool overwrite = false);

    /// For a file inside an archive. "atf_skeleton_zip" stays: the caller chooses it for the
    /// archive at hand. `cacheZip` keeps the archive for its other files.
    static rt::Asset::Ptr buildAssetFromZip(const QString& source, const QString& zipSource,
                                            const QString& libraryName = {},
                                            const QString& forceType = {},
                                            const QString& zipForceType = {},
                                            const QString& group = {}, bool overwrite = false,
                                            bool cacheZip = false);
};
