/*
 * Checks storage, screen size and processor type one after the other and warns by alert. Each
 * command unbinds itself first, so it runs once, and the first two pass on by sending the
 * notification of the next check. That happens at once when the check passes, or from a button of
 * the alert. The processor check ends the chain.
 */
#include "shell/core/controller/start/DeviceChecks.h"

#include "clientlib/mobile/EnvUtil.h"
#include "clientlib/storage/LocalStorageUtil.h"
#include "runtime/app/Application.h"
#include "runtime/base/Device.h"
#include "shell/constant/AppConfig.h"
#include "shell/constant/ArchDef.h"
#include "shell/constant/NotificationName.h"
#include "shell/core/model/navigation/Alert.h"
#include "shell/core/model/service/ServiceProxy.h"
#include "shell/core/model/telemetry/LogStashProxy.h"

#include <cmath>

using rt::Value;
using Names = NotificationName;

namespace {

// Without a LogStashProxy the entry is dropped and the check goes on.
void logInfo(const rt::Facade& facade, const QString& type, const Value& data = {}) {
    if (const auto log = facade.proxy<LogStashProxy>()) log->logInfo(type, data);
}

/// To two decimals.
double screenInches() {
    // 1280 by 800 pixels at 160 dots per inch have a diagonal of about 1509.4 pixels, which gives
    // 9.43 inches. The rounded value is also the one compared with TABLET_MIN_SIZE, so 5.996
    // counts as 6 and passes.
    const rt::Device& device = rt::device();
    const double pixels = std::hypot(device.screenPixels.width(), device.screenPixels.height());
    return std::round(pixels / device.dotsPerInch * 100) / 100;
}

// True for an ARM build on an x86 processor, except on the one model named here.
bool isWrongBuild() {
    static const QString runsArmWell = "MI PAD 2";
    return EnvUtil::isCpuX86Arch() && AppConfig::APP_ARCH == ArchDef::ARM &&
           EnvUtil::deviceModel() != runsArmWell;
}

}  // namespace

void CheckSpaceAvailableCmd::execute(const rt::Notification& notification) {
    facade().removeCommand(notification.name);
    // Captures the facade and not the command, since the button may be pressed after the command
    // has gone.
    const auto next = [&app = facade()] {
        app.sendNotification(Names::COMMAND_CHECK_ANDROID_SCREEN_SIZE);
    };
    // Off a device the space is not measured. Exactly LOW_SPACE bytes still bring the warning.
    const bool hasSpace =
        !EnvUtil::isDevice() ||
        LocalStorageUtil::getSpaceAvailable("", StorageDirectory::APPLICATION_STORAGE) > LOW_SPACE;
    if (hasSpace) return next();
    const Alert alert{.title = "警告", .content = LOW_SPACE_WARN, .buttons = {{"知道了", next}}};
    sendNotification(Names::SHOW_ALERT, alert.body());
}

void CheckAndroidScreenSizeCmd::execute(const rt::Notification& notification) {
    facade().removeCommand(notification.name);
    const auto next = [&app = facade()] { app.sendNotification(Names::COMMAND_CHECK_EVN_ANDX86); };
    const double inches = screenInches();
    logInfo(facade(), "checkScreenSize", Value::object({{"screenSize", inches}}));
    if (inches >= TABLET_MIN_SIZE) return next();
    // Leaving sends no notification, so the processor check does not follow.
    const auto quit = [] { rt::application().exit(); };
    const Alert alert{
        .title = "提示",
        .content = "为了保证最好的体验，请您在平板设备上使用本产品，否则可能会影响体验",
        .buttons = {{"继续使用", next}, {"退出", quit}}};
    sendNotification(Names::SHOW_ALERT, alert.body());
}

void CheckAndroidx86Cmd::execute(const rt::Notification& notification) {
    facade().removeCommand(notification.name);
    if (!isWrongBuild()) return;
    logInfo(facade(), "x86CpuRunInArmApp");
    const auto download = [] {
        rt::application().openInBrowser(ServiceProxy::TO_URL_ANDROIDx86_DOWNLOAD());
    };
    const Alert alert{.title = "提示",
                      .content = "您下载的版本与机器架构不匹配，会影响性能，是否下载匹配版本？",
                      .buttons = {{"取消"}, {"确定下载", download}}};
    sendNotification(Names::SHOW_ALERT, alert.body());
}
