#pragma once

#include "app/DebugConsole.h"
#include "app/Kidora.h"
#include "app/LogoPage.h"
#include "runtime/display/Screen.h"

#include <exception>

/// The running app: it shows the launch picture, fits the design to the screen, starts the shell
/// and takes the picture away when the first page stands. There is one at a time; it ends with this
/// object, and can then be started anew.
class KidoraStage {
public:
    static constexpr int FADE_TIMER = 700;  // ms
    /// How long the start may take before the pupil can give it up; ms.
    static constexpr int PATIENCE = 30'000;

    explicit KidoraStage(rt::Screen& screen);
    ~KidoraStage();

private:
    void showLogo();
    void adaptToScreen();
    void adaptToGpu();
    void listenToApplication();
    void reportUncaught(const std::exception& error);

    void fadeLogoOut();
    void removeLogo();
    void offerExit();

    rt::Screen& _screen;
    rt::Sprite::Ptr _nativeLayer = std::make_shared<rt::Sprite>();
    std::shared_ptr<Kidora> _root = std::make_shared<Kidora>();
    std::shared_ptr<LogoPage> _logo;  // null once it has gone
    DebugConsole _console;
    QString _lastError;
    qint64 _lastErrorTime = 0;
    rt::Lifetime _logoLife;
    rt::Lifetime _life;
};
