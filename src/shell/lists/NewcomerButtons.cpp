/*
 * Connects three buttons to joining a class, logging in and registering, each with a click sound
 * first. The listeners and the answers of the panels hang on _life, so an answer that comes after
 * this object is gone does not run.
 */
#include "shell/lists/NewcomerButtons.h"

#include "shell/constant/NotificationName.h"
#include "shell/constant/ScreenName.h"
#include "shell/core/Shortcuts.h"
#include "shell/lists/Panels.h"

using rt::Value;
using rt::events::TRIGGERED;
using Names = NotificationName;

NewcomerButtons::NewcomerButtons(const Buttons& buttons, std::function<void()> onJoined)
    : _onJoined(std::move(onJoined)) {
    buttons.joinClass->on(TRIGGERED, _life, [this] { joinClass(); });
    buttons.login->on(TRIGGERED, _life, [] { login(); });
    buttons.registration->on(TRIGGERED, _life, [this] { registration(); });
}

void NewcomerButtons::joinClass() {
    Panels::playClick();
    Panels::askToJoinClass(_life.bind(_onJoined));
}

void NewcomerButtons::login() {
    Panels::playClick();
    // The page is left before the login opens, so the request to go back is not sent after it.
    facade().sendNotification(Names::PAGE_BACK);
    openLogin();
}

void NewcomerButtons::registration() {
    Panels::playClick();
    Panels::askParent(_life.bind([] { enterRegistration(); }));
}

void NewcomerButtons::enterRegistration() {
    enterPage(ScreenName::REGISTER, Value::object({{"guestRegister", true}}));
}
