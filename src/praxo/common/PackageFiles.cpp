/*
 * Works out where an exercise's files lie and builds the assets to load. getExeResList() takes
 * each name from the preload list, finds its type, turns it into a path and hands both to the
 * AssetFactory. With useZipResource the path is a member of the package's archive; otherwise it is
 * a file of its own. Config and platform are held by reference, so they must outlive this object.
 */
#include "praxo/common/PackageFiles.h"

#include "clientlib/preloading/AssetFactory.h"
#include "clientlib/preloading/AssetType.h"
#include "clientlib/storage/StorageDirectory.h"
#include "clientlib/utils/ResUtil.h"
#include "runtime/base/Logger.h"
#include "runtime/base/Texts.h"

namespace praxo {

// Package 12 with the default type gives "12.zip", below the base if one is set.
QString PackageFiles::generateDlcPackageUrl(int packageId, const QString& packType) const {
    return stored(QString::number(packageId) + "." + packType);
}

QString PackageFiles::convertPreloadResUrl(int packageId, QString url, bool isGfx) const {
    for (const QString& prefix : _platform.dlcDomainPrefixList())
        rt::replaceFirst(url, prefix, "");
    // A skeleton's archive lies in a folder per scale: "a.zip" becomes "a/{scale}/skeleton.zip".
    if (isGfx) {
        rt::replaceFirst(url, ".zip", "/{scale}/skeleton.zip");
        url = ResUtil::convertDlcUrl(url);
    }
    const QString member = QString::number(packageId) + "/" + url;
    // A member's path is relative to its archive, so only an unpacked file gets the base in front.
    return _config.useZipResource ? member : stored(member);
}

QString PackageFiles::getUrlFileType(const QString& url) const {
    // What follows the last dot; a name without a dot comes back whole.
    const QString extension = url.section('.', -1);
    if (extension != AssetType::ZIP) return extension;
    return _config.skeletonZipType.isEmpty() ? AssetType::ATF_SKELETON_ZIP
                                             : _config.skeletonZipType;
}

std::vector<rt::Asset::Ptr> PackageFiles::getExeResList(
    const learning::ExerciseQueueCell& cell) const {
    static const rt::Logger logger("PackageFiles");
    const int packageId = cell.exerciseData.raw["package_id"].toInt();
    std::vector<rt::Asset::Ptr> assets;
    for (const QString& name : cell.exerciseData.preload) {
        if (name.isEmpty()) continue;
        // Compares whole parts of the path: "a..b.png" passes, "pic/../b.png" is logged and left
        // out, and the rest still load.
        if (name.split('/').contains("..")) {
            logger.error("{0} lies outside its package", {name});
            continue;
        }
        const QString type = getUrlFileType(name);
        const QString source = convertPreloadResUrl(packageId, name, type != AssetType::MP3);
        assets.push_back(_config.useZipResource ? AssetFactory::buildAssetFromZip(
                                                      source, generateDlcPackageUrl(packageId),
                                                      name, type, AssetType::ZIP, {}, false, true)
                                                : AssetFactory::buildAsset(source, name, type));
    }
    return assets;
}

QString PackageFiles::stored(const QString& path) const {
    // With an empty base no slash is put in front, which would make the path absolute.
    const QString& base = _config.dlcAssetsUrlBase;
    const QString full = base.isEmpty() ? path : base + "/" + path;
    return _isRunAlone ? full : _platform.toNativePath(full, StorageDirectory::APPLICATION_STORAGE);
}

}  // namespace praxo
