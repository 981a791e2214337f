/*
 * Runs one version check from request to alert. execute either fetches the server's file, which
 * read turns into flags on the shared record, or goes directly to decide with the flags of an
 * earlier check. decide has offer pick at most one alert, and the buttons lead to the virtual
 * updateApp and moveToNewApp. In the record, isChecking keeps checks from overlapping and
 * isAlertShown keeps offers from piling up.
 */
#include "shell/core/controller/start/CheckVersionCmd.h"

#include "clientlib/mobile/AndroidAvtivityNavUtil.h"
#include "clientlib/mobile/EnvUtil.h"
#include "clientlib/mobile/MobileNativeInfo.h"
#include "clientlib/utils/StringUtils.h"
#include "runtime/base/Clock.h"
#include "runtime/base/Error.h"
#include "runtime/base/Logger.h"
#include "shell/constant/NotificationName.h"
#include "shell/core/model/database/DBProxy.h"
#include "shell/core/model/navigation/Alert.h"
#include "shell/core/model/service/ServiceProxy.h"
#include "shell/core/model/telemetry/LogStashProxy.h"

using Names = NotificationName;

namespace {

const rt::Logger logger("CheckVersionCmd");

bool isOutdated(const QString& newVersion) {
    return MobileNativeInfo::appInfo().isVersionOutdated(newVersion);
}

// The line break comes with the notes, so a version without notes leaves no blank line in the
// alert.
QString notesOf(const AppUpdateVersionVo& version) {
    const QString& notes = version.versionDescription;
    return StringUtils::isEmpty(notes) ? "" : "\n" + notes;
}

}  // namespace

void CheckVersionCmd::execute(const rt::Notification& notification) {
    _version = notification.body.as<AppUpdateVersionVo>();
    // The record is shared, so this also stops a check that another command object has begun.
    if (!_version || _version->isChecking) return;
    _isFirstCheck = notification.name == Names::CHECK_VERSION_FIRST;
    if (notification.name == Names::CHECK_VERSION_UPDATE)
        decide();
    else
        fetch();
}

void CheckVersionCmd::fetch() {
    _version->isChecking = true;
    if (_version->lockScreenDuringUpdateCheck) sendNotification(Names::SHOW_WAITING);
    // Both callbacks hold the command, since the answer may come after execute has returned.
    const auto self = shared_from_this();
    facade().proxy<ServiceProxy>()->checkNewAppVersion(
        [self, this](const rt::Value& file) { read(file.text()); },
        [self, this](const KidoraErrorEvent::Ptr&) {
            facade().proxy<LogStashProxy>()->logInfo("checkNewAppVersion request error");
            checkFailed();
        });
}

void CheckVersionCmd::read(const QString& file) {
    try {
        _version->getResponse(rt::Value::fromJson(file.toUtf8()));
        _version->lastCheckDate = rt::clock().now();
        _version->hasUpdate = isOutdated(_version->latestVersion);
        _version->hasNewApp = StringUtils::isNotEmpty(_version->newAppURL);
        // Only ever raises the flag. If isOutdated holds for latestVersion but not for
        // minForceVersion, the update stays optional, unless forceUpgrade was already set.
        if (isOutdated(_version->minForceVersion)) _version->forceUpgrade = true;
        logger.info("app version compare, current {0}, new version {1},min force version {2}",
                    {MobileNativeInfo::appInfo().versionCode(), _version->latestVersion,
                     _version->minForceVersion});
    } catch (const rt::Error&) {
        facade().proxy<LogStashProxy>()->logInfo("failed to parse cfg in checkNewAppVersion");
        checkFailed();
    }
    decide();
}

void CheckVersionCmd::checkFailed() {
    closeWaiting();
    if (_version->showErrorPopup) {
        const Alert alert{
            .title = "版本更新检测", .content = "未检测到正确的网络连接！", .buttons = {{"确定"}}};
        sendNotification(Names::SHOW_ALERT, alert.body());
    }
    // A failed request must not hold up the start, so the first check is reported as done although
    // nothing was learned.
    if (_isFirstCheck) sendNotification(Names::CHECK_VERSION_FIRST_DONE);
    _version->isChecking = false;
}

void CheckVersionCmd::closeWaiting() const {
    // Tests the same flag as fetch, so that the waiting screen is closed under the condition that
    // opened it.
    if (_version->lockScreenDuringUpdateCheck) sendNotification(Names::CLOSE_WAITING);
}

void CheckVersionCmd::decide() {
    closeWaiting();
    if (!_version->isAlertShown) {
        _version->isAlertShown = offer();
        const bool mustChange =
            _version->isAlertShown && (_version->forceUpgrade || _version->hasNewApp);
        // Only an alert that demands a change holds back the first check, and only on a device.
        // With hasUpdate alone, the alert is shown and CHECK_VERSION_FIRST_DONE is still sent.
        // With forceUpgrade but neither an update nor a new app, offer returns false and nothing
        // is held.
        const bool isHeld = mustChange && EnvUtil::isDevice();
        if (_isFirstCheck && !isHeld) sendNotification(Names::CHECK_VERSION_FIRST_DONE);
    }
    _version->isChecking = false;
}

// The order is the priority: a forced update comes before a new app, and a new app before an
// optional update. If hasUpdate and hasNewApp are set without forceUpgrade, the pupil is asked
// about the new app only.
bool CheckVersionCmd::offer() {
    if (_version->hasUpdate && _version->forceUpgrade)
        offerForcedUpdate();
    else if (_version->hasNewApp)
        offerNewApp();
    else if (_version->hasUpdate)
        offerUpdate();
    else
        return false;
    return true;
}

void CheckVersionCmd::offerForcedUpdate() {
    const QString text = "有新版本" + _version->latestVersion + ",升级后才能继续使用。";
    // There is a single button, so the alert gives no way to put the update off.
    const Alert alert{.title = "应用有更新",
                      .content = text + notesOf(*_version),
                      .buttons = {{"立即更新", choice([this] { updateApp(true); })}}};
    sendNotification(Names::SHOW_ALERT, alert.body());
}

void CheckVersionCmd::offerNewApp() {
    const QString& description = _version->newAppDescription;
    const QString text = StringUtils::isEmpty(description) ? "" : description;
    const QString accounts = facade().proxy<DBProxy>()->getUsedUserListStr();
    const Alert alert{.title = "新应用上架啦",
                      .content = text + "\n" + accounts,
                      .buttons = {{"立即更新", choice([this] { moveToNewApp(); })}},
                      // The accounts are for the family only.
                      .logContent = text};
    sendNotification(Names::SHOW_ALERT, alert.body());
}

void CheckVersionCmd::offerUpdate() {
    const QString text = "有新版本" + _version->latestVersion + ",下载更新?";
    // Even the button for later goes through choice, because isAlertShown would otherwise stay set
    // and block the next offer.
    const Alert alert{.title = "应用有更新",
                      .content = text + notesOf(*_version),
                      .buttons = {{"下次再说", choice([] {})},
                                  {"立即更新", choice([this] { updateApp(false); })}}};
    sendNotification(Names::SHOW_ALERT, alert.body());
}

std::function<void()> CheckVersionCmd::choice(std::function<void()> chosen) {
    // The button keeps the command alive until it is pressed. The flag is cleared before the
    // choice runs, because updateApp may set it again for a forced update.
    return [self = shared_from_this(), this, chosen = std::move(chosen)] {
        _version->isAlertShown = false;
        chosen();
    };
}

void CheckVersionCmd::updateApp(bool) {
    navigateToBrowserURL(_version->appURL);
}

void CheckVersionCmd::moveToNewApp() {
    navigateToBrowserURL(_version->newAppURL);
}
