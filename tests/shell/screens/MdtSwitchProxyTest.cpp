/*
 * Sends switching requests as notifications and compares what the screens did with an expected
 * sequence. The fixture binds five notifications to one command over a shared proxy, so a request
 * travels from the facade to the proxy and on to the callbacks of the screens, which write into
 * one journal. That journal is emptied before a request and read straight after it, so the tests
 * count on a switch being finished when sendNotification() returns. What the proxy then reports as
 * current and last page is checked apart from the journal.
 */
#include "shell/constant/NotificationName.h"
#include "shell/core/controller/MdtSwitchCmd.h"
#include "shell/core/model/navigation/ISubAppHost.h"
#include "shell/core/model/navigation/MdtSwitchProxy.h"
#include "testing/Testing.h"

using namespace testing_support;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Global because the screens are made by factories during a switch and know nothing of the
// fixture. It outlives a test, so the fixture clears it too.
QStringList journal;

/// Writes down what happens to it. Its name tells its kind: "popup…", and "guest…" for a page that
/// is made anew at each entry.
class Screen : public rt::Mediator, public IUIMdt {
public:
    explicit Screen(const QString& name) : Mediator(name) {
        _config.isPopup = name.startsWith("popup");
        _config.isPermanentLifecycle = !name.startsWith("guest");
    }
    const UIMdtConfig& config() const override { return _config; }
    void setPayload(const rt::Value& payload) override { _payload = payload; }
    // A newly made screen enters by being registered. Its payload must be set before that, or the
    // first entry would be written without it.
    void onRegister() override { enterCallback(); }
    void enterCallback() override {
        journal +=
            "enter " + mediatorName() + (_payload.isNone() ? "" : " with " + _payload.text());
    }
    void exitCallback() override {
        journal += "close " + mediatorName();
        // A screen that is not permanent takes itself out of the facade, so the next entry has to
        // make it again. After the removal only static state and a local are touched, no member.
        if (!_config.isPermanentLifecycle) facade().removeMediator(mediatorName());
        // The hook is taken out before it runs, so it serves one closing only, even if it throws
        // or closes further screens itself.
        if (const auto next = std::exchange(onExit, nullptr)) next();
    }
    void resetCallback() override { journal += "reset " + mediatorName(); }

    // Static, as a test holds no pointer to the screen that a factory will make.
    static inline std::function<void()> onExit;

private:
    UIMdtConfig _config;
    rt::Value _payload;
};

MdtClass screen(const QString& name) {
    return {name, [name] { return std::make_shared<Screen>(name); }};
}

class MdtSwitchProxyTest : public testing::Test {
protected:
    MdtSwitchProxyTest() {
        facade.registerProxy(pages);
        for (const QString& name :
             {NotificationName::PAGE_ENTER, NotificationName::PAGE_BACK, NotificationName::POPUP,
              NotificationName::CLOSE_POPUP, NotificationName::MDT_RESET})
            facade.registerCommand<MdtSwitchCmd>(name);
        journal.clear();
    }
    /// What happened on the screens.
    QStringList send(const QString& request, const MdtSwitchContext::Ptr& context = nullptr) {
        // Clearing first limits the result to this one request; older entries would otherwise
        // spoil the exact comparisons.
        journal.clear();
        facade.sendNotification(request, context);
        return journal;
    }
    QStringList enter(const QString& name, const rt::Value& payload = {},
                      const QString& back = {}) {
        // Without a name the way back stays an empty MdtClass, which leaves the choice to the
        // history of pages.
        const MdtClass backMdt = back.isNull() ? MdtClass() : screen(back);
        return send(NotificationName::PAGE_ENTER,
                    MdtSwitchContext::buildInstance(screen(name), true, payload, backMdt));
    }

    rt::Facade facade;
    std::shared_ptr<MdtSwitchProxy> pages = std::make_shared<MdtSwitchProxy>();
};

}  // namespace

TEST_F(MdtSwitchProxyTest, PagesFollowEachOtherAndLeadBack) {
    EXPECT_THAT(send(NotificationName::PAGE_BACK), IsEmpty());
    EXPECT_THAT(enter("lobby"), ElementsAre("enter lobby"));
    EXPECT_THAT(enter("guest list", "unit 3"),
                ElementsAre("close lobby", "enter guest list with unit 3"));
    // The page is already the current one, so the request does nothing: it is neither closed nor
    // entered again, and "unit 4" does not reach the journal.
    EXPECT_THAT(enter("guest list", "unit 4"), IsEmpty());
    EXPECT_THAT(enter("lobby"), ElementsAre("close guest list", "enter lobby"));

    // Going back needs no class, since the history supplies the page. The context only carries a
    // payload for the page returned to.
    const auto context = MdtSwitchContext::buildInstance({}, true, "unit 5");
    EXPECT_THAT(send(NotificationName::PAGE_BACK, context),
                ElementsAre("close lobby", "enter guest list with unit 5"));
    EXPECT_EQ(pages->getLastMdtName(), "lobby");
    EXPECT_THAT(send(NotificationName::PAGE_BACK), ElementsAre("close guest list", "enter lobby"));
    EXPECT_THAT(send(NotificationName::PAGE_BACK), IsEmpty());
    EXPECT_EQ(pages->getCurtMdtName(), "lobby");
}

TEST_F(MdtSwitchProxyTest, APageMayNameWhereTheWayBackLeads) {
    enter("A");
    enter("B");
    EXPECT_THAT(enter("C", {}, "A"), ElementsAre("close B", "enter C"));
    // The last page is the one that was really shown before C, not the one named as the way back.
    EXPECT_EQ(pages->getLastMdtName(), "B");
    EXPECT_THAT(send(NotificationName::PAGE_BACK), ElementsAre("close C", "enter A"));
    // The way back from C reads A, A: the named A stands in for B, and the A entered first still
    // lies beneath it. So A is once closed and entered in favour of itself before the history
    // ends.
    EXPECT_THAT(send(NotificationName::PAGE_BACK), ElementsAre("close A", "enter A"));
    EXPECT_THAT(send(NotificationName::PAGE_BACK), IsEmpty());
}

TEST_F(MdtSwitchProxyTest, PopUpsLeaveThePageAlone) {
    enter("lobby");
    const auto panel = MdtSwitchContext::buildInstance(screen("popup panel"));
    EXPECT_THAT(send(NotificationName::POPUP, panel), ElementsAre("enter popup panel"));
    // Unlike a page, a pop-up that is already open is entered again.
    EXPECT_THAT(send(NotificationName::POPUP, panel), ElementsAre("enter popup panel"));
    EXPECT_THAT(send(NotificationName::MDT_RESET, panel), ElementsAre("reset popup panel"));
    EXPECT_EQ(pages->getCurtMdtName(), "lobby");
    EXPECT_THAT(send(NotificationName::CLOSE_POPUP, panel), ElementsAre("close popup panel"));
}

TEST_F(MdtSwitchProxyTest, WhatCannotBeEnteredClosesNothing) {
    LogCapture log(rt::LogLevel::Error);
    enter("lobby");
    const auto popup = MdtSwitchContext::buildInstance(screen("popup"));
    const auto page = MdtSwitchContext::buildInstance(screen("page"));
    // With false as second argument a screen must already be registered. "page" was refused as a
    // pop-up just before this is sent, and the expected "not found" shows that the refusal left
    // nothing registered.
    const auto absent = MdtSwitchContext::buildInstance(screen("page"), false);
    const auto unknown = MdtSwitchContext::buildInstance(MdtClass::named("nowhere"));
    EXPECT_THAT(send(NotificationName::PAGE_ENTER), IsEmpty());
    EXPECT_THAT(send(NotificationName::PAGE_ENTER, popup), IsEmpty());
    EXPECT_THAT(send(NotificationName::POPUP, page), IsEmpty());
    EXPECT_THAT(send(NotificationName::PAGE_ENTER, absent), IsEmpty());
    EXPECT_THAT(send(NotificationName::PAGE_ENTER, unknown), IsEmpty());
    // Five requests give four lines, because the one without a context is dropped silently.
    EXPECT_THAT(log.lines, ElementsAre("error: not a page: popup", "error: not a popup: page",
                                       "error: mdtEnter mediotor not found: page",
                                       "error: mdtEnter mediotor not found: nowhere"));

    enter("guest list");
    enter("detail");
    // "guest list" removed itself when "detail" was entered. With only registered screens allowed
    // there is nothing to go back to, and "detail" must stay open.
    const auto onlyRegistered = MdtSwitchContext::buildInstance({}, false);
    EXPECT_THAT(send(NotificationName::PAGE_BACK, onlyRegistered), IsEmpty());
    EXPECT_EQ(pages->getCurtMdtName(), "detail");
}

TEST_F(MdtSwitchProxyTest, APageThatLeadsElsewhereWhenItClosesHasTheLastWord) {
    enter("lobby");
    enter("player");
    // The hook runs while "player" is being closed in favour of "login". The request made inside
    // wins: "login" never enters, and "player" is not closed a second time.
    Screen::onExit = [this] {
        facade.sendNotification(NotificationName::PAGE_ENTER,
                                MdtSwitchContext::buildInstance(screen("result")));
    };
    EXPECT_THAT(enter("login"), ElementsAre("close player", "enter result"));
    EXPECT_EQ(pages->getCurtMdtName(), "result");
}

TEST_F(MdtSwitchProxyTest, APageThatFailsToCloseDoesNotKeepTheNextOneOut) {
    const auto fail = [] { throw std::runtime_error("the player cannot tidy up"); };
    enter("lobby");
    enter("player");
    Screen::onExit = fail;
    EXPECT_THAT(send(NotificationName::PAGE_BACK), ElementsAre("close player", "enter lobby"));
    // Set again because the closing of "player" has used up the hook.
    Screen::onExit = fail;
    EXPECT_THAT(enter("player"), ElementsAre("close lobby", "enter player"));
    EXPECT_EQ(testing_support::takeErrors().size(), 2);
}

TEST_F(MdtSwitchProxyTest, TheLogNamesWhatRunsInThePlayer) {
    struct Host : Screen, ISubAppHost {
        Host() : Screen(ISubAppHost::NAME) {}
        bool subAppIsRun() const override { return true; }
        QString curtRunDescription() const override { return "unit 3"; }
        void forceQuit(const std::function<void()>&) override {}
    };
    EXPECT_TRUE(pages->getCurtMdtInfo().isNull());
    enter("lobby");
    EXPECT_EQ(pages->getCurtMdtInfo(), "lobby");
    // The facade now holds a Host under this name, so the entry below uses it instead of the plain
    // Screen its factory would make. Only the Host can supply "unit 3".
    facade.registerMediator(std::make_shared<Host>());
    enter(ISubAppHost::NAME);
    EXPECT_EQ(pages->getCurtMdtInfo(), "SubAppMdt, unit 3");
}
