/*
 * Plays a pupil or guest who uses the user panel and the pages it opens: account, settings,
 * password, feedback, classes, network test and QR code. The scripted pupil taps and reads what is
 * on the screen, while faults set on the school server delay, refuse or garble its answers.
 * Afterwards the tests check the screen, the stored users, the requests the server received and
 * the pages opened in the browser. Many of them switch pupils in between, because settings and
 * late answers must stay with the one they belong to.
 */
#include "clientlib/qrcode/BarcodeScanner.h"
#include "pupil/ways/Classes.h"
#include "pupil/ways/Lists.h"
#include "pupil/ways/Registration.h"
#include "pupil/ways/Runs.h"
#include "pupil/ways/Shell.h"
#include "pupil/ways/SigningIn.h"
#include "pupil/ways/UserPanel.h"
#include "pupil/ways/Users.h"
#include "runtime/app/Application.h"
#include "runtime/base/Directories.h"
#include "runtime/controls/Toggle.h"
#include "runtime/data/Database.h"
#include "shell/constant/ScreenName.h"
#include "shell/core/model/account/ClassesProxy.h"
#include "shell/core/model/database/DBProxy.h"
#include "shell/core/model/navigation/MdtSwitchContext.h"
#include "shell/core/model/resources/SoundProxy.h"
#include "shell/register/NicknameField.h"
#include "shell/userPanel/FeedBackMdt.h"
#include "shell/userPanel/SubInfoMdt.h"
#include "shell/userPanel/UserQRCodeMdt.h"
#include "testing/AppTest.h"

#include <QUrlQuery>

using namespace ways;
using school::Fault;

namespace {

// There must be a current user, since the pointer is not checked. The reference leads to the live
// object, so tests can set its flags directly.
User& user() {
    return *shell<DBProxy>().currentUser();
}

class UserPanel : public testing_support::AppTest {
protected:
    void open(const QString& account = "20150001") {
        signInAtOnce(tablet, account);
        openUserPanel(pupil);
    }
    // The switch is looked up inside the named part, because the panel has several of the same
    // type.
    bool isOn(const QString& toggle) {
        return pupil.waitFor<rt::ToggleSwitch>(Thing::of<rt::ToggleSwitch>().in(toggle))
            ->isSelected();
    }
};

TEST(LevelBar, IsFullOnlyWhenTheLevelIs) {
    // Level 1 is full at 30 points: 15 give 0.5. With 29 the quotient would be about 0.967, but
    // the bar stops at 0.95 until the level is complete. Too little experience for the level gives
    // 0, and so does level 0.
    const std::vector<std::tuple<int, int, double>> cases{{1, 15, 0.5},  {1, 29, 0.95}, {1, 30, 1},
                                                          {5, 600, 0.4}, {5, 10, 0},    {0, 5, 0}};
    for (const auto& [level, experience, ratio] : cases)
        EXPECT_DOUBLE_EQ(SubInfoMdt::levelProgress(level, experience), ratio) << experience;
}

TEST_F(UserPanel, ShowsHerAccountAndAfterLoggingOutTheGuestsThreeTabs) {
    open();
    EXPECT_EQ(pupil.read("txtPID"), "20150001");
    EXPECT_EQ(pupil.read("txtClassName"), "三年级二班");
    EXPECT_EQ(pupil.read("txtClassNo"), "10030201");
    EXPECT_FALSE(pupil.sees("linkLog"));
    // A guest has no login tab, so the settings tab has to move up into this place.
    const QRectF secondSlot = pupil.areaOf("btn_login");
    openTab(pupil, "setting");
    closeUserPanel(pupil);

    logOut(pupil);
    openUserPanel(pupil);
    EXPECT_EQ(pupil.waitFor<rt::TextField>("txtGuestName")->text(),
              "昵    称：游客" + user().passportId);
    EXPECT_FALSE(pupil.sees("btn_login") || pupil.sees("infoPanel") || pupil.sees("loginPanel"));
    EXPECT_EQ(pupil.areaOf("btn_setting"), secondSlot);

    pupil.tap("btnToLogin");
    signIn(pupil, "20150002");
    openUserPanel(pupil);
    EXPECT_EQ(pupil.read("nameTxt"), "李子涵");
}

TEST_F(UserPanel, WhoSwitchesToAPupilWhoHasLoggedOutNeedsHerPassword) {
    openAppAs(tablet);
    logOut(pupil);
    openLogin(pupil);
    signIn(pupil, "20150002");
    // She logged out herself, so the switch leads to the password field and she is not signed in
    // before the password was accepted.
    switchTo(tablet, "20150001");
    pupil.waitToRead("pidTxt", "20150001");
    EXPECT_FALSE(user().logged);
    pupil.fill("pwInput", PASSWORD);
    pupil.tap("vantuLogin/btnLogin");
    waitForLobby(pupil);
    EXPECT_TRUE(user().logged);

    // The second pupil was only switched away from. Her `logged` flag is still set, and she gets
    // to the lobby without a password.
    switchTo(tablet, "20150002");
    waitForLobby(pupil);
    EXPECT_TRUE(user().logged) << "who has not logged out";
}

TEST_F(UserPanel, SheHearsThatLoggingOutCouldNotBeStored) {
    openAppAs(tablet);
    openUserPanel(pupil);
    openTab(pupil, "login");
    // A second connection to the app's own database adds a trigger that aborts each update of
    // appconfig. Logging out then fails while it is being stored, and the pupil has to be told.
    rt::Database(rt::directoryPath(rt::Directory::ApplicationStorage) + "/dorvi.db")
        .execute(
            "CREATE TRIGGER full BEFORE UPDATE ON appconfig"
            " BEGIN SELECT RAISE(ABORT, 'disk full'); END");
    pupil.tap("btnDel");
    pupil.waitFor(Thing::textWith("退出登录没能保存"));
}

TEST_F(UserPanel, AfterLoggingOutHerSchoolLeavesTheLobbyThoughNoGuestCanCome) {
    openAppAs(tablet);
    // Both parts must be there first, or their absence at the end would prove nothing.
    pupil.waitFor("advertisment");
    EXPECT_TRUE(pupil.sees("library"));
    // The guest who would follow her cannot be created. What belongs to her school must disappear
    // all the same.
    server.setFault("/init_guest", school::Fault::cut());
    openUserPanel(pupil);
    openTab(pupil, "login");
    pupil.tap("btnDel");
    pupil.waitFor("msgUI");
    EXPECT_FALSE(pupil.sees("library") || pupil.sees("advertisment"));
}

TEST_F(UserPanel, ComesBackAfterSheHasJoinedAClass) {
    signInAtOnce(tablet, "20150002");
    // With an empty class list the panel offers to join a class.
    shell<ClassesProxy>().clearClassList();
    openUserPanel(pupil);
    pupil.tap("btnJoinClass");
    pupil.waitUntilGone("UserPanel");
    joinClass(pupil, "20010003");
    pupil.waitToTouch("UserPanel/btnClassroom");
}

TEST_F(UserPanel, HerClassesLeadBackToIt) {
    signInAtOnce(tablet);
    openClassList(tablet);
    pupil.tap("classListUI/btnClose");
    pupil.waitToTouch("UserPanel/btnClassroom");
    EXPECT_FALSE(pupil.sees("classListUI"));
}

TEST_F(UserPanel, APupilWhoIsSignedOutSignsInAgainWithHerPasswordUnlessSheStaysSignedIn) {
    signInAtOnce(tablet);
    // She is signed out behind the panel's back, without the steps of logging out, so she remains
    // the current user and the panel offers the link.
    user().logged = false;
    openUserPanel(pupil);
    EXPECT_FALSE(pupil.sees("classView"));
    pupil.tap("linkLog");
    pupil.waitToRead("pidTxt", "20150001");
    pupil.fill("pwInput", "hello123");
    pupil.tap("vantuLogin/btnLogin");
    waitForLobby(pupil);
    openUserPanel(pupil);
    EXPECT_FALSE(pupil.sees("linkLog"));
    EXPECT_EQ(pupil.read("txtClassName"), "三年级二班");
    pupil.tap("UserPanel/btnClose");

    // With recordPw set, the same link leads straight to the lobby and asks for no password.
    user().recordPw = true;
    user().logged = false;
    openUserPanel(pupil);
    pupil.tap("linkLog");
    waitForLobby(pupil);
    EXPECT_TRUE(user().logged);
}

TEST_F(UserPanel, GoesWithAllThatItOpensWhenAnotherPupilComesByALink) {
    // Either button opens something on top of the panel. After the change of pupil, neither that
    // nor the panel may be left.
    for (const char* button : {"btnQRCode", "btnClassroom"}) {
        open();
        pupil.tap(button);
        pupil.wait(1000);
        // The link reaches the app while it is running and names another pupil, who then has to
        // enter her password.
        rt::application().invoke({"kidora://from=reset&passport_id=20150002"});
        pupil.waitToRead("pidTxt", "20150002");
        pupil.fill("pwInput", PASSWORD);
        pupil.tap("vantuLogin/btnLogin");
        waitForLobby(pupil);
        for (const char* panel : {"UserPanel", "qrCodeImg", "classListUI"})
            EXPECT_FALSE(pupil.sees(panel)) << panel << " after " << button;
    }
    openUserPanel(pupil);
    EXPECT_EQ(pupil.read("nameTxt"), "李子涵");
}

TEST_F(UserPanel, AGuestRegistersBehindTheGate) {
    open("");
    const QString guest = user().passportId;
    pupil.tap("btnToRegister");
    // The wait gives the page time to appear, so its absence shows that the gate holds it back.
    pupil.wait(1000);
    EXPECT_FALSE(pupil.sees("registerPage"));
    passParentGate(pupil);
    pupil.waitUntilGone("UserPanel");
    // Registering turns the guest into a pupil under the same passport id.
    EXPECT_EQ(registerPupil(tablet), guest);
}

TEST_F(UserPanel, WithNobodyItShowsTheGuestsTabsAndSavesNothing) {
    signInAtOnce(tablet);
    // The answer for the new guest takes 8 seconds. Until then there is no current user at all,
    // which is the state this test needs.
    server.setFault("/init_guest", Fault::delay(8000));
    shell<DBProxy>().logoutCurrentUser();
    // Logging out leaves a waiting display while the guest is fetched. It is closed by message,
    // and the panel is opened the same way instead of from the lobby.
    tablet.tell(NotificationName::CLOSE_WAITING);
    tablet.tell(NotificationName::POPUP,
                MdtSwitchContext::buildInstance(MdtClass::named(ScreenName::USER_PANEL)));
    EXPECT_EQ(pupil.waitFor<rt::TextField>("txtGuestName")->text(), "昵    称：游客");
    openTab(pupil, "setting");
    EXPECT_TRUE(isOn("wifiWarnToggle"));
    pupil.tap("wifiWarnToggle");
    pupil.tap("bgToggle");
    // If the guest had arrived by now, the taps would have changed his settings and the test would
    // prove nothing.
    ASSERT_FALSE(shell<DBProxy>().currentUser());
    const User::Ptr former = shell<DBProxy>().checkPassportIdExistence("20150001");
    // Both switches were tapped, yet the pupil who left keeps her values.
    EXPECT_TRUE(former->bgSound && !former->ignoreWifiWarn);
}

TEST_F(UserPanel, RatingOpensTheBrowser) {
    open();
    openTab(pupil, "about");
    pupil.tap("btnScore");
    pupil.waitUntilGone("UserPanel");
    ASSERT_EQ(tablet.browsed.size(), 1);
    EXPECT_TRUE(tablet.browsed[0].endsWith(
        "/app_redirect?platform=vantu&app=com.vantu.dorvi.vorizeviz&method=comment"))
        << tablet.browsed[0];
}

TEST_F(UserPanel, SheRenamesHerselfWithANewValidNameOnly) {
    open();
    // Her present name is refused like an empty one. Nine letters are too many, while the name
    // accepted below has eight characters; the underscore and the space are not valid.
    const std::vector<std::pair<QString, QString>> refused{
        {"", NicknameField::ERROR_TIP_MAX},
        {"a_b", NicknameField::ERROR_TIP_VALID},
        {"王小雨", NicknameField::ERROR_TIP_MAX},
        {"a b", NicknameField::ERROR_TIP_VALID},
        {"abcdefghi", NicknameField::ERROR_TIP_MAX}};
    for (const auto& [name, hint] : refused) {
        pupil.fill("nameInput", name);
        EXPECT_EQ(pupil.read("nameTip"), hint) << name;
        EXPECT_FALSE(pupil.canTouch("btnSave")) << name;
    }

    // Only the first request is refused. The field then returns to the old name, and the second
    // attempt reaches the server.
    server.setFault("/avatar_edit", Fault::refuse("no").once());
    rename(pupil, "Rain");
    pupil.waitFor(Thing::text("出错了，无法操作哦！"));
    answerPanel(pupil);
    EXPECT_EQ(pupil.waitFor<rt::TextInput>("nameInput")->text(), "王小雨");

    rename(pupil, "小雨Rain88");
    pupil.waitToRead("userUI/txtName", "小雨Rain88");
    EXPECT_FALSE(pupil.sees("btnSave"));
    // The new name must have arrived in three places: on the screen, at the server and in the
    // database.
    EXPECT_EQ(server.requests("/avatar_edit").back().fields["name"].text(), "小雨Rain88");
    EXPECT_EQ(shell<DBProxy>().findUser(user().id)->avatarName, "小雨Rain88");
}

TEST_F(UserPanel, ALateAnswerDoesNotRenameTheNextPupil) {
    open();
    server.setFault("/avatar_edit", Fault::delay(5000));
    rename(pupil, "Rain");
    // This lets the request leave before the pupil changes. The answer comes after 5 seconds, when
    // another is signed in, and the following 6 seconds cover it.
    pass(200);
    signInAtOnce(tablet, "20150002");
    pass(6000);
    EXPECT_EQ(user().avatarName, "李子涵");
}

TEST_F(UserPanel, HerSwitchesSurviveARestartAndAreHersAlone) {
    openAppAs(tablet);
    openUserPanel(pupil);
    openTab(pupil, "setting");
    pupil.tap("bgToggle");
    pupil.tap("wifiWarnToggle");
    EXPECT_FALSE(shell<SoundProxy>().appBgSoundOn());

    // The app starts anew, so the switches shown from here on come from the database.
    openApp(tablet);
    openUserPanel(pupil);
    openTab(pupil, "setting");
    EXPECT_FALSE(isOn("bgToggle"));
    EXPECT_TRUE(isOn("effectToggle"));
    EXPECT_FALSE(isOn("wifiWarnToggle"));
    closeUserPanel(pupil);

    open("20150002");
    openTab(pupil, "setting");
    EXPECT_TRUE(isOn("bgToggle") && isOn("wifiWarnToggle"));
    // Opening the settings of the second pupil must not have written her values over those of the
    // first.
    EXPECT_FALSE(shell<DBProxy>().checkPassportIdExistence("20150001")->bgSound);
}

TEST_F(UserPanel, ThePasswordPageOpensBehindTheGateAndItsTokenIsInNoLog) {
    open();
    openTab(pupil, "login");
    server.setFault("/get_login_token", Fault::refuse("no").once());
    pupil.tap("btnChange");
    pupil.waitFor(Thing::textWith("连接出错啦"));
    answerPanel(pupil);

    // The capture begins before the token is requested, so it covers the request, its answer and
    // the opening of the browser.
    const testing_support::LogCapture log;
    // The token contains & and =, which would split the address into further parameters. Encoded,
    // it becomes s3cret%26x%3D1.
    server.setFault("/get_login_token", Fault::content(R"("s3cret&x=1")"));
    pupil.tap("btnChange");
    // The browser must stay closed until the gate has been passed.
    EXPECT_TRUE(tablet.browsed.isEmpty());
    passParentGate(pupil);
    pupil.waitUntilGone("UserPanel");
    EXPECT_THAT(tablet.browsed.value(0).toStdString(),
                testing::HasSubstr("passport_id=20150001&mobile_login_token=s3cret%26x%3D1&"));
    EXPECT_THAT(log.lines.filter("s3cret"), testing::IsEmpty());
}

TEST_F(UserPanel, FeedbackIsKeptUntilItWasSent) {
    open();
    openFeedback(pupil);
    // She touches the field but writes nothing, so submitting shows the error and sends no
    // request.
    pupil.tap("suggestInput");
    pupil.tap("btn_submit");
    pupil.waitFor("contentError");
    EXPECT_TRUE(server.requests("/customer_feedback").empty());

    pupil.tap("suggestInput");
    pupil.type("你好");
    EXPECT_FALSE(pupil.sees("contentError"));
    // After the refusal the text must still be in the field, so that she can submit it again.
    server.setFault("/customer_feedback", Fault::refuse("no").once());
    pupil.tap("btn_submit");
    pupil.waitFor(Thing::text(FeedBackMdt::MSG_SEND_FAIL));
    answerPanel(pupil);
    EXPECT_EQ(pupil.read("txt_num"), "3/250") << "with the tab that came when she left the field";

    pupil.tap("btn_submit");
    waitForLobby(pupil);
    const rt::Value sent = server.requests("/customer_feedback").back().fields;
    // The text is sent percent-encoded as UTF-8: the tab as %09, then three bytes for each of the
    // two characters.
    EXPECT_EQ(sent["content"].text(), "%09%E4%BD%A0%E5%A5%BD");
    EXPECT_EQ(sent["passport_id"].text(), "20150001");

    openUserPanel(pupil);
    openFeedback(pupil);
    // Once it was sent, the form is empty when it is opened again.
    EXPECT_EQ(pupil.read("txt_num"), "0/250");
}

class NetworkTest : public UserPanel {
protected:
    /// The one record of the test that reaches the collector.
    rt::Value record() {
        rt::Value found;
        // The record may be nested at any depth of the batch, so the search goes through all list
        // items and members. It recognises the record by its test_session.
        const std::function<void(const rt::Value&)> search = [&](const rt::Value& value) {
            if (value.isObject() && value.has("test_session")) found = value;
            std::ranges::for_each(value.items(), search);
            for (const auto& member : value.members())
                search(member.second);
        };
        // The records travel with a later batch, so the search is repeated until one request
        // contains it.
        pupil.waitUntil("the record is sent", [&] {
            for (const school::Request& request : server.requests("/data_array"))
                search(request.fields);
            return found.isObject();
        });
        return found;
    }
};

TEST_F(NetworkTest, ReachesAllServersOfTheSchoolAndLeadsToTheHelpPage) {
    signInAtOnce(tablet);
    openNetworkTest(pupil);
    pupil.tap("webApiTestView/confirmBtn");
    pupil.waitUntilGone("webApiTestView");
    EXPECT_EQ(record()["test_result"].text(), "成功：8,失败：0") << record()["event_data"].text();
    // value(0) gives an empty text if no page was opened, so the test then fails in its
    // expectations instead of breaking off.
    const QUrlQuery query{QUrl(tablet.browsed.value(0))};
    EXPECT_EQ(query.queryItemValue("passportId"), "20150001");
    // The help page gets the same session as the record, which lets the two be matched.
    EXPECT_EQ(query.queryItemValue("test_session"), record()["test_session"].text());
}

TEST_F(NetworkTest, GoesOnAfterEachKindOfFailure) {
    signInAtOnce(tablet);
    // Four of the eight checks fail, each in another way: a refusal sent with status 200, a
    // missing file, a page of the wrong content and no answer at all. The others must still be
    // carried out.
    server.setFault("all_in_one.conf.json", Fault::answer(R"({"status": false})"));
    server.setFault("_2x.zip", Fault::httpStatus(404));
    server.setFault("/module.txt", Fault::answer("<html>"));
    server.setFault("/crossdomain.xml", Fault::silence().once());
    openNetworkTest(pupil);
    pupil.waitFor("webApiTestView/confirmBtn");
    EXPECT_EQ(record()["test_result"].text(), "成功：4,失败：4");
    const QStringList lines = record()["event_data"].text().split('\n');
    // A line ends with the duration, the HTTP status and the body. An answer of 200 can still be a
    // failure, and the 404 has "null" for its body.
    EXPECT_TRUE(lines.value(0).endsWith(R"(ms|200|{"status": false}])")) << lines.value(0);
    EXPECT_TRUE(lines.value(1).endsWith("ms|404|null]")) << lines.value(1);
}

TEST_F(NetworkTest, AsksBeforeItIsBrokenOff) {
    signInAtOnce(tablet);
    // The third check hangs for 10 seconds, so the test is closed in the middle, with two
    // successes counted.
    server.setFault("/module.txt", Fault::delay(10'000));
    openNetworkTest(pupil);
    pupil.tap("webApiTestView/btnClose");
    answerPanel(pupil, "okBtn");
    pupil.waitUntilGone("webApiTestView");
    // The delayed answer arrives within this time. It must neither change the counts nor set off
    // the next check.
    pass(15'000);
    EXPECT_EQ(record()["event_type"].text(), "test_cancel");
    EXPECT_EQ(record()["test_result"].text(), "成功：2,失败：0");
    EXPECT_TRUE(server.requests("/crossdomain.xml").empty());
}

class OwnCode : public testing_support::DrawingTest {
protected:
    QStringList scanScreen() {
        pupil.waitToTouch("touchArea");
        // The code is read from the drawn picture, so colours and contrast are tested too. The
        // screen has to be ready first, hence the wait for touchArea.
        return BarcodeScanner().scan(screen.snapshot());
    }
    // The tablet must be declared before `pupil`, which refers to a member of it.
    scripted::Tablet tablet{clock};
    scripted::Pupil& pupil = tablet.pupil;
};

TEST_F(OwnCode, CanBeScannedOffTheScreenInEveryColour) {
    signInAtOnce(tablet);
    openUserPanel(pupil);
    pupil.tap("btnQRCode");
    EXPECT_EQ(scanScreen(), QStringList{"pupil/20150001"});

    // Neither a stay in the background nor a tap beside the touch area may close the code.
    pupil.goToBackground();
    pupil.comeBack();
    pupil.tap(QPointF(50, 50));
    EXPECT_TRUE(pupil.sees("qrCodeImg"));
    pupil.wait(600);

    // The button has shown one kind of code; the other types are opened by message. Types 3 and 5
    // get a blank as text, types 2 and 4 the word "null". Both count as no text, so the default
    // code is drawn.
    for (int type = 2; type <= 5; ++type) {
        pupil.tap("touchArea");
        pupil.waitUntilGone("qrCodeImg");
        tablet.tell(NotificationName::POPUP, MdtSwitchContext::buildInstance(
                                                 MdtClass::of<UserQRCodeMdt>(), true,
                                                 rt::Value::list({type, type % 2 ? " " : "null"})));
        EXPECT_EQ(scanScreen(), QStringList{UserQRCodeMdt::DEFAULT_QRCODE}) << type;
    }
}

}  // namespace
