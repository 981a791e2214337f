/*
 * Turns reports from the system into events, and the app's wishes into calls to Qt. Activation,
 * links and keys are dispatched inside deliver(). Link arguments that come before anybody listens
 * wait in _kept until addEventListener() gets a listener for "invoke". An unprevented back key
 * leads from pressKey() to exit(), where a listener of "exiting" can still keep the app open.
 */
#include "runtime/app/Application.h"

#include "runtime/app/ScreenSaver.h"
#include "runtime/base/Clock.h"
#include "runtime/base/Error.h"
#include "runtime/display/Touch.h"

#include <QDesktopServices>
#include <QGuiApplication>
#include <QUrl>
#include <QWindow>

namespace rt {

namespace {

/// An Android intent opens the page that it holds.
QString pageOf(const QString& url) {
    // From "intent:PAGE#Intent;REST" this takes PAGE: mid(7) drops the seven characters of
    // "intent:".
    return url.startsWith("intent:") ? url.mid(7).section("#Intent;", 0, 0) : url;
}

}  // namespace

Application& application() {
    static const auto instance = std::make_shared<Application>();
    return *instance;
}

void Application::activate() {
    // _isActive starts as true, so an activate() at the start sends nothing.
    if (_isActive) return;
    _isActive = true;
    deliver([this] { dispatchEventWith(ACTIVATE); });
}

void Application::deactivate() {
    if (!_isActive) return;
    _isActive = false;
    deliver([this] { dispatchEventWith(DEACTIVATE); });
}

void Application::invoke(const QStringList& arguments) {
    if (!hasEventListener(INVOKE)) {
        keepForListener(arguments);
        return;
    }
    deliver([&] { dispatchEventWith(INVOKE, false, arguments); });
}

void Application::keepForListener(const QStringList& arguments) {
    // Only the latest arguments are kept.
    _kept = arguments;
}

void Application::addEventListener(const QString& type, const Listener& listener) {
    EventDispatcher::addEventListener(type, listener);
    if (type != INVOKE || !_kept) return;
    // Later, so that whoever listens has finished its own start.
    clock().after(0, _life, [this] {
        // Emptied before the call, so that two listeners added in a row do not get the arguments
        // twice. If the listener has gone again by now, invoke() puts them back.
        if (const auto kept = std::exchange(_kept, std::nullopt)) invoke(*kept);
    });
}

void Application::pressKey(int key, const QString& text, bool shift, bool capsLock) {
    deliver([&] {
        KeyEvent event(events::KEY_DOWN, key, text, shift, capsLock);
        if (dispatchEvent(event) && key == Qt::Key_Back) exit();
    });
}

void Application::exit() {
    bool isAllowed = true;
    deliver([&] { isAllowed = dispatchEventWith(EXITING); });
    if (isAllowed) QCoreApplication::quit();
}

void Application::moveToBack() {
    for (QWindow* window : QGuiApplication::topLevelWindows())
        window->showMinimized();
}

void Application::setKeepAwake(bool isAwake) {
    static ScreenSaver screenSaver;
    _keepsAwake = isAwake;
    screenSaver.setInhibited(isAwake);
}

bool Application::openInBrowser(const QString& url) {
    static const QStringList allowed{"http", "https", "market", "itms-apps"};
    const QUrl address(pageOf(url));
    // The scheme of a relative address is empty and thus not in the list.
    if (!address.isValid() || !allowed.contains(address.scheme())) return false;
    if (browser) {
        browser(url);
        return true;
    }
    return QDesktopServices::openUrl(address);
}

}  // namespace rt
