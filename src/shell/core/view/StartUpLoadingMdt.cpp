/*
 * Steers the launch by notifications. The end of the preload loads the layout, and the version
 * check follows whether that load succeeds or fails. The end of startup loading is passed on as
 * the logo's completion, and the logo's fade-in closes this screen. While it is registered the
 * ordinary loading view is switched off; closing switches it on again.
 */
#include "shell/core/view/StartUpLoadingMdt.h"

#include "shell/constant/AssetsConstant.h"
#include "shell/core/model/telemetry/LogStashProxy.h"
#include "shell/core/view/KidoraMdt.h"
#include "shell/core/view/LoadingViewMdt.h"
#include "shell/utils/ProfileUtil.h"

StartUpLoadingMdt::StartUpLoadingMdt()
    : UIBaseMdt(NAME, {.isPopup = true, .isPermanentLifecycle = false, .showLoading = false},
                uiCfgUrl, "StartUpLoading") {}

QStringList StartUpLoadingMdt::listNotificationInterests() const {
    return {NotificationName::PRELOAD_COMPLETE, NotificationName::STARTUP_LOADING_END,
            NotificationName::LOGO_FADE_IN_COMPLETE};
}

void StartUpLoadingMdt::handleNotification(const rt::Notification& notification) {
    if (notification.name == NotificationName::PRELOAD_COMPLETE)
        loadUi();
    else if (notification.name == NotificationName::STARTUP_LOADING_END)
        sendNotification(NotificationName::LOGO_DISPLAY_COMPLETE);
    else
        onClose();
}

void StartUpLoadingMdt::onRegister() {
    setLoadingViewEnabled(false);
}

void StartUpLoadingMdt::setLoadingViewEnabled(bool isEnabled) {
    if (const auto loading = facade().mediator<LoadingViewMdt>()) loading->enable = isEnabled;
}

void StartUpLoadingMdt::uiReady() {
    // The view is built but not sent to the stage, since this override replaces the base's showing
    // steps.
    _view = factory()->createComponetByName<shellui::SUContainer>(_componentName);
    checkVersion();
}

void StartUpLoadingMdt::checkVersion() {
    const AppUpdateVersionVo::Ptr& version = facade().mediator<KidoraMdt>()->versionVo();
    // Set before the notification goes out, so that the check it starts finds the flag already
    // off.
    version->lockScreenDuringUpdateCheck = false;
    sendNotification(NotificationName::CHECK_VERSION_FIRST, version);
}

void StartUpLoadingMdt::onClose() {
    ProfileUtil::profileEnd("launch");
    if (const auto log = facade().proxy<LogStashProxy>()) log->logStartup("launched");
    // Restored before the base close, which also removes this mediator because its lifecycle is
    // not permanent.
    setLoadingViewEnabled(true);
    UIBaseMdt::onClose();
    sendNotification(NotificationName::CLEAR_RES_GROUP, AssetsConstant::GROUP_LAUNCH);
    sendNotification(NotificationName::STARTUP_LOADING_FADE_COMPLETE);
    sendNotification(NotificationName::COMMAND_CHECK_SPACE_AVAILABLE);
}
