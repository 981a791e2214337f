#pragma once

#include "orvel/core/OrvelPlugin.h"
#include "orvel/data/PropertyBag.h"

namespace orvel {

struct AppSettings {
    QString appType;
    bool appIsQuarn = false;
    bool isDebugMode = false;
    bool isSyncMode = false;
    bool isForbidModifyAnswer = false;
    /// The scene to begin with: its index, its module's id or its tag.
    rt::Value appFirstSceneInitData = nullptr;

    /// A scene's background covers the stage; its content lies in the middle.
    int appStageWidth = 0;
    int appStageHeight = 0;
    int sceneContentWidth = 0;
    int sceneContentHeight = 0;
    QString sceneDefaultFontName;

    // Themes.
    QString appThemeName;
    QString sceneThemeName;
    QString appPathPrefix;
    QString appUIPathPrefix;
    QString appUIConfigPath;
    QString appSceneUIPathPrefix;
    QString appSceneCommonUIName;

    // The content of the book.
    QString appSceneDLCZipName;
    QString appSceneDLCPathPrefix;
    bool appSceneDLCUseZip = false;
    bool appSceneDLCUseATF = false;
    bool appSceneDLCATFPremutiplyAlpha = true;
    bool appSceneDLCATFUseMipmap = true;
    QString appSceneJsonFileName;
    QString appSceneJsonDataPathPrefix;

    // Asset groups.
    QString appCommonGroup;
    QString appSceneCommonGroup;

    /// Of the scenes that are cached, this share may be preloaded, and this share kept once left.
    int maxCachedSceneCount = 0;
    double maxCachedSceneCountRatio = 0.5;

    // The layers of the app's view, from back to front.
    int sceneLayerIdx = 0;
    int sceneDecorateLayerIdx = 3;
    int appLayerIdx = 1000;
    int appDecorateLayerIdx = 1003;
    int appPopupLayerIdx = 1009;
};

/// The settings that every plugin and scene reads. Those that have no member go into extraData.
class AppConfigPlugin final : public OrvelPlugin, public AppSettings {
public:
    static constexpr int SCENE_DEFAULT_WIDTH = 1024;
    static constexpr int SCENE_DEFAULT_HEIGHT = 768;
    static inline const QString SCENE_FONT_PRIMER_PRINT = "PrimerPrint";
    static inline const QString SCENE_FONT_ARIAL = "Arial";

    explicit AppConfigPlugin(AppSettings settings = {}, const rt::Value& extra = {})
        : AppSettings(std::move(settings)), extraData(extra) {}

    bool sceneDefaultFontIsEmbed() const { return sceneDefaultFontName == SCENE_FONT_PRIMER_PRINT; }

    PropertyBag extraData;
};

}  // namespace orvel
