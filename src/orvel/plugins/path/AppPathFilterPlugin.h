#pragma once

#include "orvel/core/OrvelPlugin.h"

namespace orvel {

/// Where themes and the content of a book lie. What is not set before init() comes from the app's
/// settings; the four of the content go together.
class AppPathFilterPlugin : public OrvelPlugin {
public:
    static inline const QString PNG_DOT_ZIP = "png.zip";

    QString appPathPrefix, appUIPathPrefix, appSceneUIPathPrefix;
    QString appSceneDLCPathPrefix, appSceneDLCZipName;
    bool appSceneDLCUseATF = false;
    bool appSceneDLCUseZip = false;
    QString appSceneJsonDataPathPrefix;
    QString appThemeName, sceneThemeName;

    QString filterAppPath(const QString& path) const;
    QString filterAppUIPath(const QString& path) const;
    QString filterSceneUIPath(const QString& path) const;
    /// Empty for a path that would leave the folder: books give these names.
    QString filterSceneDLCPath(const QString& path) const;
    QString filterSceneJsonDataPath(const QString& path) const;

    /// Where a medium lies among the content: "cat.zip" is "cat/1024x768/skeleton.zip", and
    /// "bg.png.zip" is "bg/1024x768/img.png".
    QString convertDynamicAssetUrl(const QString& path) const;
    /// Null where the extension says it.
    QString getAssetType(const QString& url) const;

protected:
    void onInit() override;
};

}  // namespace orvel
