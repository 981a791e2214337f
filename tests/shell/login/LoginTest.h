#pragma once

#include "runtime/controls/TextInput.h"
#include "runtime/text/TextField.h"
#include "shell/constant/LoginType.h"
#include "shell/constant/NotificationName.h"
#include "shell/core/model/database/DBProxy.h"
#include "shell/core/view/LoadingViewMdt.h"
#include "shell/core/view/MsgPanelMdt.h"
#include "shell/login/LoginMdt.h"
#include "testing/AppTest.h"

/// The app on a new tablet, with a guest in the lobby, and the login popup over it.
class LoginPopupTest : public testing_support::AppTest {
protected:
    static inline const QString WANG = "20150001";
    static inline const QString PASSWORD = "hello123";

    void SetUp() override {
        ASSERT_TRUE(startToFirstPage());
        ASSERT_TRUE(passUntil([this] { return isSignedIn() && !isWaiting(); }));
    }

    User::Ptr user() { return facade().proxy<DBProxy>()->currentUser(); }
    bool isSignedIn() { return user() && user()->logged; }
    bool isSignedInAs(const QString& passportId) {
        return isSignedIn() && user()->passportId == passportId;
    }
    bool isWaiting() { return facade().mediator<LoadingViewMdt>()->isWaiting(); }

    LoginMdt& popup() { return *facade().mediator<LoginMdt>(); }
    bool isOpen() { return popup().view() && popup().view()->stage(); }
    void open(const rt::Value& body = {}, const QString& type = LoginType::LOGIN_VANTU) {
        facade().sendNotification(NotificationName::LOGIN, body, type);
        ASSERT_TRUE(passUntil([this] { return isOpen(); }));
        pass(400);
    }

    /// What the popup shows under that name; null when it does not.
    template <class T = rt::DisplayObject>
    std::shared_ptr<T> shown(const QString& name) {
        const auto found = isOpen() ? find(name, *popup().view()) : nullptr;
        return found && found->visible() ? std::dynamic_pointer_cast<T>(found) : nullptr;
    }
    QString textOf(const QString& name) {
        const auto text = shown<rt::TextField>(name);
        return text ? text->text() : QString();
    }
    void touch(const QString& name) {
        const auto object = shown(name);
        ASSERT_TRUE(object) << name;
        tap(*object);
    }
    void press(int key, const QString& text = {}) { screen.key(rt::events::KEY_DOWN, key, text); }
    void type(const QString& text) {
        for (const QChar character : text)
            press(0, character);
    }
    void fillIn(const QString& account, const QString& password) {
        touch("pidInput");
        pass(20);
        type(account);
        touch("pwInput");
        type(password);
    }

    /// What the message panel says; null when there is none.
    QString message() {
        const auto& panel = facade().mediator<MsgPanelMdt>()->view();
        return panel && panel->stage() ? panel->getItem<rt::TextField>("text")->text() : QString();
    }
    void confirmMessage() {
        pass(400);
        tap(*facade().mediator<MsgPanelMdt>()->view()->getItem("confirmBtn"));
    }
};
