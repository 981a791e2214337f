/*
 * Gives the lobby tests their way in and their view of what the app tells the pupil. enterLobby
 * starts the app, registers a mediator that notes pages, messages and login requests, and waits
 * for the guest. news() hands these notes out and empties them, so enterLobby must come before
 * news() and setNetwork(), which use that mediator.
 */
#include "LobbyTest.h"

#include "runtime/base/Device.h"
#include "shell/core/model/account/LoginProxy.h"
#include "shell/core/model/navigation/MdtSwitchContext.h"
#include "shell/core/model/navigation/MessageVo.h"
#include "shell/core/view/LoadingViewMdt.h"

using Names = NotificationName;

class LobbyTest::Reporter : public rt::Mediator {
public:
    Reporter() : Mediator("Reporter") {}
    QStringList listNotificationInterests() const override {
        return {Names::PAGE_ENTER,          Names::POPUP, Names::SHOW_MSG_PANEL,
                Names::SHOW_WARN_MSG_PANEL, Names::LOGIN, Names::SHOW_ERROR_MSG_PANEL};
    }
    void handleNotification(const rt::Notification& notification) override {
        // A page is noted by its name and a message by its text; what carries neither, such as
        // LOGIN, by the name of the notification.
        if (const auto context = notification.body.as<MdtSwitchContext>())
            news += context->destMdt.name;
        else if (const auto message = notification.body.as<MessageVo>())
            news += message->infoBody.trimmed();
        else
            news += notification.name;
    }
    QStringList news;
};

void LobbyTest::enterLobby() {
    ASSERT_TRUE(startToFirstPage());
    // Registered after the first page is reached, so the way there is not among the news.
    _reporter = std::make_shared<Reporter>();
    facade().registerMediator(_reporter);
    ASSERT_TRUE(passUntil([this] { return isSignedIn(); }));
    pass(2000);
}

void LobbyTest::signIn(const QString& passportId) {
    const auto user = std::make_shared<User>();
    user->passportId = passportId;
    user->password = "hello123";
    facade().proxy<LoginProxy>()->userLoginWithPW(user);
    ASSERT_TRUE(passUntil([&] { return db().currentUserPassportId() == passportId; }));
    // Leaves time for the run that a sign-in starts in the lobby.
    pass(2000);
}

void LobbyTest::setNetwork(bool hasNetwork) {
    constexpr qint64 longestMemory = 20'000;
    rt::device().hasNetwork = hasNetwork;
    // What the app remembers about the network must have expired, so time moves one millisecond
    // past the longest memory.
    clock.advance(longestMemory + 1);
    pass(100);
    // Drops whatever the change itself has caused to be said.
    news();
}

bool LobbyTest::isWaiting() {
    return facade().mediator<LoadingViewMdt>()->isWaiting();
}

void LobbyTest::tapOn(const QString& name) {
    pupil.tap(name);
    pupil.wait(1000);
}

QStringList LobbyTest::news() {
    return std::exchange(_reporter->news, {});
}
