/*
 * Brings the app to its first page, then puts it into the background, moves its clock, presses the
 * back key or hands it links. The results are read from proxies, from the display list and from
 * `watch`, which records notifications in order as strings such as "LOGIN login_vantu". The two
 * tests that follow a link through a start close the running app first, because the link has to be
 * there before the first page is.
 */
#include "runtime/app/Application.h"
#include "runtime/app/Dialogs.h"
#include "runtime/base/Device.h"
#include "shell/constant/BackgroundDef.h"
#include "shell/core/model/config/EnvProxy.h"
#include "shell/core/model/database/DBProxy.h"
#include "shell/core/model/navigation/MdtSwitchContext.h"
#include "shell/core/view/KidoraMdt.h"
#include "shell/core/view/UIBaseMdt.h"
#include "testing/AppTest.h"

using testing::ElementsAre;
using testing::IsEmpty;
using Names = NotificationName;

namespace {

/// What happens to the running app from outside.
class LifeTest : public testing_support::AppTest {
protected:
    // ASSERT_TRUE cannot be used in a constructor because it returns from the function. A failed
    // start is therefore recorded here, and the test body runs all the same.
    LifeTest() { EXPECT_TRUE(startToFirstPage()); }
    rt::Application& device = rt::application();
};

/// Made of what the app ships with.
class SecondPage : public UIBaseMdt {
public:
    static inline const QString NAME = "second page";
    SecondPage()
        : UIBaseMdt(NAME,
                    {.isPermanentLifecycle = false, .backgournd = BackgroundDef::BG_ERRORBANK},
                    "ui_cfg/gold_panel_cfg.xml", "goldUI") {}
    void onRegister() override { showComponent(); }
};

constexpr qint64 hour = 3'600'000;

}  // namespace

TEST_F(LifeTest, TheAppRestsInTheBackground) {
    device.deactivate();
    EXPECT_EQ(screen.frameRate(), 0);
    EXPECT_FALSE(screen.isRendering());
    // The clock moves between the two calls by this step alone, so the duration noted on
    // activation has to be exactly 5000.
    clock.advance(5000);
    device.activate();
    EXPECT_EQ(screen.frameRate(), 50);
    EXPECT_TRUE(screen.isRendering());
    EXPECT_EQ(facade().proxy<EnvProxy>()->lastClientDeactiveDuration, 5000);
}

TEST_F(LifeTest, TheVersionIsCheckedAgainAfterHalfADay) {
    const auto version = facade().mediator<KidoraMdt>()->versionVo();
    const auto checks = watch({Names::CHECK_VERSION, Names::CHECK_VERSION_UPDATE});
    // Puts the last check `after` milliseconds into the past, or into the future if the value is
    // negative, and returns what the app notifies on coming back. The list is returned as a copy,
    // because the next call clears it.
    const auto comeBack = [&](qint64 after) {
        checks->clear();
        version->latestVersion = "1.0.5";
        version->lastCheckDate = clock.now().addMSecs(-after);
        device.deactivate();
        device.activate();
        return *checks;
    };
    EXPECT_THAT(comeBack(11 * hour), IsEmpty());
    EXPECT_THAT(comeBack(12 * hour), ElementsAre("CHECK_VERSION"));
    EXPECT_TRUE(version->lockScreenDuringUpdateCheck);
    EXPECT_THAT(comeBack(-12 * hour), ElementsAre("CHECK_VERSION")) << "the clock was set back";
    // With a forced upgrade already known, one hour is enough to bring it up again, whereas 11
    // hours led to nothing without it.
    version->hasUpdate = version->forceUpgrade = true;
    EXPECT_THAT(comeBack(hour), ElementsAre("CHECK_VERSION_UPDATE"));
}

TEST_F(LifeTest, APupilGoesThroughPagesIntoTheBackgroundAndOut) {
    const rt::Lifetime life;
    int exits = 0;
    device.on(rt::Application::EXITING, life, [&] { ++exits; });
    // The back key opens a question in an alert. 取消 keeps the app running and 确认 lets it exit, and
    // either answer has to close the alert.
    const auto answerBackKey = [this](const char* answer) {
        pupil.pressBack();
        pupil.tap(answer);
        EXPECT_FALSE(rt::dialogs::isAlertOpen());
    };

    facade().sendNotification(Names::PAGE_ENTER,
                              MdtSwitchContext::buildInstance(MdtClass::of<SecondPage>()));
    // The app is put away right after the page was asked for, before it has loaded. The five
    // seconds that follow would reveal a page that goes on loading in the background.
    device.deactivate();
    pass(5000);
    EXPECT_FALSE(pupil.sees("okBtn")) << "it loads when the pupil comes back";
    device.activate();
    pupil.waitFor("okBtn");
    EXPECT_FALSE(pupil.sees("lblHomework"));

    facade().sendNotification(Names::SHOW_PARENT_CONFIRM, rt::Value::callback([] {}));
    pupil.waitFor("touchArea");
    answerBackKey("取消");
    EXPECT_EQ(exits, 0);
    // The gate has to outlast the cancelled exit, since it is this tap that closes it.
    pupil.tap("touchArea");
    EXPECT_FALSE(pupil.sees("touchArea"));

    facade().sendNotification(Names::PAGE_BACK);
    pupil.waitFor("lblHomework");
    EXPECT_FALSE(pupil.sees("okBtn"));
    answerBackKey("确认");
    EXPECT_EQ(exits, 1);
    close();
    EXPECT_EQ(screen.stage()->numChildren() + screen.nativeStage()->numChildren(), 0);
}

TEST_F(LifeTest, OnlyTheAccountOfTheLinkIsSignedOut) {
    const auto database = facade().proxy<DBProxy>();
    const auto logins = watch({Names::LOGIN});
    // A link is followed only with its scheme and from=reset. The pupil is signed out only if the
    // decoded passport_id is hers: 2015%30001 becomes 20150001, because %30 is a zero, while
    // 20150001%27 ends in an apostrophe and does not match.
    const struct {
        const char* link;
        bool opensLogin;
        bool staysSignedIn;
    } cases[] = {
        {"kidora://from=other&passport_id=20150001", false, true},
        {"from=reset&passport_id=20150001", false, true},
        {"kidora://from=reset&passport_id=20150002", true, true},
        {"kidora://from=reset&passport_id=20150001%27", true, true},
        {"kidora://from=reset", true, true},
        {"kidora://from=reset&passport_id=2015%30001", true, false},
    };
    for (const auto& [link, opensLogin, staysSignedIn] : cases) {
        // A fresh user for each case keeps a sign-out from carrying over into the next one.
        const auto pupil = std::make_shared<User>();
        pupil->passportId = "20150001";
        pupil->logged = true;
        database->exchangeUser(pupil);
        logins->clear();
        device.invoke({link});
        EXPECT_EQ(*logins == QStringList{"LOGIN login_vantu"}, opensLogin) << link;
        EXPECT_EQ(pupil->logged, staysSignedIn) << link;
    }
}

TEST_F(LifeTest, ALinkThatOpensTheAppIsFollowedFromItsFirstPage) {
    close();
    // The link is kept before the app starts to listen. The expected order shows that the first
    // page is entered before the login page is opened over it.
    device.keepForListener({"kidora://from=reset"});
    start();
    const auto steps = watch({Names::PAGE_ENTER, Names::LOGIN});
    pass(3000);
    EXPECT_THAT(*steps, ElementsAre("PAGE_ENTER", "LOGIN login_vantu"));
}

TEST_F(LifeTest, ATapOnTheIconDuringTheStartLeavesTheLinkToBeFollowed) {
    close();
    start();
    const auto logins = watch({Names::LOGIN});
    device.invoke({"kidora://from=reset"});
    // An invocation without arguments must not replace the link that is still waiting.
    device.invoke({});
    pass(3000);
    EXPECT_THAT(*logins, ElementsAre("LOGIN login_vantu"));
}

TEST_F(LifeTest, PagesLieBetweenBackgroundAndPopUps) {
    const auto root = KidoraFacade::rootView();
    // Children of the root from back to front: 0 holds the background, 1 the pages and 2 the
    // pop-ups.
    const auto layer = [&](int index) {
        return std::dynamic_pointer_cast<rt::Sprite>(root->getChildAt(index));
    };
    EXPECT_EQ(layer(0)->numChildren(), 1);
    EXPECT_EQ(layer(2)->numChildren(), 1);

    const auto page = std::make_shared<rt::Sprite>();
    const auto lobby = layer(1)->getChildAt(0);
    facade().sendNotification(Names::ADD_PAGE_VIEW, page);
    // The lobby is already in the layer. Adding it again moves it to the top instead of listing it
    // twice, so `page` now comes first.
    facade().sendNotification(Names::ADD_PAGE_VIEW, lobby);
    EXPECT_THAT(layer(1)->children(), ElementsAre(page, lobby));
    facade().sendNotification(Names::REMOVE_PAGE_VIEW, page);
    // Removing a page that has already gone changes nothing.
    facade().sendNotification(Names::REMOVE_PAGE_VIEW, page);
    EXPECT_THAT(layer(1)->children(), ElementsAre(lobby));
    facade().sendNotification(Names::REMOVE_COMMON_PAGES);
    EXPECT_EQ(layer(1)->numChildren(), 0);
    EXPECT_EQ(layer(0)->numChildren(), 1);
}
