/*
 * Asks the desktop over D-Bus to hold back its screen saver, and withdraws the wish later. The
 * answer to Inhibit brings a cookie that UnInhibit has to name, so setInhibited() keeps the latest
 * wish while the call is under way and release() needs the cookie.
 */
#include "runtime/app/ScreenSaver.h"

#include <QCoreApplication>
#include <QDBusConnection>
#include <QDBusMessage>
#include <QDBusPendingCallWatcher>
#include <QDBusPendingReply>

namespace rt {

namespace {

QDBusMessage callTo(const QString& method) {
    return QDBusMessage::createMethodCall("org.freedesktop.ScreenSaver",
                                          "/org/freedesktop/ScreenSaver",
                                          "org.freedesktop.ScreenSaver", method);
}

}  // namespace

void ScreenSaver::setInhibited(bool isInhibited) {
    // Without an address Qt would start a message bus of its own.
    if (isInhibited == _isInhibited || !qEnvironmentVariableIsSet("DBUS_SESSION_BUS_ADDRESS"))
        return;
    _isInhibited = isInhibited;
    if (!isInhibited) {
        release();
        return;
    }
    QDBusMessage call = callTo("Inhibit");
    call << "Kidora"
         << "A pupil is learning";
    auto* watcher =
        new QDBusPendingCallWatcher(QDBusConnection::sessionBus().asyncCall(call), qApp);
    const auto finish = _life.bind([this](const QDBusPendingReply<quint32>& reply) {
        if (!reply.isValid()) return;
        _cookie = reply.value();
        // The wish may have been withdrawn before the cookie came; release() had nothing to send
        // then, so it is called again here.
        if (!_isInhibited) release();
    });
    QObject::connect(watcher, &QDBusPendingCallWatcher::finished, [watcher, finish] {
        finish(QDBusPendingReply<quint32>(*watcher));
        watcher->deleteLater();
    });
}

void ScreenSaver::release() {
    if (!_cookie) return;
    QDBusMessage call = callTo("UnInhibit");
    // Cleared as it is sent, so that a second release() sends nothing.
    call << std::exchange(_cookie, 0);
    QDBusConnection::sessionBus().asyncCall(call);
}

}  // namespace rt
