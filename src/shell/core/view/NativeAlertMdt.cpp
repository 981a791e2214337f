/*
 * Queues requests for system alerts so that one is shown at a time. A request is shown at once
 * when none is current and joins the queue otherwise. A pressed button or the dismissal event ends
 * the current alert, runs the button's callback if there is one, and moves on to the next request.
 * Off a device, requests are dropped.
 */
#include "shell/core/view/NativeAlertMdt.h"

#include "ane/MobileTools.h"
#include "clientlib/mobile/EnvUtil.h"
#include "runtime/base/Error.h"
#include "shell/constant/NotificationName.h"
#include "shell/core/model/telemetry/LogStashProxy.h"

QStringList NativeAlertMdt::listNotificationInterests() const {
    return {NotificationName::SHOW_ALERT};
}

void NativeAlertMdt::onRegister() {
    if (!EnvUtil::isDevice()) return;
    MobileTools::getInstance()->on(MobileToolsEvent::ALERT_DISMISSED, _life, [this] { end(); });
}

void NativeAlertMdt::handleNotification(const rt::Notification& notification) {
    if (!EnvUtil::isDevice()) return;
    if (_current.isNone())
        show(notification.body);
    else
        _waiting.push_back(notification.body);
}

void NativeAlertMdt::show(const rt::Value& request) {
    const auto& tools = MobileTools::getInstance();
    // Nobody would ever answer it.
    if (!tools->hasContext()) return;
    _current = request;
    // Bound to _life because the buttons hold a plain pointer to this mediator.
    const auto button = [this](const char* callback) {
        return _life.bind([this, callback] { end(callback); });
    };
    const QString title = request["title"].text();
    const QString content = request["content"].text();
    tools->showAlert(title, content, request["btn1"].text(), button("btn1Callback"),
                     request["btn2"].text(), button("btn2Callback"), request["btn3"].text(),
                     button("btn3Callback"), request["cancelable"].toFlag(),
                     unsigned(request["theme"].toInt()));

    const auto log = facade().proxy<LogStashProxy>();
    if (!log) return;
    const QString logged = request["logContent"].text(content);
    log->logInfo("show_msg_panel", rt::Value::object({{"event_type", "alert_msg_panel"},
                                                      {"event_data", title + ": " + logged}}));
}

void NativeAlertMdt::end(const char* callback) {
    // The slot is emptied before the callback runs, so an alert that the callback requests finds
    // it free and need not queue.
    const rt::Value ended = std::exchange(_current, {});
    // It may show an alert itself, which then comes before those that wait.
    if (callback) rt::deliver([&] { ended[callback].call(); });
    // With B waiting, a callback that requests C makes C current, and B stays queued until C ends.
    if (!_current.isNone() || _waiting.empty()) return;
    const rt::Value next = _waiting.front();
    _waiting.pop_front();
    show(next);
}
