/*
 * Fills asset records and settles their type and group on the way. Both public methods go through
 * build, which replaces the compressed texture group while compressed textures are off. The
 * setting is read when a record is built, so changing it later leaves existing records as they
 * are.
 */
#include "clientlib/preloading/AssetFactory.h"

#include "clientlib/preloading/AssetType.h"
#include "clientlib/preloading/VantuAssetManager.h"
#include "clientlib/utils/ResUtil.h"

namespace {

QString usableType(const QString& type) {
    const bool asksForCompressed = type == AssetType::ATF_TEXTURE_GROUP_PX;
    return asksForCompressed && !ResUtil::useATFTexture ? AssetType::TEXTURE_GROUP_PX : type;
}

rt::Asset::Ptr build(const QString& source, const QString& libraryName, const QString& type,
                     const QString& group, bool overwrite) {
    return std::make_shared<rt::Asset>(source, libraryName, usableType(type),
                                       group.isNull() ? VantuAssetManager::GROUP_DEFAULT : group,
                                       overwrite);
}

}  // namespace

rt::Asset::Ptr AssetFactory::buildAsset(const QString& source, const QString& libraryName,
                                        const QString& forceType, const QString& group,
                                        bool overwrite) {
    // Done here and not in usableType, because buildAssetFromZip shares that function and must
    // leave this type alone.
    const bool needsPlain = forceType == AssetType::ATF_SKELETON_ZIP && !ResUtil::useATFTexture;
    return build(source, libraryName, needsPlain ? AssetType::SKELETON_ZIP : forceType, group,
                 overwrite);
}

rt::Asset::Ptr AssetFactory::buildAssetFromZip(const QString& source, const QString& zipSource,
                                               const QString& libraryName, const QString& forceType,
                                               const QString& zipForceType, const QString& group,
                                               bool overwrite, bool cacheZip) {
    const rt::Asset::Ptr asset = build(source, libraryName, forceType, group, overwrite);
    asset->zipSource = zipSource;
    // Taken as given, without the replacement that forceType goes through in build.
    asset->zipForceType = zipForceType;
    asset->cacheZip = cacheZip;
    return asset;
}
