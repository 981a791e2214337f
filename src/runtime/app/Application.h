#pragma once

#include "runtime/base/EventDispatcher.h"

#include <QString>
#include <QStringList>

#include <functional>
#include <memory>
#include <optional>

namespace rt {

/// What the operating system tells the app, and what the app asks of it.
///
/// Events: "activate" and "deactivate" when the app comes to the front or leaves it; "invoke" when
/// a link opens it (data: the list of its arguments), also while it runs; "exiting", which a
/// listener can prevent; "keyDown", a KeyEvent of the whole app, the back key (Qt::Key_Back, on a
/// desktop also Escape) included: preventing it keeps the app open.
class Application : public EventDispatcher {
public:
    static inline const QString ACTIVATE = "activate";
    static inline const QString DEACTIVATE = "deactivate";
    static inline const QString INVOKE = "invoke";
    static inline const QString EXITING = "exiting";

    bool isActive() const { return _isActive; }
    void activate();
    void deactivate();

    void invoke(const QStringList& arguments);
    /// Arguments of the link that started the app, until somebody listens to "invoke".
    void keepForListener(const QStringList& arguments);
    void addEventListener(const QString& type, const Listener& listener) override;

    /// A key that nothing on the screen used: sends "keyDown". The back key then ends the app
    /// unless a listener prevents it.
    void pressKey(int key, const QString& text = {}, bool shift = false, bool capsLock = false);

    /// Sends "exiting" and ends the event loop unless a listener prevents it.
    void exit();

    /// The app makes room for others and goes on behind them.
    void moveToBack();

    /// The screen stays on while the app runs.
    void setKeepAwake(bool isAwake);
    bool keepsAwake() const { return _keepsAwake; }

    /// Opens http, https and store links in the system's browser; false for anything else.
    bool openInBrowser(const QString& url);
    /// Tests look at the address instead of opening it.
    std::function<void(const QString&)> browser;

private:
    bool _isActive = true;
    bool _keepsAwake = false;
    std::optional<QStringList> _kept;
    Lifetime _life;
};

/// The one application.
Application& application();

}  // namespace rt
