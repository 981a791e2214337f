#pragma once

#include "ane/Bridge.h"
#include "clientlib/mobile/EnvUtil.h"

#include <array>
#include <functional>

class MobileToolsEvent : public BridgeEvent {
public:
    using BridgeEvent::BridgeEvent;

    /// The data tells whether the app may use the camera.
    static inline const QString EVENT_CHECK_CAMERA_PERMISSION_RESULT =
        "EVENT_CHECK_CAMERA_PERMISSION_RESULT";
    static inline const QString LOG_INFO = "LOG_INFO";
    /// An alert was closed without a button.
    static inline const QString ALERT_DISMISSED = "ALERT_DISMISSED";
};

/// Alerts, toasts and a waiting dialog of the system, and some of its services. Where hasContext()
/// is false nothing answers; callers do there as on a desktop.
class MobileTools : public Bridge, public SingleBridge<MobileTools> {
public:
    static constexpr unsigned ALERT_THEME_TRADITIONAL = 1;
    static constexpr unsigned ALERT_THEME_HOLO_DARK = 2;
    static constexpr unsigned ALERT_THEME_HOLO_LIGHT = 3;
    static constexpr unsigned ALERT_THEME_DEVICE_DEFAULT_DARK = 4;
    static constexpr unsigned ALERT_THEME_DEVICE_DEFAULT_LIGHT = 5;
    static constexpr unsigned TOAST_DURATION_SHORT = 2;
    static constexpr unsigned TOAST_DURATION_LONG = 4;
    static constexpr unsigned TOAST_GRAVITY_BOTTOM = 1;
    static constexpr unsigned TOAST_GRAVITY_CENTER = 2;
    static constexpr unsigned TOAST_GRAVITY_TOP = 3;
    static inline const QString WAITING_OPERATE_SHOW = "show";
    static inline const QString WAITING_OPERATE_CLOSE = "close";
    static inline const QString WAITING_OPERATE_UPDATE = "update";

    using Callback = std::function<void()>;

    MobileTools();

    static bool isSupported() { return EnvUtil::isDevice(); }

    void showWaiting(const QString& title = {}, const QString& message = {});
    void updateWaiting(const QString& title, const QString& message);
    void closeWaiting();

    /// One callback runs, unless another alert takes the place of this one or it is dismissed.
    void showAlert(const QString& title, const QString& message, const QString& button1 = "OK",
                   const Callback& callback1 = {}, const QString& button2 = {},
                   const Callback& callback2 = {}, const QString& button3 = {},
                   const Callback& callback3 = {}, bool cancelable = false,
                   unsigned theme = ALERT_THEME_HOLO_DARK);
    void setAlertCloseProcess(bool enable = false, bool btn1CanClose = true,
                              bool btn2CanClose = true, bool btn3CanClose = true);

    void showToast(const QString& text);
    void showToastWithOption(const QString& text, unsigned duration = TOAST_DURATION_SHORT,
                             unsigned gravity = TOAST_GRAVITY_BOTTOM);

    /// A list of addresses, one address, or nothing.
    rt::Value dnsLookup(const QString& hostName);
    /// Answered by one EVENT_CHECK_CAMERA_PERMISSION_RESULT.
    void checkCameraPermisson();
    void moveToBack();

protected:
    void receive(const QString& code, const QString& level) override;

private:
    void answerAlert(const QString& button);

    std::array<Callback, 3> _alertCallbacks;
};
