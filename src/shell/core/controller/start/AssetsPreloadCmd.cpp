/*
 * Prepares the start in a chain of loads, each of which names the step that follows it. The
 * environment and the database migrations come first, as the base proxies are made from them; then
 * course data, sub-app files and screen layouts; then sounds and the resources those layouts list.
 * At the end PRELOAD_COMPLETE is sent. A file that fails to load is logged and does not stop the
 * chain by itself, so the steps check what they got. Only a missing salt or an error while
 * registering the base proxies ends it early, with an alert.
 */
#include "shell/core/controller/start/AssetsPreloadCmd.h"

#include "clientlib/preloading/AssetFactory.h"
#include "clientlib/shellui/UIXMLParser.h"
#include "clientlib/storage/LocalStorageUtil.h"
#include "clientlib/utils/ResUtil.h"
#include "runtime/app/Application.h"
#include "runtime/base/Error.h"
#include "runtime/base/Logger.h"
#include "shell/constant/AppConfig.h"
#include "shell/constant/AssetsConstant.h"
#include "shell/constant/NotificationName.h"
#include "shell/core/model/account/AvatarLogoProxy.h"
#include "shell/core/model/config/EnvProxy.h"
#include "shell/core/model/config/UpdateConfigProxy.h"
#include "shell/core/model/database/DBConfigProxy.h"
#include "shell/core/model/database/DBProxy.h"
#include "shell/core/model/navigation/Alert.h"
#include "shell/core/model/packages/LocalStorageProxy.h"
#include "shell/core/model/resources/LoadProxy.h"
#include "shell/core/model/service/KidoraErrorEvent.h"
#include "shell/core/model/telemetry/LogStashProxy.h"
#include "shell/core/view/LoadingViewMdt.h"
#include "shell/core/view/MsgPanelMdt.h"
#include "shell/core/view/StartUpLoadingMdt.h"
#include "shell/subapp/SubAppMdt.h"
#include "shell/userPanel/UserPanelMdt.h"

#include <QFile>
#include <QUrl>

using rt::Value;
using Assets = AssetsConstant;

namespace {

const rt::Logger logger("AssetsPreloadCmd");

struct PreloadedScreen {
    QString name;
    QStringList layouts;
};

// The second layout is taken only from classes that declare uiExCfgUrl, so a screen without one
// needs no empty entry.
template <class T>
PreloadedScreen screen() {
    if constexpr (requires { T::uiExCfgUrl; })
        return {T::NAME, {T::uiCfgUrl, T::uiExCfgUrl}};
    else
        return {T::NAME, {T::uiCfgUrl}};
}

// Used by loadCommonCfg to load the layouts and by loadCommonUi to read them, so both work on the
// same list.
const std::vector<PreloadedScreen>& preloadedScreens() {
    static const std::vector<PreloadedScreen> screens{
        screen<StartUpLoadingMdt>(), screen<UserPanelMdt>(), screen<LoadingViewMdt>(),
        screen<MsgPanelMdt>()};
    return screens;
}

// The path serves as the name too, so loaded() finds the file by the same constant.
rt::Asset::Ptr fileOf(const QString& path, const QString& type, const QString& group) {
    return AssetFactory::buildAsset(path, path, type, group);
}

// Registered by its plain name and not by its address, since sounds are asked for by name.
rt::Asset::Ptr soundOf(const QString& name, const QString& group) {
    return AssetFactory::buildAsset(ResUtil::getSoundUrl(name), name, "mp3", group);
}

/// Undefined when the file could not be loaded.
Value loaded(const rt::Facade& facade, const QString& name, const QString& group) {
    const auto& store = facade.proxy<LoadProxy>()->assetManager();
    return store->isAvailable(name, group) ? store->getAsset(name, group) : Value();
}

void append(LoadDelegate::Assets& assets, const LoadDelegate::Assets& more) {
    assets.insert(assets.end(), more.begin(), more.end());
}

/// What the layouts of a screen list and the screen wants to have from the start.
LoadDelegate::Assets resourcesOf(const PreloadedScreen& screen, const rt::Facade& facade) {
    // Null when the screen has no mediator registered or it is no UIBaseMdt; the screen is then
    // treated as one that needs no full preload.
    const auto mediator =
        std::dynamic_pointer_cast<UIBaseMdt>(facade.retrieveMediator(screen.name));
    const bool needsAll = mediator && mediator->config().moduleNeedPreload;
    LoadDelegate::Assets resources;
    for (const QString& url : screen.layouts) {
        const auto layout = loaded(facade, url, Assets::GROUP_COMMON).as<rt::XmlElement>();
        // A layout that is missing or is no XML adds nothing, and the other layouts of the screen
        // still count.
        if (!layout) continue;
        // With moduleNeedPreload the layout is parsed without naming a group, and the mediator
        // supplies its own group; otherwise GROUP_COMMON is named.
        append(resources,
               needsAll
                   ? shellui::UIXMLParser::parseResources(layout, {}, mediator->defaultAssetGroup())
                   : shellui::UIXMLParser::parseResources(layout, Assets::GROUP_COMMON));
    }
    return resources;
}

}  // namespace

void AssetsPreloadCmd::execute(const rt::Notification&) {
    load({fileOf(Assets::CFG_ENV, "json", Assets::GROUP_COMMON),
          fileOf(Assets::CFG_DB_MIGRATION, "xml", Assets::GROUP_LAUNCH)},
         &AssetsPreloadCmd::baseCfgLoaded);
}

// Both callbacks use this command and are therefore bound to _life. The error callback only logs;
// what is missing shows in the next step, when loaded() returns undefined.
void AssetsPreloadCmd::load(const LoadDelegate::Assets& assets, Step next) {
    facade().proxy<LoadProxy>()->loadResList(assets, _life.bind([this, next] { (this->*next)(); }),
                                             {}, _life.bind([this](const rt::Asset::Ptr& asset) {
                                                 logError("assets_preload_error", asset->source);
                                             }));
}

void AssetsPreloadCmd::baseCfgLoaded() {
    // The server would take every password for a wrong one.
    if (AppConfig::PASSWORD_SALT().isEmpty())
        return tellWhyItEnds("应用还没有设置好，请联系学校的管理员！");
    // The alert tells the user, and throwing again keeps the steps below from running on proxies
    // that do not exist. Without PRELOAD_COMPLETE the button that exits is the only way on.
    try {
        registerBaseProxies();
    } catch (const rt::Error&) {
        tellWhyItEnds("应用无法启动，请检查存储空间或重新安装应用！");
        throw;
    }
    // Possible only from here on, as logStep needs the LogStashProxy that registerBaseProxies adds
    // last.
    logStep("assets_preload_base_cfg_done");
    loadCommonCfg();
}

void AssetsPreloadCmd::tellWhyItEnds(const QString& reason) const {
    const Alert alert{.title = "提示",
                      .content = reason,
                      .buttons = {{"退出", [] { rt::application().exit(); }}}};
    sendNotification(NotificationName::SHOW_ALERT, alert.body());
}

void AssetsPreloadCmd::registerBaseProxies() {
    const Value environment = loaded(facade(), Assets::CFG_ENV, Assets::GROUP_COMMON);
    // Comes first because the database settings for DBConfigProxy are taken from it.
    const auto env = std::make_shared<EnvProxy>(environment);
    facade().registerProxy(env);
    facade().registerProxy(std::make_shared<DBConfigProxy>(env->dbConfig()));
    const auto migrations =
        loaded(facade(), Assets::CFG_DB_MIGRATION, Assets::GROUP_LAUNCH).as<rt::XmlElement>();
    // Thrown before DBProxy is made; baseCfgLoaded turns it into the alert about the failed start.
    if (!migrations) throw rt::Error("nothing tells how the database is built");
    facade().registerProxy(std::make_shared<DBProxy>(migrations));
    facade().registerProxy(std::make_shared<LogStashProxy>());
}

void AssetsPreloadCmd::loadCommonCfg() {
    LoadDelegate::Assets files{fileOf(Assets::CFG_COURSE, "json", Assets::GROUP_COMMON)};
    const QFileInfo update = LocalStorageUtil::getFileByPath(Assets::CFG_COURSE_UPDATE,
                                                             StorageDirectory::APPLICATION_STORAGE);
    // An update left by UpdateCourseCfgCmd is loaded next to the basic catalogue, and initDataCfg
    // gets both. Without one _courseUpdateUrl stays empty, by which readCourseUpdate knows that
    // there is nothing to read.
    if (update.exists()) {
        _courseUpdateUrl = QUrl::fromLocalFile(update.filePath()).toString();
        files.push_back(AssetFactory::buildAsset(_courseUpdateUrl, Assets::CFG_COURSE_UPDATE,
                                                 "json", Assets::GROUP_COMMON));
    }
    append(files, facade().mediator<SubAppMdt>()->preloadList());
    for (const PreloadedScreen& screen : preloadedScreens())
        for (const QString& layout : screen.layouts)
            files.push_back(fileOf(layout, {}, Assets::GROUP_COMMON));
    load(files, &AssetsPreloadCmd::commonCfgLoaded);
}

// Sub-apps and courses are set up only now, because both read files of the load that has just
// ended.
void AssetsPreloadCmd::commonCfgLoaded() {
    // Without courses or sub-apps there is still a lobby.
    rt::deliver([this] { facade().mediator<SubAppMdt>()->initialize(); });
    rt::deliver([this] {
        const Value courses = loaded(facade(), Assets::CFG_COURSE, Assets::GROUP_COMMON);
        facade().proxy<LocalStorageProxy>()->initDataCfg(courses, readCourseUpdate());
    });
    logStep("assets_preload_common_cfg_done");
    loadCommonUi();
}

/// Null when there is none. One that cannot be read goes, and is fetched again.
Value AssetsPreloadCmd::readCourseUpdate() {
    if (_courseUpdateUrl.isEmpty()) return nullptr;
    const Value update = loaded(facade(), Assets::CFG_COURSE_UPDATE, Assets::GROUP_COMMON);
    if (update.isObject()) return update;
    // The saved version must go along with the file. Otherwise it could still match the server's,
    // and UpdateCourseCfgCmd would see no reason to fetch the catalogue again.
    if (QFile::remove(QUrl(_courseUpdateUrl).toLocalFile()))
        facade().proxy<UpdateConfigProxy>()->dirtyCfgVersion(ConfigFileVo::KEY_COURSE_CFG);
    else
        logError(ErrorCode::DELETE_FILE_ERROR, _courseUpdateUrl);
    return nullptr;
}

// Needs the layouts of the load before, since resourcesOf reads from the store what they list.
void AssetsPreloadCmd::loadCommonUi() {
    LoadDelegate::Assets assets{soundOf(Assets::SND_HOME, Assets::SND_GROUP_BG),
                                soundOf(Assets::SND_CLICK, Assets::SND_GROUP_EFFECT),
                                soundOf(Assets::SND_SLIDEPAGE, Assets::SND_GROUP_EFFECT),
                                soundOf(Assets::SND_SHOWTIME, Assets::SND_GROUP_EFFECT)};
    for (const PreloadedScreen& screen : preloadedScreens())
        append(assets, resourcesOf(screen, facade()));
    load(assets, &AssetsPreloadCmd::commonUiLoaded);
}

void AssetsPreloadCmd::commonUiLoaded() {
    logStep("assets_preload_common_ui_done");
    // Registered before the notification, so whoever reacts to PRELOAD_COMPLETE can already use
    // it.
    facade().registerProxy(std::make_shared<AvatarLogoProxy>());
    sendNotification(NotificationName::PRELOAD_COMPLETE);
    commandComplete();
}

// Must not be called before registerBaseProxies has succeeded, as it uses LogStashProxy without a
// check.
void AssetsPreloadCmd::logStep(const QString& step) const {
    logger.info(step);
    facade().proxy<LogStashProxy>()->logStartup(step);
}

void AssetsPreloadCmd::logError(const QString& type, const QString& source) const {
    // The first load runs before LogStashProxy is registered, so its errors go to the local log
    // instead.
    if (const auto log = facade().proxy<LogStashProxy>())
        log->logError(type, Value::object({{"asset", source}}));
    else
        logger.error(type + ": " + source);
}
