#pragma once

#include "runtime/facade/Facade.h"

#include <deque>

/// Shows the system's alerts one after the other, on devices only. The body of SHOW_ALERT, which an
/// `Alert` makes, has the texts "title" and "content", up to three buttons "btn1" with
/// "btn1Callback" and so on, and may have "cancelable", "theme" and "logContent", which the log
/// gets in place of the content.
class NativeAlertMdt : public rt::Mediator {
public:
    static inline const QString NAME = "NativeAlertMdt";

    NativeAlertMdt() : Mediator(NAME) {}
    QStringList listNotificationInterests() const override;
    void handleNotification(const rt::Notification& notification) override;
    void onRegister() override;

private:
    void show(const rt::Value& request);
    /// The alert has gone; the callback is that of the pressed button, if any.
    void end(const char* callback = nullptr);

    rt::Value _current;
    std::deque<rt::Value> _waiting;
};
