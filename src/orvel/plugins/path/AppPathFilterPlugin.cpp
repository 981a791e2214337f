/*
 * Builds the paths of themes and book content by putting prefixes before a relative path, and
 * derives media files and asset types from extensions. onInit() fills the prefixes from the app's
 * settings, so paths asked for earlier use only what was set by hand. Theme paths lie below the
 * app prefix, while content and JSON data have prefixes of their own.
 */
#include "orvel/plugins/path/AppPathFilterPlugin.h"

#include "clientlib/preloading/AssetType.h"
#include "clientlib/utils/ResUtil.h"
#include "orvel/core/OrvelEntity.h"
#include "orvel/core/OrvelPluginNamesConst.h"
#include "orvel/plugins/app/AppConfigPlugin.h"
#include "orvel/utils/PathUtil.h"

#include <QUrl>

namespace orvel {

QString AppPathFilterPlugin::filterAppPath(const QString& path) const {
    return appPathPrefix + '/' + path;
}

QString AppPathFilterPlugin::filterAppUIPath(const QString& path) const {
    // With the prefixes "a" and "ui" and the theme "t", "x.png" becomes "a/ui/t/x.png".
    return filterAppPath(appUIPathPrefix + '/' + appThemeName + '/' + path);
}

QString AppPathFilterPlugin::filterSceneUIPath(const QString& path) const {
    return filterAppPath(appSceneUIPathPrefix + '/' + sceneThemeName + '/' + path);
}

QString AppPathFilterPlugin::filterSceneDLCPath(const QString& path) const {
    // The result is read as an address, in which "%2F" is a slash.
    const QStringList steps =
        QUrl::fromPercentEncoding(path.toUtf8()).replace('\\', '/').split('/');
    // Only a whole step counts: "a%2F..%5Cb" decodes to "a/../b" and is refused, while "a..b/c"
    // passes. The path is returned as given, not decoded.
    return steps.contains("..") ? QString() : appSceneDLCPathPrefix + '/' + path;
}

QString AppPathFilterPlugin::filterSceneJsonDataPath(const QString& path) const {
    return appSceneJsonDataPathPrefix + '/' + path;
}

QString AppPathFilterPlugin::convertDynamicAssetUrl(const QString& path) const {
    const QString extension = PathUtil::extension(path);
    if (extension != AssetType::ZIP && extension != PNG_DOT_ZIP) return path;
    // The ending gives way to a file in a folder: "cat.zip" goes to convertDlcUrl() as
    // "cat/{scale}/skeleton.zip".
    const QString file = extension == PNG_DOT_ZIP ? "/{scale}/img.png" : "/{scale}/skeleton.zip";
    const QString ending = '.' + extension;
    return ResUtil::convertDlcUrl(QString(path).replace(path.indexOf(ending), ending.size(), file));
}

QString AppPathFilterPlugin::getAssetType(const QString& url) const {
    const QString extension = PathUtil::extension(url);
    if (extension == AssetType::ZIP)
        return appSceneDLCUseATF ? AssetType::ATF_SKELETON_ZIP : AssetType::SKELETON_ZIP;
    // A "png.zip" counts as a PNG because convertDynamicAssetUrl() points it at an img.png.
    return extension == PNG_DOT_ZIP || extension == AssetType::PNG ? AssetType::PNG : QString();
}

void AppPathFilterPlugin::onInit() {
    OrvelPlugin::onInit();
    const AppConfigPlugin* config = mEntity ? mEntity->getPlugin(APP_CONFIG_PLG) : nullptr;
    if (!config) return;
    const auto fill = [](QString& own, const QString& configured) {
        if (own.isEmpty()) own = configured;
    };
    fill(appPathPrefix, config->appPathPrefix);
    fill(appUIPathPrefix, config->appUIPathPrefix);
    fill(appSceneUIPathPrefix, config->appSceneUIPathPrefix);
    fill(appSceneJsonDataPathPrefix, config->appSceneJsonDataPathPrefix);
    fill(appThemeName, config->appThemeName);
    fill(sceneThemeName, config->sceneThemeName);
    // A prefix set by hand keeps the other three as well: they describe the same content, and a
    // flag that is false does not show whether it was chosen.
    if (!appSceneDLCPathPrefix.isEmpty()) return;
    appSceneDLCPathPrefix = config->appSceneDLCPathPrefix;
    appSceneDLCZipName = config->appSceneDLCZipName;
    appSceneDLCUseATF = config->appSceneDLCUseATF;
    appSceneDLCUseZip = config->appSceneDLCUseZip;
}

}  // namespace orvel
