/*
 * Hosts one sub-app at a time, from the payload of the page to the way back. Entering the page
 * looks up the sub-app's row, builds the app with its declared maker and launches it behind a
 * platform handler. Every end goes through removeSubApp(), which either sends the exit command or
 * runs the callback of whoever forced the quit. The shared state is _run: it is empty between
 * runs, and its platform stays null until launch(). The app's own exit is held back for a limited
 * time while answers are being sent.
 */
#include "shell/subapp/SubAppMdt.h"

#include "clientlib/preloading/AssetFactory.h"
#include "clientlib/subapp/BaseApp.h"
#include "clientlib/utils/ResUtil.h"
#include "runtime/app/Application.h"
#include "runtime/base/Clock.h"
#include "runtime/base/Error.h"
#include "shell/constant/AssetsConstant.h"
#include "shell/constant/BackgroundDef.h"
#include "shell/constant/NotificationName.h"
#include "shell/constant/ScreenName.h"
#include "shell/core/model/config/EnvProxy.h"
#include "shell/core/model/config/UpdateConfigProxy.h"
#include "shell/core/model/courses/CourseProxy.h"
#include "shell/core/model/database/DBProxy.h"
#include "shell/core/model/navigation/MdtSwitchContext.h"
#include "shell/core/model/navigation/MessageVo.h"
#include "shell/core/model/packages/LibraryStorageDelegate.h"
#include "shell/core/model/packages/LocalStorageProxy.h"
#include "shell/core/model/resources/LoadProxy.h"
#include "shell/core/model/service/ServiceProxy.h"
#include "shell/core/model/telemetry/LogStashProxy.h"
#include "shell/subapp/LibraryPlatformApiProxy.h"
#include "shell/subapp/RunConst.h"
#include "shell/utils/ProfileUtil.h"
#include "shell/utils/UMAnalyticsRunner.h"

using rt::Value;
using Names = NotificationName;

namespace {

const rt::Logger logger("SubAppMdt");
const QString MSG_START_FAILED = "加载程序出错了！！";

// How long the app's end may wait for answers that are under way, in milliseconds.
constexpr qint64 LONGEST_FAREWELL = 5000;
// The wait is polled: 5000 divided by 50 gives about 100 checks before the app exits regardless.
constexpr qint64 FAREWELL_CHECK = 50;

// A static inside a function is built on first use, so declare() may be called before the other
// statics of this file exist.
std::map<QString, SubAppMdt::Maker>& importer() {
    static std::map<QString, SubAppMdt::Maker> makers;
    return makers;
}

/// Null for a mode that the analytics do not know.
QString pageOf(const QString& mode) {
    if (mode == RunMode::PR_EXERCISE) return UMConst::PAGE_PR_EXERCISE;
    if (mode == RunMode::HOMEWORK) return UMConst::PAGE_HOMEWORK_EXERCISE;
    if (mode == RunMode::ERRORBANK) return UMConst::PAGE_ERRORBANK_EXERCISE;
    if (mode == RunMode::HISTORY_ERRORBANK) return UMConst::PAGE_ERRORBANK_EXERCISE_HISTORY;
    return mode == RunMode::LIBRARY ? UMConst::PAGE_LIBRARY_SUBAPP : QString();
}

/// The asset groups of screens that the pupil will not see again soon.
QStringList groupsToFree(const QString& source) {
    // The error bank that the run returns to keeps its group and the other one's is freed: a
    // source of HISTORY_ERRORBANK gives parent_confirm_mdt and ERRORBANK.
    QStringList groups{"parent_confirm_mdt"};
    if (source == RunSource::HISTORY_ERRORBANK) groups += RunSource::ERRORBANK;
    if (source == RunSource::ERRORBANK) groups += RunSource::HISTORY_ERRORBANK;
    if (source == RunSource::LIBRARY) groups += RunSource::LIBRARY;
    return groups;
}

// Both error banks share one template, as do the two package modes. Any other mode, MODE_LIBRARY
// included, gets the default.
std::shared_ptr<LearningConfig> templateFor(const QString& mode) {
    if (RunMode::isErrorBank(mode)) return LearningConfig::templateCfgForErrorBank();
    const bool isOfPackage = mode == RunMode::PR_EXERCISE || mode == RunMode::HOMEWORK;
    return isOfPackage ? LearningConfig::templateCfgForExercise() : LearningConfig::defaultCfg();
}

// Gives null both for a null app and for one that is no display object, so createApp() can reject
// the two with one test.
rt::DisplayObject::Ptr viewOf(const std::shared_ptr<ISubApp>& app) {
    return std::dynamic_pointer_cast<rt::DisplayObject>(app);
}

}  // namespace

// A second maker for the same main class replaces the first.
void SubAppMdt::declare(const QString& mainclass, Maker make) {
    importer()[mainclass] = std::move(make);
}

SubAppMdt::SubAppMdt() : Mediator(NAME) {}

SubAppMdt::~SubAppMdt() {
    // A run that has not reached launch() has no platform to destroy.
    if (_run && _run->platform) _run->platform->destroy();
}

QStringList SubAppMdt::listNotificationInterests() const {
    return {DBProxy::USER_UPDATED, Names::START_LOBBY_BUSINESS_INFO_UPDATE};
}

/// The second follows each sign-in and each return to the lobby.
void SubAppMdt::handleNotification(const rt::Notification& notification) {
    // With two names in listNotificationInterests(), whatever is not USER_UPDATED must be the
    // other. A third name added there would end up in sendKeptAnswers() unless this line changes
    // too.
    notification.name == DBProxy::USER_UPDATED ? endRunOfFormerUser() : sendKeptAnswers();
}

/// The next one would go on with it in the name of the one before.
void SubAppMdt::endRunOfFormerUser() {
    // A run that is already quitting is left alone, and one without a platform cannot be asked
    // whose it is.
    const bool isOfFormerUser = subAppIsRun() && _run->platform && _run->platform->isOfFormerUser();
    if (isOfFormerUser)
        sendNotification(Names::PAGE_ENTER,
                         MdtSwitchContext::buildInstance(MdtClass::named(ScreenName::LOBBY)));
}

/// While another one is being signed in, the session is that one's already.
void SubAppMdt::sendKeptAnswers() {
    const auto database = facade().proxy<DBProxy>();  // none when the app ends while it starts
    const User::Ptr user = database ? database->currentUser() : nullptr;
    if (user && user->logged)
        _keptAnswers.send(facade().proxy<ServiceProxy>()->session().passportId);
}

void SubAppMdt::onRegister() {
    rt::application().on(rt::Application::EXITING, _life,
                         [this](rt::Event& exiting) { onExiting(exiting); });
}

/// An open run is ended first, which sends its answers, and the app waits until they and the older
/// ones have arrived.
void SubAppMdt::onExiting(rt::Event& exiting) {
    forceQuit();
    // The first pass sets the flag, so when exitAfterCommits() calls exit() and the event comes
    // round again, it is let through.
    if (std::exchange(_mayExit, true)) return;
    sendKeptAnswers();
    if (!PlatformApiHandler::isCommitting()) return;
    exiting.preventDefault();
    exitAfterCommits(rt::clock().runTime() + LONGEST_FAREWELL);
}

// Each check schedules the next with the same deadline, so the event loop goes on and the answers
// can arrive. If the wait begins at run time 12000, the deadline is 17000, and the first check at
// or after that exits even if answers are still under way.
void SubAppMdt::exitAfterCommits(qint64 deadline) {
    rt::clock().after(FAREWELL_CHECK, _life, [this, deadline] {
        const bool waits = PlatformApiHandler::isCommitting() && rt::clock().runTime() < deadline;
        waits ? exitAfterCommits(deadline) : rt::application().exit();
    });
}

// Without its table, getSubAppVo() reads the configuration again on the next lookup.
void SubAppMdt::onRemove() {
    forceQuit();
    _table.reset();
}

std::vector<rt::Asset::Ptr> SubAppMdt::preloadList() const {
    const QString& file = AssetsConstant::CFG_SUBAPPS;
    // File name and group have to match those that initialize() passes to getXML().
    return {AssetFactory::buildAsset(file, file, "xml", AssetsConstant::GROUP_COMMON)};
}

void SubAppMdt::initialize() {
    _table.emplace();
    const rt::XmlElement::Ptr file = facade().proxy<LoadProxy>()->assetManager()->getXML(
        AssetsConstant::CFG_SUBAPPS, AssetsConstant::GROUP_COMMON);
    // If two rows carry the same name, the later one wins.
    for (const auto& row : file->childrenNamed("subapp")) {
        const BaseSubAppVo vo{row->attribute("name"), row->attribute("urlbase"),
                              row->attribute("mainclass")};
        (*_table)[vo.name] = vo;
        logger.info("register subapp: [{0}, {1}]", {vo.name, vo.mainclass});
    }
}

std::optional<BaseSubAppVo> SubAppMdt::getSubAppVo(const QString& name) {
    // A lookup may come before anyone has called initialize(), but not before the preload list is
    // loaded.
    if (!_table) initialize();
    const auto found = _table->find(name);
    return found == _table->end() ? std::nullopt : std::optional(found->second);
}

QString SubAppMdt::curtRunDescription() const {
    return _run ? _run->context->description : QString();
}

// Also null while a run is still being prepared, because launch() is what sets the platform.
std::shared_ptr<ISubApp> SubAppMdt::currentApp() const {
    return _run && _run->platform ? _run->platform->app() : nullptr;
}

void SubAppMdt::startSubApp() {
    // Taken out of the member, so that one payload cannot start two runs.
    const Value request = std::exchange(_payload, {});
    // This is false for a run that is still quitting. Such a run is removed just below, which also
    // runs its afterQuit callback, before _run is filled again.
    if (subAppIsRun()) return logger.debug(_run->vo.name + "is running!!");
    // A book takes a while to quit.
    if (_run) removeSubApp(_run->vo.name);

    const auto context = request.at(1).as<SubAppContext>();
    const bool isPassingThrough = !context;
    if (isPassingThrough)
        return sendNotification(
            Names::PAGE_ENTER, MdtSwitchContext::buildInstance(MdtClass::named(ScreenName::LOBBY)));
    const QString name = request.at(0).text();
    const std::optional<BaseSubAppVo> vo = getSubAppVo(name);
    if (!vo) {
        logger.debug(name + " not registed in SubAppProxy!");
        // The context goes along so that ExitSubAppCmd can find the screen to return to.
        return sendNotification(Names::COMMAND_EXIT_SUBAPP, context);
    }

    // Set before the steps that follow, since prepareShell(), createApp() and abandon() all read
    // the row or the context from it.
    _run = Run{*vo, context};
    prepareShell();
    const std::shared_ptr<ISubApp> app = createApp();
    if (app && name == SubAppName::LEARNINGS) return startupSubAppLearnings(app);
    if (app && name == SubAppName::LIBRARY) return startupSubAppLibrary(app);
    // Reached when no app could be made, and also for a name that has a row in the table but no
    // startup method here.
    abandon();
}

void SubAppMdt::prepareShell() {
    // PlatformApiHandler begins with _showsLoading set because the bar goes up here, before the
    // handler exists.
    sendNotification(Names::SHOW_LOADING);
    countPage(UMConst::UM_ANALYTICS_PAGE_BEGIN);
    const Value& recover = _run->context->recoverData;
    facade().proxy<LogStashProxy>()->logExerciseStep(
        "before_enter_learnings", Value::object({{"exercise_mode", recover["curtMode"]}}));
    sendNotification(Names::CLEAR_RES_GROUP, groupsToFree(recover["source"].text()));
}

std::shared_ptr<ISubApp> SubAppMdt::createApp() const {
    const BaseSubAppVo& vo = _run->vo;
    logger.debug(" get subapp class definition:" + vo.name);
    try {
        // For an undeclared class operator[] inserts an empty maker, which the test in the next
        // line turns into a null app.
        const Maker make = importer()[vo.mainclass];
        const std::shared_ptr<ISubApp> app = make ? make() : nullptr;
        // Thrown only to reach the catch below, so that a missing maker, a wrong type and a maker
        // that throws are all logged there and end as null.
        if (!viewOf(app)) throw rt::Error("no such sub-app was declared");
        return app;
    } catch (const std::exception& error) {
        logger.error("The class definition {0} is not available. Error: {1}",
                     {vo.mainclass, error.what()});
        return nullptr;
    }
}

void SubAppMdt::startupSubAppLearnings(const std::shared_ptr<ISubApp>& app) {
    ProfileUtil::profileBegin(loadingProfileOf(_run->vo));
    const auto platform =
        std::make_shared<PlatformApiHandler>(rt::shared(this), _run->vo, app, _run->context);
    const QString style = platform->courseStyle();
    const bool isForYoungOnes = style == "tots" || style == "kids";
    // The launch waits for the background, whose notification carries this callback. Until then
    // _run does not hold the platform; the copy captured here keeps it and the app alive.
    const auto start = _life.bind([=, this] { launch(platform, learningConfig()); });
    sendNotification(Names::SET_BACKGROUND,
                     Value::list({isForYoungOnes ? BackgroundDef::BG_BLUE : BackgroundDef::BG_GRAY,
                                  Value::callback([start] { start(); }), false}));
}

std::shared_ptr<LearningConfig> SubAppMdt::learningConfig() const {
    // Reads the mode, and further down the url base, from _run, so it needs a run that has been
    // set up.
    const std::shared_ptr<LearningConfig> config = templateFor(_run->mode());
    config->useZipResource = facade().proxy<EnvProxy>()->useZipResource();
    config->dlcAssetsUrlBase = config->useZipResource ? "dlc_zip" : "dlc_assets";
    config->useATFTexture = ResUtil::useATFTexture;
    config->assetsUrlBase = _run->vo.urlbase;
    config->score_style = facade().proxy<UpdateConfigProxy>()->curtScoreStyle();
    return config;
}

void SubAppMdt::startupSubAppLibrary(const std::shared_ptr<ISubApp>& app) {
    const Value& recover = _run->context->recoverData;
    const LibraryStorageDelegate& books = facade().proxy<LocalStorageProxy>()->libraryDelegate();
    const std::shared_ptr<OrvelConfig> config = OrvelConfig::templateCfgForLibrary();
    config->appPathPrefix = ORVEL_ASSETS_PATH_PREFIX;
    config->appSceneUIPathPrefix = ORVEL_ASSETS_SCENE_UI_PATH_PREFIX;
    config->appSceneDLCPathPrefix = books.appSceneDLCPathPrefix();
    config->appSceneDLCZipName = recover["dlc_id"].toText() + books.dlcFileExtName();
    // Without a first scene in the recover data the template's own value stays.
    if (const Value first = recover["appFirstSceneInitData"]; !first.isNone())
        config->appFirstSceneInitData = first;
    // A book is launched at once; unlike the exercise player it does not wait for a background.
    launch(
        std::make_shared<LibraryPlatformApiProxy>(rt::shared(this), _run->vo, app, _run->context),
        config);
}

void SubAppMdt::launch(const std::shared_ptr<PlatformApiHandler>& platform,
                       const std::shared_ptr<BaseConfig>& config) {
    // Held here because platform->app() is null after destroy(), which a quit inside start() can
    // bring about.
    const std::shared_ptr<ISubApp> app = platform->app();
    // start() may end this run before it returns, and another may have taken its place. Comparing
    // the platform notices both, where testing _run alone would miss the second.
    const auto isStillOn = [&] { return _run && _run->platform == platform; };
    // Must come before start(): if the app quits in there, removeSubApp() finds the platform and
    // destroys it.
    _run->platform = platform;
    app->setRunAlone(false);
    app->setUseMockData(false);
    app->setEnvMode(facade().proxy<EnvProxy>()->mode());
    app->setPlatformProxy(platform);
    try {
        app->start(config, platform->context().startData);
    } catch (const std::exception& error) {
        logger.error("{0} cannot start: {1}", {platform->appVo().name, error.what()});
        if (isStillOn()) abandon();
    }
    // Without a network the run has ended already.
    if (isStillOn()) sendNotification(Names::ADD_PAGE_VIEW, viewOf(app));
}

void SubAppMdt::abandon() {
    sendNotification(Names::SHOW_MSG_PANEL,
                     std::make_shared<MessageVo>(MessageVo::MSG_TYPE_CONFIRM, MSG_START_FAILED));
    sendNotification(Names::CLOSE_LAODING);
    // The run was never marked as quitting, so this also sends the pupil back to the screen she
    // came from.
    removeSubApp(_run->vo.name);
}

// Without a run, or with one that is already quitting, the callback is dropped and not called.
void SubAppMdt::forceQuit(const std::function<void()>& callback) {
    if (!subAppIsRun()) return;
    // Both fields are set before the app is told, because it may quit within the call and
    // removeSubApp() then reads them.
    _run->isQuitting = true;
    _run->afterQuit = callback;
    if (const std::shared_ptr<ISubApp> app = currentApp()) app->forceQuit();
}

void SubAppMdt::removeSubApp(const QString& name) {
    if (!_run || _run->vo.name != name) return;
    // Has to precede the exchange, as countPage() takes the mode from _run.
    countPage(UMConst::UM_ANALYTICS_PAGE_END);
    // _run is emptied first, so code reached through the notifications below sees no run and may
    // start a new one. From here on name must not be read: startSubApp() and abandon() pass a
    // reference into _run, which is gone now.
    const Run run = *std::exchange(_run, std::nullopt);
    if (run.platform) {
        // Fetched before destroy(), after which the platform no longer gives it out.
        const std::shared_ptr<ISubApp> app = run.platform->app();
        sendNotification(Names::REMOVE_PAGE_VIEW, viewOf(app));
        run.platform->destroy();
        // Both are in the middle of a call.
        rt::later([app, platform = run.platform] {});
    }
    // An app that ended by itself leads back to its source; after a forced quit the caller's
    // callback decides what follows.
    if (!run.isQuitting)
        sendNotification(Names::COMMAND_EXIT_SUBAPP, run.context);
    else if (run.afterQuit)
        run.afterQuit();
}

void SubAppMdt::countPage(const QString& kind) const {
    const QString page = pageOf(_run->mode());
    if (!page.isNull()) UMAnalyticsRunner::sendAnalyticsInfo(kind, page);
}

void SubAppMdt::onAppActive() {
    if (const auto app = livingApp()) app->onActivate();
}

void SubAppMdt::onAppDeactive() {
    if (const auto app = livingApp()) app->onDeactivate();
}

std::shared_ptr<ISubApp> SubAppMdt::livingApp() const {
    const std::shared_ptr<ISubApp> app = subAppIsRun() ? currentApp() : nullptr;
    const auto player = std::dynamic_pointer_cast<BaseApp>(app);
    // Only a BaseApp can be recognised as destroyed, by its missing sound manager. An app of
    // another type is passed on as it is.
    const bool isDestroyed = player && !player->soundManager();
    return isDestroyed ? nullptr : app;
}
