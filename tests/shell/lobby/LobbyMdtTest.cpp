/*
 * Drives the lobby's page as a pupil does, by taps, and reads back what is shown, which figures
 * move and where each door leads. The fixture looks at the real display tree, while news() tells
 * of pages, messages and login requests. Several tests end the session, cut the network or break
 * single answers to see how the lobby signs a pupil in again without losing the door she tapped.
 * Time is simulated: pass() and clock.advance() let it run, whereas setWallTime() makes it leap as
 * in a sleep of the tablet.
 */
#include "LobbyTest.h"
#include "clientlib/shellui/pictures/SUSkeletonMovie.h"
#include "pupil/ways/Lobby.h"
#include "pupil/ways/Scanning.h"
#include "pupil/ways/SigningIn.h"
#include "runtime/base/Device.h"
#include "shell/core/model/navigation/MdtSwitchContext.h"
#include "shell/core/view/ParentConfirmMdt.h"

using school::Fault;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

const QStringList entries = {"homework", "exercise", "errorbank", "mv", "library"};

/// Some other page.
class Elsewhere : public UIBaseMdt {
public:
    static inline const QString NAME = "Elsewhere";
    Elsewhere() : UIBaseMdt(NAME, {}, "ui_cfg/gold_panel_cfg.xml", "goldUI") {}
    void onRegister() override { showComponent(); }
};

class LobbyMdtTest : public LobbyTest {
protected:
    /// From left to right.
    QStringList row() {
        // The map sorts by the horizontal centre, so the order of the entries list doesn't matter.
        // Two entries at the same place would replace each other, and the row would come out too
        // short.
        std::map<double, QString> byPlace;
        for (const QString& name : entries)
            if (part(name)->visible()) byPlace[part(name)->getBounds().center().x()] = name;
        QStringList row;
        for (const auto& [x, name] : byPlace)
            row += name;
        return row;
    }
    QStringList moving() {
        QStringList moving;
        for (const QString& name : entries)
            if (part<shellui::SUSkeletonMovie>(name)->isPlaying()) moving += name;
        return moving;
    }
};

}  // namespace

TEST_F(LobbyMdtTest, AGuestIsWelcomedWithFourEntries) {
    enterLobby();
    // A guest has no name of his own, so his passport id is shown behind the word for guest.
    EXPECT_EQ(pupil.read("txtName"), "游客" + db().currentUserPassportId());
    EXPECT_THAT(row(), ElementsAre("homework", "exercise", "mv", "errorbank"));
    EXPECT_FALSE(part("btnScan")->visible());
    EXPECT_THAT(moving(), ElementsAre("exercise"));
    // Without a school there is no logo, and the place for it stays transparent.
    EXPECT_EQ(part("advertisment")->alpha(), 0);

    tapOn("errorbank");
    EXPECT_THAT(news(), ElementsAre("登录或注册后才能进入错题库哦"));
}

TEST_F(LobbyMdtTest, APupilSeesWhatBelongsToHerClasses) {
    enterLobby();
    signIn(WANG);
    EXPECT_EQ(pupil.read("txtName"), "王小雨");
    EXPECT_EQ(pupil.read("goldValue"), QString::number(db().currentUser()->gold));
    EXPECT_THAT(row(), ElementsAre("homework", "exercise", "errorbank", "mv", "library"));
    EXPECT_TRUE(part("btnScan")->visible());
    EXPECT_THAT(moving(), ElementsAre("homework"));
    EXPECT_EQ(part("advertisment")->alpha(), 1);

    signIn(CHEN);
    // None of her classes has a library, so the entry goes and the remaining four stand as they do
    // for a guest.
    EXPECT_THAT(row(), ElementsAre("homework", "exercise", "mv", "errorbank"));

    db().logoutCurrentUser();
    // Name and gold are emptied at once, before the next guest is signed in; that takes a while
    // longer and is waited for below.
    EXPECT_EQ(pupil.read("txtName"), "");
    EXPECT_EQ(pupil.read("goldValue"), "0");
    ASSERT_TRUE(passUntil([this] { return isSignedIn(); }));
    EXPECT_TRUE(db().currentUser()->isGuest());
}

TEST_F(LobbyMdtTest, EveryDoorLeadsToItsPlaceAndSaysWhenTheNetworkIsMissing) {
    enterLobby();
    signIn(WANG);
    ways::pointCameraAt({});
    const QString warning = "网络好像有问题，检查下网络吧！";
    const struct {
        QString control;
        QString place;
        // The videos and the user panel open without a network as well.
        bool needsNetwork = true;
    } doors[] = {
        {"homework", "exercise_list_mdt"},   {"lblHomework", "exercise_list_mdt"},
        {"errorbank", "errorbank_list_mdt"}, {"mv", "video_list_ex_mdt", false},
        {"library", "library_mdt"},          {"lblLibrary", "library_mdt"},
        {"btnScan", "qr_code_scan_mdt"},     {"reward", "class_reward_mdt"},
        {"txtName", "UserPanelMdt", false},
    };
    for (const bool hasNetwork : {true, false}) {
        setNetwork(hasNetwork);
        if (!hasNetwork) {
            // The next heartbeat says so once by itself.
            pupil.waitFor("confirmBtn", 70'000);
            tapOn("confirmBtn");
            news();
        }
        for (const auto& door : doors) {
            // Without a network "library" gives the warning and stays shut, while "mv" still leads
            // to its list.
            const bool isOpen = hasNetwork || !door.needsNetwork;
            tapOn(door.control);
            EXPECT_THAT(news(), ElementsAre(isOpen ? door.place : warning)) << door.control;
            EXPECT_FALSE(isWaiting()) << door.control;
            // Each round has to end in the open lobby: the warning and the user panel have buttons
            // of their own, and PAGE_BACK leaves the other pages.
            if (!isOpen) tapOn("confirmBtn");
            if (door.place == "UserPanelMdt") tapOn("UserPanel/btnClose");
            tablet.tell(NotificationName::PAGE_BACK);
            pass(1100);
        }
    }
}

TEST_F(LobbyMdtTest, APupilWhoseSignInExpiredIsAskedForThePassword) {
    enterLobby();
    signIn(WANG);
    // recordPw is not set here, so the lobby can't renew the session by itself and has to ask.
    db().setUnlogged();
    news();
    tapOn("homework");
    EXPECT_THAT(news(), ElementsAre("LOGIN"));
}

TEST_F(LobbyMdtTest, WhoStaysSignedInPassesEveryDoorWithoutHerPassword) {
    enterLobby();
    signIn(WANG);
    db().currentUser()->recordPw = true;
    // Slow enough that the check below still finds the silent sign-in under way.
    server.setFault("/login_by_token", Fault::delay(2000));
    // A door first, then the controls that lead from its page back to the lobby.
    const QStringList ways[] = {{"homework", "exerciseList/btnBack"},
                                {"exercise", "item_0/cover", "exerciseList/btnBack"},
                                {"errorbank", "btnBack"},
                                {"library", "libraryView/btnBack"},
                                {"reward", "classRewardList/btnBack"}};
    for (const QStringList& steps : ways) {
        // The session is ended again for every door, since the one before has renewed it.
        db().setUnlogged();
        news();
        // Tapped directly, as tapOn would let another second go by before the check.
        pupil.tap(steps.first());
        EXPECT_FALSE(pupil.canTouch("mv")) << "she is being signed in";
        for (const QString& step : steps.sliced(1))
            pupil.tap(step);
        ways::waitForLobby(pupil);
        EXPECT_TRUE(isSignedIn());
        EXPECT_FALSE(news().contains("LOGIN"));
    }
}

TEST_F(LobbyMdtTest, WhenTheSignInFailsTheDoorAsksForThePasswordAndLeadsOn) {
    enterLobby();
    signIn(WANG);
    const auto tapDoor = [this](const Fault& fault) {
        db().currentUser()->recordPw = true;
        // With recordPw set and the session ended, the tap first tries /login_by_token and so
        // meets the fault.
        db().setUnlogged();
        server.setFault("/login_by_token", fault);
        pupil.tap("homework");
    };
    // Tapping the list's back button proves that the sign-in led on to the page first asked for,
    // without a second tap on the door.
    const auto signInAndGoOn = [this] {
        ways::signIn(pupil, WANG);
        pupil.tap("exerciseList/btnBack");
        ways::waitForLobby(pupil);
    };
    // No answer, a broken one or a foreign page: in each case the password is asked for without a
    // message in between.
    for (const Fault& fault : {Fault::httpStatus(503), Fault::cut(), Fault::silence(),
                               Fault::answer("<html>Welcome to the hotel</html>")}) {
        tapDoor(fault);
        signInAndGoOn();
    }
    // This answer brings a message that has to be confirmed before the password can be entered.
    tapDoor(Fault::code("001"));
    pupil.tap("confirmBtn");
    signInAndGoOn();

    tapDoor(Fault::refuse("invalid token"));
    // Closing the login gives the door up. She is still in the lobby, and the next tap has to ask
    // again.
    pupil.tap("vantuLogin/btnClose");
    pupil.tap("homework");
    signInAndGoOn();
}

TEST_F(LobbyMdtTest, TheLobbyCanBeTouchedWhenNobodyCanBeSignedIn) {
    server.setFault("/init_guest", Fault::httpStatus(404));
    // enterLobby can't be used, as it insists on somebody being signed in.
    ASSERT_TRUE(startToFirstPage());
    pass(30'000);
    EXPECT_FALSE(isSignedIn());
    EXPECT_FALSE(isWaiting());
    EXPECT_TRUE(lobby().view()->touchable());
}

TEST_F(LobbyMdtTest, ATapIsAnsweredWhereTheNetworkWantsALoginFirst) {
    // Such networks answer any request with their own page, so the reply arrives but can't be read
    // as the school's.
    server.setFault("/init_guest", Fault::answer("<html>Welcome to the hotel</html>"));
    ASSERT_TRUE(startToFirstPage());
    const Thing message = Thing::textWith("访问出错啦");
    pupil.waitFor(message);
    tapOn("confirmBtn");
    // The first message must be gone, or the last wait would find it instead of the one that
    // answers the tap.
    pupil.waitUntilGone(message);
    tapOn("homework");
    pupil.waitFor(message);
}

TEST_F(LobbyMdtTest, AfterAVisitElsewhereTheLobbyIsAsBefore) {
    enterLobby();
    signIn(WANG);
    const auto view = lobby().view();
    facade().sendNotification(NotificationName::PAGE_ENTER,
                              MdtSwitchContext::buildInstance(MdtClass::of<Elsewhere>()));
    pass(2000);
    // The view is off the stage but not destroyed; the same object is expected back below.
    EXPECT_FALSE(view->parent());
    // Sent while the lobby is hidden, to see that the movement of its icons survives an update
    // then.
    facade().sendNotification(NotificationName::UPDATE_LOBBY_ICON_EFFECT);
    facade().sendNotification(NotificationName::PAGE_BACK);
    // The page is still changing, so touches are not yet taken.
    EXPECT_FALSE(part("btnScan")->touchable());
    pass(2000);
    EXPECT_EQ(lobby().view(), view);
    EXPECT_THAT(moving(), ElementsAre("homework"));
    EXPECT_TRUE(part("btnScan")->touchable());
}

TEST_F(LobbyMdtTest, NothingIsDrawnWhileTheFiguresRest) {
    enterLobby();
    int restingSeconds = 0;
    // Each second counts only if not a single frame was drawn in it; at least 21 of the 60 must be
    // that quiet.
    for (int second = 0; second < 60; ++second)
        if (framesDuring(1000) == 0) ++restingSeconds;
    EXPECT_GT(restingSeconds, 20);
}

TEST_F(LobbyMdtTest, TheSchoolsLogosTakeTurns) {
    enterLobby();
    std::vector<rt::Texture::Ptr> logos;
    // The different widths tell the logos apart.
    for (const int width : {100, 120, 140})
        logos.push_back(rt::Texture::fromColor(width, 40, 0));
    facade().sendNotification(NotificationName::UPDATE_SCHOOL_LOGOS,
                              rt::Value::list({logos[0], logos[1], logos[2]}));
    std::vector<double> widths;
    for (int i = 0; i < 5; ++i) {
        // A turn lasts 30 seconds and is measured in its middle, at 15, 45, 75, 105 and 135 s. The
        // fourth measurement finds the first logo again.
        clock.advance(15'000);
        widths.push_back(part("advertisment")->width());
        // Whatever its width, the logo stays centred.
        EXPECT_EQ(part("advertisment")->getBounds().center().x(), 512);
        clock.advance(15'000);
    }
    EXPECT_THAT(widths, ElementsAre(100, 120, 140, 100, 120));
    // Without a list the logos are taken away, and none may return in the two turns that follow.
    facade().sendNotification(NotificationName::UPDATE_SCHOOL_LOGOS);
    clock.advance(60'000);
    EXPECT_EQ(part("advertisment")->alpha(), 0);
}

TEST_F(LobbyMdtTest, TheGoldPanelTellsTheGoldOfTheMoment) {
    enterLobby();
    // Opened twice with different amounts, so a value kept from the first time would show.
    for (const int gold : {12, 15}) {
        db().currentUser()->gold = gold;
        tapOn("gold");
        EXPECT_EQ(pupil.read("value_gold"), QString::number(gold));
        tapOn("okBtn");
        EXPECT_FALSE(part("value_gold"));
    }
    tapOn("gold");
    news();
    tapOn("btnApiTest");
    EXPECT_THAT(news(), ElementsAre(ParentConfirmMdt::NAME)) << "only parents go on";
}

TEST_F(LobbyMdtTest, AfterALongSleepAPupilIsSignedInAnewOnceTheLobbyLiesOpen) {
    enterLobby();
    signIn(WANG);
    // Counts the sign-ins of the last 3 seconds and empties the log, so that each call tells only
    // what is new since the one before.
    const auto logins = [this] {
        pass(3000);
        const size_t count = server.requests("/login_by_token").size();
        server.clearRequests();
        return count;
    };
    const auto sleep = [&](int hours) {
        // Only the wall clock leaps, while the app's timers don't run through the hours in
        // between.
        clock.setWallTime(clock.wallTime() + hours * 3'600'000LL);
        return logins();
    };
    // Throws away what the sign-in above has left in the log.
    logins();
    server.school().pupil(WANG)->gold = 777;
    // Eleven hours are too few, and the twelfth makes it due: the time adds up over both leaps.
    EXPECT_EQ(sleep(11), 0);
    EXPECT_EQ(sleep(1), 1);
    // The new sign-in has also fetched the gold that changed meanwhile.
    EXPECT_EQ(pupil.read("goldValue"), "777");

    tapOn("goldComp");
    // An open panel puts the sign-in off but doesn't cancel it: it follows once the panel is
    // closed. The other page and the missing network are tested in the same way.
    EXPECT_EQ(sleep(12), 0);
    tapOn("goldUI/okBtn");
    EXPECT_EQ(logins(), 1);

    tablet.tell(NotificationName::PAGE_ENTER,
                MdtSwitchContext::buildInstance(MdtClass::of<Elsewhere>()));
    EXPECT_EQ(sleep(12), 0);
    tablet.tell(NotificationName::PAGE_BACK);
    EXPECT_EQ(logins(), 1);

    rt::device().hasNetwork = false;
    EXPECT_EQ(sleep(12), 0);
    rt::device().hasNetwork = true;
    EXPECT_EQ(logins(), 1) << "the Wi-Fi has woken up, too";
    EXPECT_TRUE(isSignedIn());
}

TEST_F(LobbyMdtTest, WhoseSessionEndedInALongSleepGetsInAsAtAStartOfTheApp) {
    enterLobby();
    const auto sleep = [this] {
        clock.setWallTime(clock.wallTime() + 12 * 3'600'000LL);
        // Emptied after the leap, so that only the requests made on waking are counted.
        server.clearRequests();
        pass(10'000);
    };
    // Only with recordPw does the sleep bring her back. Before it, neither case may sign her in by
    // itself.
    for (const bool staysSignedIn : {false, true}) {
        signIn(WANG);
        db().currentUser()->recordPw = staysSignedIn;
        db().setUnlogged();
        pass(10'000);
        EXPECT_FALSE(isSignedIn()) << "she may have signed in elsewhere just now";
        sleep();
        EXPECT_EQ(isSignedIn(), staysSignedIn);
    }
    db().setUnlogged();
    server.setFault("/login_by_token", Fault::cut());
    sleep();
    EXPECT_FALSE(isSignedIn());
    server.clearFaults();
    // A cut connection is tried again without another sleep or a tap.
    pass(60'000);
    EXPECT_TRUE(isSignedIn()) << "the school can be reached again";

    server.setFault("/login_by_token", Fault::refuse("no"));
    sleep();
    // A refusal is final for this waking: one request in 10 seconds and no repetition.
    EXPECT_EQ(server.requests("/login_by_token").size(), 1) << "the school has refused her";
    server.clearFaults();
    db().logoutCurrentUser();
    sleep();
    EXPECT_TRUE(db().isGuestCurrent());
}

TEST_F(LobbyMdtTest, StartedWithoutANetworkSheIsSignedInOnceThereIsOne) {
    enterLobby();
    const auto start = [this] {
        // The network has to be off before the app opens, and it comes back only after the warning
        // is closed.
        rt::device().hasNetwork = false;
        ways::openApp(tablet);
        tapOn("confirmBtn");
        EXPECT_FALSE(isSignedIn());
        rt::device().hasNetwork = true;
        pass(3000);
        EXPECT_TRUE(isSignedIn());
    };
    signIn(WANG);
    db().currentUser()->recordPw = true;
    // The app is opened anew in start(), so the changed flag has to be handed to the database
    // first.
    db().updateUser(db().currentUser());
    start();
    EXPECT_EQ(db().currentUserPassportId(), WANG);

    db().logoutCurrentUser();
    start();
    EXPECT_TRUE(db().isGuestCurrent());
}
