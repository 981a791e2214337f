/*
 * Hands each step of the app's life to ViewBehavior first and then logs it. If the pause flag is
 * set, it also switches the drawing of the shared screen off and on.
 */
#include "orvel/plugins/app/AppBehavior.h"

#include "orvel/plugins/log/LoggerPlugin.h"
#include "runtime/display/Screen.h"

namespace orvel {

void AppBehavior::onInit() {
    ViewBehavior::onInit();
    log("AppBehavior onInit");
}

void AppBehavior::onActive() {
    ViewBehavior::onActive();
    log("AppBehavior onActive [pauseRending {0}]");
    setRendering(true);
}

void AppBehavior::onDeactive() {
    ViewBehavior::onDeactive();
    log("AppBehavior onDeactive, [pauseRending {0}]");
    setRendering(false);
}

void AppBehavior::onReady() {
    ViewBehavior::onReady();
    log("AppBehavior onReady");
}

// An app destroyed in the background has left drawing off, so it is turned on again before the
// view goes.
void AppBehavior::onDestroy() {
    // The screen is the shell's too.
    setRendering(true);
    ViewBehavior::onDestroy();
}

void AppBehavior::log(const QString& text) const {
    if (mAppLoggerPlugin) mAppLoggerPlugin->info(text, {isPauseRendingWhenActivedAndDeactived});
}

// Without the flag the screen is left as it is.
void AppBehavior::setRendering(bool isRendering) const {
    if (isPauseRendingWhenActivedAndDeactived) rt::Screen::current().setRendering(isRendering);
}

}  // namespace orvel
