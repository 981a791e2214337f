/*
 * Shows system dialogs and toasts through the native extension and brings their answers back.
 * Requests go out by name, with the differences between iOS and Android settled here. showAlert()
 * keeps the callbacks of the open alert in _alertCallbacks, and the extension's answer comes to
 * receive(), which hands it to answerAlert() to run one of them. Other reports become events.
 */
#include "ane/MobileTools.h"

#include "runtime/base/Texts.h"

namespace {

// Goes out as the first argument of "setting", ahead of the four flags.
constexpr int closeHandlingSetting = 1;

}  // namespace

MobileTools::MobileTools()
    : Bridge("MobileTools", "com.vantu.ane.mobileTools", isSupported(), "mobile tools") {}

void MobileTools::showWaiting(const QString& title, const QString& message) {
    // iOS has separate functions without texts; elsewhere one "waiting" function takes the
    // operation as its first argument.
    if (EnvUtil::isIOS())
        call("show_waiting");
    else
        call("waiting", {WAITING_OPERATE_SHOW, rt::nullIfEmpty(title), rt::nullIfEmpty(message)});
}

void MobileTools::updateWaiting(const QString& title, const QString& message) {
    if (EnvUtil::isAndroid())
        call("waiting", {WAITING_OPERATE_UPDATE, rt::nullIfEmpty(title), rt::nullIfEmpty(message)});
}

void MobileTools::closeWaiting() {
    if (EnvUtil::isIOS())
        call("close_waiting");
    else
        call("waiting", {WAITING_OPERATE_CLOSE});
}

void MobileTools::showAlert(const QString& title, const QString& message, const QString& button1,
                            const Callback& callback1, const QString& button2,
                            const Callback& callback2, const QString& button3,
                            const Callback& callback3, bool cancelable, unsigned theme) {
    // Only a warning: the callbacks of the earlier alert are replaced below and will not run.
    if (_alertCallbacks[0]) log().warn("the last alert has not closed");

    const QString first = button1.isEmpty() ? "OK" : button1;
    const bool isSecondFree = button2.isEmpty() && !button3.isEmpty();
    // A third button without a second moves up one place. With button2 empty and button3 "Later",
    // "Later" is sent as the second button and callback3 waits in slot 1, so the answer "1" runs
    // callback3.
    if (isSecondFree) {
        _alertCallbacks = {callback1, callback3, {}};
        call("show_alert", {title, message, first, button3, nullptr, cancelable, theme});
        return;
    }
    // Stored before the call, so that an answer arriving during it would find them.
    _alertCallbacks = {callback1, callback2, callback3};
    call("show_alert", {title, message, first, rt::nullIfEmpty(button2), rt::nullIfEmpty(button3),
                        cancelable, theme});
}

void MobileTools::setAlertCloseProcess(bool enable, bool btn1CanClose, bool btn2CanClose,
                                       bool btn3CanClose) {
    if (EnvUtil::isAndroid())
        call("setting", {closeHandlingSetting, enable, btn1CanClose, btn2CanClose, btn3CanClose});
}

void MobileTools::showToast(const QString& text) {
    if (!text.isEmpty()) call("show_toast", {text});
}

void MobileTools::showToastWithOption(const QString& text, unsigned duration, unsigned gravity) {
    if (!text.isEmpty()) call("show_toast", {text, duration, gravity});
}

rt::Value MobileTools::dnsLookup(const QString& hostName) {
    return call("lookup", {hostName});
}

void MobileTools::checkCameraPermisson() {
    call("checkCameraPermission");
}

void MobileTools::moveToBack() {
    if (EnvUtil::isAndroid()) call("move_to_back");
}

void MobileTools::receive(const QString& code, const QString& level) {
    trace(code + " | " + level);
    if (code == "show_alert_callback") return answerAlert(level);

    // The two platforms report under different codes, which become one event type for listeners.
    const bool isCamera =
        code == "STATUS_IOS_CAMERA_PERMISSION" || code == "STATUS_ANDROID_CAMERA_PERMISSION";
    MobileToolsEvent event =
        isCamera ? MobileToolsEvent(MobileToolsEvent::EVENT_CHECK_CAMERA_PERMISSION_RESULT,
                                    level == "true")
                 : MobileToolsEvent(MobileToolsEvent::LOG_INFO, code + ", " + level);
    dispatchEvent(event);
}

void MobileTools::answerAlert(const QString& button) {
    // Let go first, as the callback may show the next alert.
    const std::array<Callback, 3> callbacks = std::exchange(_alertCallbacks, {});
    // The position in the list is the slot: "2" gives 2. Any other text gives -1, which counts as
    // a dismissal.
    const int slot = int(QStringList{"0", "1", "2"}.indexOf(button));
    if (slot < 0) {
        log().debug("the alert was answered with no button: {0}", {button});
        MobileToolsEvent event(MobileToolsEvent::ALERT_DISMISSED);
        dispatchEvent(event);
        return;
    }
    // A button may have no callback, and calling an empty std::function would throw.
    if (callbacks[size_t(slot)]) callbacks[size_t(slot)]();
}
