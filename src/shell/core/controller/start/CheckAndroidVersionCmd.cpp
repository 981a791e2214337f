/*
 * Carries out on Android what the pupil chose in the alerts of CheckVersionCmd. updateApp asks the
 * updater for its status, and answered turns that into a download, an install or a page in the
 * browser. The listeners hang on _step, which is restarted when the status or the end of the
 * download arrives. isAlertShown and isDownloading sit in the record that all checks share, so
 * they bind later commands too.
 */
#include "shell/core/controller/start/CheckAndroidVersionCmd.h"

#include "ane/MobileTools.h"
#include "ane/UmengUpdate.h"
#include "clientlib/mobile/AndroidAvtivityNavUtil.h"
#include "shell/constant/AppConfig.h"
#include "shell/core/model/config/EnvProxy.h"
#include "shell/core/model/service/ServiceProxy.h"

using Event = UmengUpdateEvent;

namespace {

const QString downloadText = "正在下载更新...";

}  // namespace

void CheckAndroidVersionCmd::updateApp(bool isForced) {
    _isForced = isForced;
    // Until a forced update has ended, nothing else is offered.
    version()->isAlertShown = isForced;
    const auto& updater = UmengUpdate::getInstance();
    // The listener has to be in place before forceUpdate below asks for the status.
    updater->on(Event::UPDATE_STATUS_EVENT, _step,
                [self = shared_from_this(), this](const rt::Event& event) {
                    _step.restart();
                    answered(event.data.toText());
                });
    updater->setDebug(!facade().proxy<EnvProxy>()->isProductionMode())
        .setDeltaUpdate(false)
        .setUpdateAutoPopup(false);
    updater->forceUpdate();
}

void CheckAndroidVersionCmd::answered(const QString& status) {
    const auto& updater = UmengUpdate::getInstance();
    const bool hasUpdate = status == Event::UPDATE_STATUS_HAS_UPDATE;
    // Leaves isAlertShown as updateApp set it, so a forced update goes on blocking other offers
    // until downloaded clears it.
    if (hasUpdate && !updater->isDownload()) return download();
    version()->isAlertShown = false;
    if (hasUpdate) {
        updater->startInstall();
        MobileTools::getInstance()->moveToBack();
    } else if (status == Event::UPDATE_STATUS_NO_UPDATE) {
        // The check found a newer version but the updater knows of none, so the browser takes
        // over.
        navigateToBrowserURL(ServiceProxy::TO_SERVER_REDIRECT_URL("download"));
    }
}

void CheckAndroidVersionCmd::download() {
    const auto& updater = UmengUpdate::getInstance();
    const auto& tools = MobileTools::getInstance();
    // The exchange lets only the first call add listeners and messages; a repeated one while
    // isDownloading is set goes straight to startDownload.
    if (!std::exchange(version()->isDownloading, true)) {
        updater->on(Event::DOWNLOAD_END_EVENT, _step,
                    [self = shared_from_this(), this] { downloaded(); });
        if (_isForced) {
            updater->on(Event::DOWNLOAD_UDPATE_EVENT, _step, [tools](const rt::Event& event) {
                tools->updateWaiting("", downloadText + event.data.toText() + "%");
            });
            tools->showWaiting("", downloadText);
        } else {
            tools->showToastWithOption("开始下载更新", 1, MobileTools::TOAST_GRAVITY_CENTER);
        }
    }
    updater->startDownload();
}

void CheckAndroidVersionCmd::downloaded() {
    _step.restart();
    version()->isDownloading = false;
    version()->isAlertShown = false;
    MobileTools::getInstance()->closeWaiting();
    MobileTools::getInstance()->moveToBack();
}

void CheckAndroidVersionCmd::moveToNewApp() {
    navigateToBrowserURL(ServiceProxy::TO_SERVER_REDIRECT_URL(
        "download", AppConfig::APP_BUNDLE_ID_PREFIX + "." + version()->newAppName));
}
