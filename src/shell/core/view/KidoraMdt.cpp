/*
 * Keeps the shell's three display layers and turns notifications and application events into
 * changes to them. Registration builds the layers, subscribes to the application and then sends
 * the start-up command. After that the first finished version check enters the lobby, and the end
 * of the logo display lets links through. One flag marks each of these two points and stays set,
 * and one version object is handed along with the update notifications sent here.
 */
#include "shell/core/view/KidoraMdt.h"

#include "clientlib/mobile/EnvUtil.h"
#include "clientlib/shellui/UIHelper.h"
#include "clientlib/shellui/texts/BaseTheme.h"
#include "runtime/app/Application.h"
#include "runtime/base/Clock.h"
#include "runtime/base/Logger.h"
#include "runtime/base/Texts.h"
#include "runtime/display/Touch.h"
#include "shell/constant/AppConfig.h"
#include "shell/constant/NotificationName.h"
#include "shell/constant/ScreenName.h"
#include "shell/core/controller/AppLink.h"
#include "shell/core/controller/AppPause.h"
#include "shell/core/model/database/DBProxy.h"
#include "shell/core/model/navigation/Alert.h"
#include "shell/core/model/navigation/MdtSwitchContext.h"
#include "shell/core/model/telemetry/LogStashProxy.h"
#include "shell/utils/UMAnalyticsRunner.h"

namespace {

const rt::Logger logger("KidoraMdt");

using Names = NotificationName;

/// On top, wherever the object was before.
void addOnTop(rt::Sprite& layer, const rt::DisplayObject::Ptr& object) {
    if (object) layer.addChild(object);
}

}  // namespace

QStringList KidoraMdt::listNotificationInterests() const {
    return {
        Names::LOGO_DISPLAY_COMPLETE, Names::ADD_PAGE_VIEW,        Names::REMOVE_PAGE_VIEW,
        Names::NFT_SHOW_POPUP_LAYER,  Names::NFT_HIDE_POPUP_LAYER, Names::NFT_SHOW_BG_LAYER,
        Names::NFT_HIDE_BG_LAYER,     Names::REMOVE_COMMON_PAGES,  Names::SHOW_DISPLAY_LIST_INFO,
        Names::LOCK_SCREEN,           Names::UNLOCK_SCREEN,        Names::CHECK_VERSION_FIRST_DONE};
}

void KidoraMdt::handleNotification(const rt::Notification& notification) {
    const QString& name = notification.name;
    const auto object = notification.body.as<rt::DisplayObject>();
    if (name == Names::ADD_PAGE_VIEW) {
        addOnTop(*_middleLayer, object);
    } else if (name == Names::REMOVE_PAGE_VIEW) {
        removeFromPages(object);
    } else if (name == Names::REMOVE_COMMON_PAGES) {
        removeAllPages();
    } else if (name == Names::NFT_SHOW_POPUP_LAYER) {
        // An object in the body replaces the remembered one. Without one the last object is shown
        // again, so the layer can be hidden and shown without passing it anew.
        if (object) _popUps = object;
        addOnTop(*_topLayer, _popUps);
    } else if (name == Names::NFT_HIDE_POPUP_LAYER) {
        _topLayer->removeChild(_popUps);
    } else if (name == Names::NFT_SHOW_BG_LAYER) {
        if (object) _background = object;
        addOnTop(*_bottomLayer, _background);
    } else if (name == Names::NFT_HIDE_BG_LAYER) {
        _bottomLayer->removeChild(_background);
    } else if (name == Names::LOCK_SCREEN || name == Names::UNLOCK_SCREEN) {
        // Works on the root and so on the three layers together. Locks are not counted: one unlock
        // ends any number of them.
        _root->setTouchable(name == Names::UNLOCK_SCREEN);
    } else if (name == Names::SHOW_DISPLAY_LIST_INFO) {
        logger.info(shellui::UIHelper::getDisplayListStructStr(_root.get()));
    } else if (name == Names::CHECK_VERSION_FIRST_DONE) {
        enterFirstPage();
    } else if (name == Names::LOGO_DISPLAY_COMPLETE) {
        firstPageShown();
    }
}

void KidoraMdt::onRegister() {
    _root = std::dynamic_pointer_cast<rt::Sprite>(viewComponent);
    // The order of this list is the drawing order, since a later child lies over an earlier one.
    for (const rt::Sprite::Ptr& layer : {_bottomLayer, _middleLayer, _topLayer})
        _root->addChild(layer);
    const shellui::BaseTheme theme;

    _versionVo = std::make_shared<AppUpdateVersionVo>();
    _versionVo->lastCheckDate = rt::clock().now();

    rt::Application& app = rt::application();
    app.on(rt::Application::ACTIVATE, _life, [this] { onActivate(); });
    app.on(rt::Application::DEACTIVATE, _life, [this] { onDeactivate(); });
    app.on(rt::Application::EXITING, _life, [this] {
        logger.info("exiting event received");
        deactivate();
    });
    app.on(rt::Application::INVOKE, _life,
           [this](const rt::Event& event) { onInvoke(rt::toTexts(event.data)); });
    app.on(rt::events::KEY_DOWN, _life, [this](rt::Event& event) {
        if (dynamic_cast<const rt::KeyEvent&>(event).key != Qt::Key_Back) return;
        event.preventDefault();
        askForExit();
    });
    // Sent last, because what it sets off may need the layers, the version object and the
    // subscriptions made above.
    sendNotification(Names::COMMAND_STARTUP);
}

void KidoraMdt::removeFromPages(const rt::DisplayObject::Ptr& page) {
    if (!page || !_middleLayer->contains(page.get()))
        return logger.warn("removeFromLayer fail, layer don't contain target");
    page->removeFromParent();
}

void KidoraMdt::removeAllPages() {
    // Takes the first child until none is left, so the shifting indexes cannot make it skip a
    // page. The notification that follows makes LoadingViewMdt and MsgPanelMdt close what they
    // show.
    while (_middleLayer->numChildren() > 0)
        _middleLayer->removeChildAt(0);
    sendNotification(Names::REMOVE_COMMONPOPS);
}

void KidoraMdt::enterFirstPage() {
    // Only the first report gets through, so a later one cannot bring the user back to the lobby.
    // The flag also allows checkVersion() to start checks of its own.
    if (_checkVersionFirstDone) return;
    _checkVersionFirstDone = true;
    if (const auto log = facade().proxy<LogStashProxy>()) log->logStartup("check_version_complete");
    if (const auto database = facade().proxy<DBProxy>()) database->findLastUser();
    sendNotification(Names::PAGE_ENTER,
                     MdtSwitchContext::buildInstance(MdtClass::named(ScreenName::LOBBY)));
}

void KidoraMdt::firstPageShown() {
    _root->dispatchEventWith(EventConstant::REMOVE_APP_LAUNCH_LOGO, true);
    // Set before the waiting link is followed, else onInvoke() would put it aside again. The
    // exchange empties the store, so a repeated notification does not follow the same link twice.
    _isFirstPageShown = true;
    if (const auto link = std::exchange(_waitingLink, std::nullopt)) onInvoke(*link);
}

void KidoraMdt::onActivate() {
    logger.info("activate event received");
    UMAnalyticsRunner::onResume();
    AppPause(facade()).end();
    if (EnvUtil::isDevice()) checkVersion();
    logLifeEvent(UMConst::KEY_ACTIVE);
}

void KidoraMdt::onDeactivate() {
    UMAnalyticsRunner::onPause();
    logger.info("deactivate event received");
    deactivate();
    logLifeEvent(UMConst::KEY_DEACTIVE);
}

void KidoraMdt::deactivate() {
    AppPause(facade()).begin();
}

void KidoraMdt::logLifeEvent(const QString& name) {
    const auto log = facade().proxy<LogStashProxy>();
    if (!log) return;
    // Until start-up has ended, the event goes to the start-up log, and after that to the general
    // one.
    if (log->startupEnd())
        log->logInfo(name);
    else
        log->logStartup(name);
}

/// Looks for a new version now and then, and else repeats an offer that still stands.
void KidoraMdt::checkVersion() {
    // Counts in both directions, so a device clock that was set back far enough also leads to a
    // check. The limit of 43,200,000 ms is 12 hours: a check 11 hours ago is still fresh, one 12
    // hours ago is stale.
    const qint64 age = std::abs(_versionVo->lastCheckDate.msecsTo(rt::clock().now()));
    const bool isStale = !_versionVo->hasDataFetached() || age >= CHECK_VERSION_DELAY_DAY;
    // Before the first check is done none is started from here, even if no data was fetched yet;
    // only the offer below remains possible.
    if (_checkVersionFirstDone && isStale) {
        _versionVo->lockScreenDuringUpdateCheck = true;
        return sendNotification(Names::CHECK_VERSION, _versionVo);
    }
    const bool isForced = _versionVo->hasUpdate && _versionVo->forceUpgrade;
    if (isForced || _versionVo->hasNewApp)
        sendNotification(Names::CHECK_VERSION_UPDATE, _versionVo);
}

void KidoraMdt::onInvoke(const QStringList& arguments) {
    // A later link replaces one that still waits, so firstPageShown() follows the last one.
    if (!_isFirstPageShown) {
        // A tap on the icon while the app starts brings none.
        if (!arguments.isEmpty()) _waitingLink = arguments;
        return;
    }
    AppLink(arguments).follow(facade());
    logger.info("invoke event received {0}", {arguments});
}

void KidoraMdt::askForExit() {
    const auto exit = [] {
        UMAnalyticsRunner::exitUmengAnalytics();
        rt::application().exit();
    };
    // The first button has no action. The second ends the analytics before it ends the
    // application.
    const Alert alert{.content = "确认退出么？", .buttons = {{"取消"}, {"确认", exit}}};
    sendNotification(Names::SHOW_ALERT, alert.body());
}
