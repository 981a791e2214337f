#include "shell/core/model/packages/StoragePaths.h"

#include "clientlib/mobile/MobileNativeInfo.h"
#include "clientlib/utils/ResUtil.h"
#include "runtime/base/Texts.h"
#include "shell/core/model/config/EnvProxy.h"
#include "shell/core/model/database/DBConfigProxy.h"
#include "shell/core/model/packages/LocalStorageProxy.h"

#include <QCryptographicHash>
#include <QDir>
#include <QUrl>

namespace {

/// A name of its own for a file of a host that the app does not know.
QString strangePath(const QString& url) {
    const QByteArray digest = QCryptographicHash::hash(url.toUtf8(), QCryptographicHash::Sha256);
    const bool isVideo = QUrl(url).path().endsWith(".mp4");
    return "other_hosts/" + QString::fromLatin1(digest.toHex()) + (isVideo ? ".mp4" : "");
}

}  // namespace

const QString& StoragePaths::assets_scale_factor() const {
    if (_scaleFolder.isEmpty()) _scaleFolder = ResUtil::convertDlcUrl("{scale}");
    return _scaleFolder;
}

QString StoragePaths::base(Base key) const {
    const auto env = _storage.facade().proxy<EnvProxy>();
    return env ? (*env.*key)() : QString();
}

QString StoragePaths::packageUrl(int packageId) const {
    return base(&EnvProxy::dlcBaseUrl) + QString::number(packageId) +
           ResUtil::convertUrl("_{scale}.zip");
}

QString StoragePaths::courseCoverUrl(int courseId) const {
    return base(&EnvProxy::courseBaseUrl) + QString::number(courseId) + "/" +
           assets_scale_factor() + "/cover.png";
}

QString StoragePaths::unitCoverUrl(int courseId, int unitId) const {
    return base(&EnvProxy::courseBaseUrl) + QString::number(courseId) + "/" +
           assets_scale_factor() + "/unit_covers/" + QString::number(unitId) + ".png";
}

QString StoragePaths::categoryCoverUrl(int categoryId) const {
    return base(&EnvProxy::catagoryBaseUrl) + QString::number(categoryId) + "/" +
           assets_scale_factor() + "/cover.png";
}

QString StoragePaths::schoolLogoUrl(const QString& schoolCode) const {
    return base(&EnvProxy::thirdPartyBaseUrl) + schoolCode + "/" + assets_scale_factor() +
           "/logo.png";
}

QString StoragePaths::getWrapperModulesUrl() const {
    return base(&EnvProxy::modulesBaseUrl) + _storage.course_type() + "_" +
           MobileNativeInfo::appInfo().versionCode() + ".json";
}

StoragePaths::Replacements StoragePaths::remoteResDomainPrefixList() const {
    Replacements prefixes{{base(&EnvProxy::courseBaseUrl), ""},
                          {base(&EnvProxy::thirdPartyBaseUrl), "thirdParty/"},
                          {base(&EnvProxy::catagoryBaseUrl), "category/"},
                          {base(&EnvProxy::libraryBaseUrl), "library/"},
                          {base(&EnvProxy::libraryDlcBaseUrl), "library_package/"},
                          {base(&EnvProxy::ugcassetBaseUrl), ""}};
    std::erase_if(prefixes, [](const auto& prefix) { return prefix.first.isEmpty(); });
    return prefixes;
}

StoragePaths::Replacements StoragePaths::remoteResScaleSuffixList() {
    return {{"_1x.", "."}, {"_2x.", "."}};
}

QString StoragePaths::getLocalPath(const QString& url) const {
    QString path = url;
    for (const auto& [host, folder] : remoteResDomainPrefixList())
        rt::replaceFirst(path, host, folder);
    for (const auto& [suffix, plain] : remoteResScaleSuffixList())
        rt::replaceFirst(path, suffix, plain);

    if (path.contains("://")) return strangePath(url);
    const bool leavesStorage = path.startsWith("/") || path.split("/").contains("..");
    return leavesStorage || isOwnFile(path) ? QString() : path;
}

/// Files of two hosts lie beside the app's own.
bool StoragePaths::isOwnFile(const QString& path) const {
    static const QStringList ownNames{".",          "dlc_zip",
                                      "dlc_assets", AssetsConstant::CFG_COURSE_UPDATE,
                                      "running",    AssetsConstant::CFG_EXERCISE_TEMPALTES};
    // Some tablets do not tell capitals from small letters.
    const QString top = QDir::cleanPath(path).section("/", 0, 0);
    const auto config = _storage.facade().proxy<DBConfigProxy>();
    const QString database = config ? config->dbFileName() : QString();
    const bool isDatabase = !database.isEmpty() && top.startsWith(database, Qt::CaseInsensitive);
    return isDatabase || ownNames.contains(top, Qt::CaseInsensitive);
}
