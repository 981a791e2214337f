#include "orvel/platform/library/LibraryAppJsonSchema.h"

#include "objutil/Description.h"
#include "orvel/core/OrvelPluginNamesConst.h"
#include "orvel/platform/DefaultAppJsonSchema.h"

namespace orvel {

using objutil::describe;

namespace {

AppSettings settingsFor(const OrvelConfig& start) {
    AppSettings settings = DefaultAppJsonSchema::settings();
    settings.appType = "library";
    settings.maxCachedSceneCount = 2;
    settings.sceneThemeName = "lb_kids";
    settings.appSceneDLCUseZip = start.appSceneDLCUseZip;
    settings.appSceneDLCUseATF = start.appSceneDLCUseATF;
    settings.appPathPrefix = start.appPathPrefix;
    settings.appSceneUIPathPrefix = start.appSceneUIPathPrefix;
    settings.appFirstSceneInitData = start.appFirstSceneInitData;
    settings.appSceneDLCZipName = start.appSceneDLCZipName;
    settings.appSceneDLCPathPrefix = start.appSceneDLCPathPrefix;
    return settings;
}

}  // namespace

rt::Value LibraryAppJsonSchema::create(OrvelAppWrapperView& context,
                                       const OrvelConfig& startConfig) {
    rt::Value schema = DefaultAppJsonSchema::create(context);
    schema.set(APP_CONFIG_PLG, describe<AppConfigPlugin>(settingsFor(startConfig)));
    return schema;
}

}  // namespace orvel
