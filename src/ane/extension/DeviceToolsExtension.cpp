/*
 * Offers alerts, toasts, the waiting dialog, address look-ups and a few device services by name.
 * The constructor ties each name to a function; most act at once, while the camera check and the
 * alert's pressed button come back later as reports.
 */
#include "ane/extension/DeviceToolsExtension.h"

#include "runtime/app/Application.h"
#include "runtime/app/Dialogs.h"
#include "runtime/base/Device.h"
#include "runtime/net/Network.h"

namespace ane {

namespace {

constexpr int longToast = 4;
// The addresses are the call's own result and not a later report, so the look-up gets a time
// limit.
constexpr int longestLookUpMs = 200;

// Gravity 2 means the centre and 3 the top; any other number, such as 1, falls back to the bottom.
// Only a duration of exactly 4 gives the long toast.
void showToast(const rt::Value& text, const rt::Value& duration, const rt::Value& gravity) {
    using Place = rt::dialogs::ToastPlace;
    static const std::map<int, Place> places{{2, Place::Center}, {3, Place::Top}};
    const auto place = places.find(gravity.toInt());
    rt::dialogs::showToast(text.text(), duration.toInt() == longToast,
                           place == places.end() ? Place::Bottom : place->second);
}

// Any other operation does nothing; an update changes the message and ignores the title.
void wait(const rt::Value& operation, const rt::Value& title, const rt::Value& message) {
    if (operation.text() == "show") rt::dialogs::showWaiting(title.text(), message.text());
    if (operation.text() == "update") rt::dialogs::updateWaiting(message.text());
    if (operation.text() == "close") rt::dialogs::closeWaiting();
}

/// A list of addresses, or nothing.
rt::Value lookUp(const rt::Value& host) {
    const QStringList addresses = rt::knownAddresses(host.text(), longestLookUpMs);
    return addresses.isEmpty() ? rt::Value() : rt::Value(addresses);
}

}  // namespace

DeviceToolsExtension::DeviceToolsExtension() {
    provide("show_alert", [this](const Arguments& arguments) {
        showAlert(arguments);
        return rt::Value();
    });
    provide("show_toast", showToast);
    provide("waiting", wait);
    provide("show_waiting", [] { rt::dialogs::showWaiting({}, {}); });
    provide("close_waiting", [] { rt::dialogs::closeWaiting(); });
    provide("lookup", lookUp);
    provide("checkCameraPermission", [this] {
        report("STATUS_ANDROID_CAMERA_PERMISSION", rt::device().allowsCamera ? "true" : "false");
    });
    provide("move_to_back", [] { rt::application().moveToBack(); });
}

/// Title, text and the captions of up to three buttons; those of later buttons may be missing. Then
/// whether the back key closes the alert.
void DeviceToolsExtension::showAlert(const Arguments& arguments) {
    const rt::Value all = rt::Value::list(arguments);
    // Missing captions leave no gap: with only places 2 and 4 filled, the caption from place 4
    // becomes the second.
    QStringList captions;
    for (int i = 2; i <= 4; ++i)
        if (all.at(i).toFlag()) captions += all.at(i).text();

    // The answer to a former alert would be taken for one to this.
    _alert.restart();
    // Two lifetimes guard the answer: _life drops a press once the extension is gone, _alert a
    // queued report once another alert begins.
    const auto pressed = [this](int button) {
        report("show_alert_callback", QString::number(button), _alert);
    };
    rt::dialogs::showAlert(all.at(0).text(), all.at(1).text(), captions, _life.bind(pressed),
                           all.at(5).toFlag());
}

}  // namespace ane
