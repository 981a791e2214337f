/*
 * Keeps the last reading of the connection and answers questions about it. Readings are renewed
 * when they are old or said offline, so a returning network is noticed at the next question.
 * checkWebConnected guards each request and limits the warnings, while checkUseWifiConnected takes
 * a new reading and may ask the pupil, whose answer arrives later through the message panel.
 */
#include "shell/core/model/service/NetworkCheck.h"

#include "clientlib/mobile/EnvUtil.h"
#include "runtime/base/Clock.h"
#include "runtime/base/Device.h"
#include "runtime/net/Connection.h"
#include "shell/constant/Messages.h"
#include "shell/constant/NotificationName.h"
#include "shell/core/model/database/DBProxy.h"
#include "shell/core/model/service/ServiceProxy.h"

#include <QHostAddress>
#include <QUrl>

namespace {

constexpr qint64 WEB_CHECK_INTERVAL_MIN = 20'000;

bool isOnThisMachine(const QString& url) {
    const QString host = QUrl(url).host();
    // "localhost" is compared by name because QHostAddress reads only numeric addresses. An
    // address without a host also counts as local.
    return host.isEmpty() || host == "localhost" || QHostAddress(host).isLoopback();
}

rt::Connection currentConnection() {
    if (EnvUtil::isSimulator()) return rt::Connection::Free;
    if (!isOnThisMachine(ServiceProxy::API_URL_BASE)) return rt::currentConnection();
    // Such a school can be reached without a network, so the description of the tablet decides.
    const rt::Device& tablet = rt::device();
    if (!tablet.hasNetwork) return rt::Connection::None;
    return tablet.isWifi ? rt::Connection::Free : rt::Connection::Mobile;
}

}  // namespace

void NetworkCheck::reCheckNetStatus() {
    const rt::Connection connection = currentConnection();
    _isConnected = connection != rt::Connection::None;
    _isWifi = connection == rt::Connection::Free;
    _lastCheckTime = rt::clock().wallTime();
}

void NetworkCheck::reCheckWhenOld() {
    // The tablet's clock may have been set back since.
    const qint64 age = std::abs(rt::clock().wallTime() - _lastCheckTime);
    if (!_isConnected || age > WEB_CHECK_INTERVAL_MIN) reCheckNetStatus();
}

bool NetworkCheck::webConnected() {
    reCheckWhenOld();
    return _isConnected;
}

bool NetworkCheck::wifiConnected() {
    reCheckWhenOld();
    return _isWifi;
}

QString NetworkCheck::netType() {
    // Must come first, because wifiConnected renews the reading that the next line uses.
    if (wifiConnected()) return "wifi";
    return _isConnected ? "3g" : "offline";
}

bool NetworkCheck::checkWebConnected(const OnFail& failCallback, bool forceMsg) {
    if (webConnected()) {
        _wasConnected = true;
        return true;
    }
    // The first failure after a connection warns and clears _wasConnected, so a second one in the
    // same spell stays silent unless forceMsg is set. If another message is open, nothing is shown
    // and the flag stays, so a later failure can still warn.
    const bool isWarning = !ErrorMsgStatus::error_msg_is_popup && (forceMsg || _wasConnected);
    if (isWarning) {
        _wasConnected = false;
        warnOffline();
    }
    _facade.sendNotification(NotificationName::CLOSE_WAITING);
    if (failCallback) {
        const auto failure = std::make_shared<KidoraErrorEvent>(ErrorCode::WEB_CONNECT_ERROR);
        failure->hasCloseWaiting = true;
        // False when no warning was shown this time, which leaves the receiver free to show its
        // own message.
        failure->hasShowMsgPanel = isWarning;
        failCallback(failure);
    }
    return false;
}

void NetworkCheck::checkUseWifiConnected(const std::function<void(bool)>& callback,
                                         const QString& noWifiWarnMsg) {
    reCheckNetStatus();
    if (!_isConnected) {
        warnOffline();
        return callback(false);
    }
    const auto db = _facade.proxy<DBProxy>();
    const User::Ptr user = db ? db->currentUser() : nullptr;
    // Without a user, or when the user has turned the question off, mobile data are allowed
    // without asking.
    const bool isAsking = !_isWifi && user && !user->ignoreWifiWarn;
    if (!isAsking) return callback(true);
    askForMobileData(user, callback, noWifiWarnMsg);
}

void NetworkCheck::warn(const MessageVo::Ptr& message) const {
    _facade.sendNotification(NotificationName::SHOW_WARN_MSG_PANEL, message);
}

void NetworkCheck::warnOffline() const {
    warn(std::make_shared<MessageVo>(MessageVo::MSG_TYPE_CONFIRM, Messages::WEB_CONNECT_ERROR_MSG));
}

/// Lets the pupil choose, also whether to be asked again.
void NetworkCheck::askForMobileData(const User::Ptr& user,
                                    const std::function<void(bool)>& callback,
                                    const QString& text) {
    // Shared between the checkbox and both buttons, which are used after this method has returned;
    // a local variable would be gone by then.
    const auto ignoresWarning = std::make_shared<bool>(false);
    const auto answer = [=, this](bool isAllowed) {
        return _life.bind([=, this](const rt::Value&) {
            // The choice about the checkbox is remembered after either button, also after a
            // refusal.
            callback(isAllowed);
            rememberChoice(user, *ignoresWarning);
        });
    };
    const auto question = std::make_shared<MessageVo>(
        MessageVo::MSG_TYPE_NO_USE_WIFI, text, " 提  示", false, answer(true), answer(false));
    question->setOtherFun(MessageVo::FUN_KEY_CHECKBOX_CHANGED,
                          [=](const rt::Value& state) { *ignoresWarning = state.toInt() == 1; });
    warn(question);
}

void NetworkCheck::rememberChoice(const User::Ptr& user, bool ignoresWarning) const {
    // The question appears only while the setting is false, so an unticked box changes nothing and
    // saves a database write.
    if (user->ignoreWifiWarn == ignoresWarning) return;
    user->ignoreWifiWarn = ignoresWarning;
    if (const auto db = _facade.proxy<DBProxy>()) db->updateUser(user, false);
}
