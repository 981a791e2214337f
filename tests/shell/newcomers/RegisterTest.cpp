/*
 * Walks through registration from the first step to the lobby, and through the character panel
 * that an account without a character meets at login. The tests act on the tablet as a child
 * would, then compare the screen, the pupil held by the school server and the one that user()
 * returns. Faults set on single server paths show that a failed step can be repeated. A guest
 * keeps her number when she registers, whereas registering beside a signed-in pupil makes a new
 * account.
 */
#include "pupil/ways/Registration.h"
#include "runtime/text/TextField.h"
#include "shell/newcomers/NewcomerTest.h"

using namespace ways;

namespace {

class RegisterTest : public NewcomerTest {
protected:
    void open() {
        openApp(tablet);
        openRegistration(pupil);
    }
};

}  // namespace

TEST_F(RegisterTest, AGuestKeepsHerAccountAndIsGuidedIntoHerClass) {
    open();
    logEverything();
    const QString guest = user()->passportId;
    EXPECT_EQ(registerPupil(tablet), guest);
    EXPECT_EQ(pupil.read("page2/password"), NEW_PASSWORD);
    pupil.tap("signinBtn");

    // Only the character picked during registration appears. The server holds the same choice as
    // type 2 below.
    pupil.waitFor("avatar_2");
    EXPECT_FALSE(pupil.sees("avatar_1"));
    // A wrong class number comes first, to show that the error leaves the search usable for the
    // right one.
    searchClass(pupil, "20010002");
    pupil.waitToRead("txt_error_info", "您输入的不是正确的班级号！");
    joinClass(pupil, "10030201");
    pupil.tap("guidanceUI/btnOk");
    waitForLobby(pupil);

    const school::Pupil& known = *server.school().pupil(guest);
    EXPECT_EQ(known.name, "小星星");
    EXPECT_EQ(known.type, 2);
    EXPECT_EQ(known.clazzs, std::vector{1});
    EXPECT_EQ(known.passwordHash, server.school().hashPassword(NEW_PASSWORD));
    const QString written = logs();
    EXPECT_TRUE(written.contains("New_Tutor_Done"));
    EXPECT_FALSE(written.contains(NEW_PASSWORD));

    // Opened again, the app signs her in without a typed password, and the finished guidance does
    // not come back.
    openApp(tablet);
    waitForSignIn(guest);
    EXPECT_EQ(user()->getAvatarName(), "小星星");
    EXPECT_FALSE(pupil.sees("guidanceUI"));
}

TEST_F(RegisterTest, BesideAPupilItMakesANewAccountAndLeadsToItsLogin) {
    inLobbyAs(WANG);
    tablet.tell(NotificationName::LOGIN);
    pupil.tap("vantuLogin/btnRegister");
    passParentGate(pupil);
    const QString account = registerPupil(tablet);
    EXPECT_NE(account, WANG);
    pupil.tap("signinBtn");
    // The login already holds the new account, so only the password has to be typed.
    pupil.waitToRead("pidTxt", account);
    pupil.fill("pwInput", NEW_PASSWORD);
    pupil.tap("vantuLogin/btnLogin");
    skipGuidance(pupil);
    EXPECT_EQ(user()->passportId, account);
    EXPECT_EQ(server.school().pupil(WANG)->name, "王小雨");
}

TEST_F(RegisterTest, TheFirstStepWantsACharacterANameAndTheAgreement) {
    open();
    const auto mayGoOn = [this] { return pupil.canTouch("page0/nextBtn"); };
    pupil.fill("account", "Lily");
    EXPECT_FALSE(mayGoOn());
    pupil.tap("umo");
    EXPECT_TRUE(mayGoOn());
    // Nine characters break the limit of eight, and an underscore breaks the rule on letters. An
    // empty name gets the hint about the length.
    for (const auto& [name, hint] : {std::pair{"", "最多8个字哦~"},
                                     {"a_b", "只能输入中英文和数字哦~"},
                                     {"123456789", "最多8个字哦~"}}) {
        pupil.fill("account", name);
        EXPECT_EQ(pupil.read("note_str"), hint);
        EXPECT_FALSE(mayGoOn()) << name;
    }
    // Exactly eight characters, all of them allowed, so the checks made while typing pass. The
    // name is refused only after nextBtn is tapped.
    pupil.fill("account", "一二三四五六老师");
    // The agreement begins ticked. This tap takes it off, the double tap below leaves it off, and
    // the single tap after that puts it back.
    pupil.tap("auto_signin_box");
    EXPECT_FALSE(mayGoOn());
    pupil.tap("ruleBtn");
    const auto rules = pupil.waitFor<rt::TextField>("rules/text");
    EXPECT_NEAR(rules->textBounds().bottom(), rules->height(), 20);  // no empty board at their end
    pupil.tap("close_btn");
    pupil.doubleTap("auto_signin_box");
    EXPECT_FALSE(mayGoOn());
    pupil.tap("auto_signin_box");

    pupil.tap("page0/nextBtn");
    EXPECT_EQ(dismissPanel(), "昵称不可包含非法字符哦！");
    pupil.wait(1000);
    // The refused name is still in the field, so the button stays locked until she changes it.
    EXPECT_FALSE(mayGoOn());
}

TEST_F(RegisterTest, TheSecondStepMarksWhatIsWrong) {
    open();
    chooseCharacter(pupil);
    // Names the visible marks in the fixed order of this list, which is why the expected strings
    // below must keep that order.
    const auto marks = [this] {
        QStringList shown;
        for (const char* name : {"note_str0", "note_str1", "wrong_str", "note_id", "right_symbol0",
                                 "right_symbol1", "wrong_symbol0", "wrong_symbol1"})
            if (pupil.sees(name)) shown += name;
        return shown.join(' ');
    };
    // Each row holds the first password, the second, the picture code and the marks expected. Four
    // characters are too few and five are enough; a code of three letters is marked, but an empty
    // one is not. In the last row the first field has to cut 30 letters to 20, or the two
    // passwords would differ.
    const QStringList cases[] = {
        {"abcd", "", "", "note_str0 wrong_symbol0"},
        {"abcde", "abcdf", "ABCD", "wrong_str right_symbol0 wrong_symbol1"},
        {"abcde", "abcde", "ABC", "note_id right_symbol0 right_symbol1"},
        {"abcde", "abcde", "", "right_symbol0 right_symbol1"},
        // The login takes no more than 20 characters.
        {QString(30, 'a'), QString(20, 'a'), "", "right_symbol0 right_symbol1"}};
    for (const QStringList& typed : cases) {
        pupil.fill("password0", typed[0]);
        pupil.fill("password1", typed[1]);
        pupil.fill("identify_code", typed[2]);
        EXPECT_EQ(marks(), typed[3]);
        // Even the rows without a complaint keep the button locked, because they have no code yet.
        EXPECT_FALSE(pupil.canTouch("page1/nextBtn"));
    }
    // Going back and forth clears the marks but keeps the picture: one image request is counted so
    // far.
    pupil.tap("lastBtn");
    pupil.tap("page0/nextBtn");
    pupil.waitToTouch("lastBtn");
    EXPECT_EQ(marks(), "");
    EXPECT_EQ(server.requests("/register_code_image").size(), 1u);

    fillPasswords(pupil, "0000");
    pupil.tap("page1/nextBtn");
    pupil.waitFor("note_id");
    pupil.tap("identify_note");
    // The code is read after the tap on identify_note, since a new picture makes the former code
    // useless. The count of two below shows that exactly one more was fetched.
    pupil.fill("identify_code", pictureCode(tablet));
    pupil.tap("page1/nextBtn");
    pupil.waitFor("signinBtn");
    EXPECT_EQ(server.requests("/register_code_image").size(), 2u);
}

TEST_F(RegisterTest, AfterAnyBadAnswerSheCanTryAgain) {
    open();
    logEverything();
    chooseCharacter(pupil);
    fillPasswords(pupil, pictureCode(tablet));
    // The fields are filled once, before the loop. Each round taps the same button again, so a
    // failure must neither empty them nor lock it.
    for (const Fault& fault : {Fault::code("002"), Fault::refuse("no"), Fault::content("{}"),
                               Fault::answer("<html>"), Fault::silence()}) {
        server.setFault("/register_by_guest", fault);
        pupil.tap("page1/nextBtn");
        EXPECT_EQ(dismissPanel(), "访问出错啦, 过两分钟再试下~");
    }
    // The answer is held back for five seconds, and she leaves the page while the call is under
    // way.
    server.setFault("/register_by_guest", Fault::delay(5000));
    pupil.tap("page1/nextBtn");
    tablet.tell(NotificationName::PAGE_BACK);
    waitForLobby(pupil);
    EXPECT_FALSE(logs().contains(NEW_PASSWORD));
    EXPECT_TRUE(isInLobby(pupil));
}

TEST_F(RegisterTest, ASlowBeginningDoesNotSpoilTheCode) {
    openApp(tablet);
    server.setFault("/register_token", Fault::delay(15'000).once());
    openRegistration(pupil);
    chooseCharacter(pupil);
    // Twenty seconds outlast the fifteen by which the token is delayed, so the code is read after
    // the late token has come.
    pupil.wait(20'000);
    fillPasswords(pupil, pictureCode(tablet));
    pupil.tap("page1/nextBtn");
    pupil.waitFor("signinBtn");
}

TEST_F(RegisterTest, AnAccountWithoutACharacterGetsOneBeforeItIsSignedIn) {
    inLobbyAs(WANG);
    tablet.tell(NotificationName::LOGIN);
    signIn(pupil, "20150008");
    pupil.fill("completeAvatar/account", "小龙");
    EXPECT_FALSE(pupil.canTouch("completeAvatar/okBtn"));
    pupil.tap("completeAvatar/umo");

    // Only the first attempt is refused. The panel has to stay open with its entries, so that
    // completing it again signs her in.
    server.setFault("/init_avatar", Fault::refuse("no").once());
    pupil.tap("completeAvatar/okBtn");
    dismissPanel();
    completeAvatar(pupil);
    waitForSignIn("20150008");
    EXPECT_EQ(server.requests("/init_avatar").back().fields["avatar_type"].text(), "4");
    EXPECT_EQ(user()->type, 4);
    EXPECT_EQ(user()->avatarName, "小龙");
    EXPECT_FALSE(isWaiting());
}

TEST_F(RegisterTest, AnErrorOfTheServerIsToldAlsoOverAGuestsLobby) {
    openApp(tablet);
    tablet.tell(NotificationName::LOGIN);
    signIn(pupil, "20150008");
    server.setFault("/verify_name", Fault::code("001").once());
    pupil.tap("completeAvatar/umo");
    pupil.fill("completeAvatar/account", "小龙");
    pupil.tap("completeAvatar/okBtn");
    EXPECT_EQ(dismissPanel(), "访问出错啦, 过两分钟再试下~");
    // Within a minute of the last one she would be told like a pupil.
    pupil.wait(60'000);
    // The character is stored before this call fails. The login ends with her still a guest, and
    // the second login meets no character panel.
    server.setFault("/course_list", Fault::code("001").once());
    completeAvatar(pupil);
    EXPECT_EQ(dismissPanel(), "登录出错啦，请检查一下网络再试吧~");
    EXPECT_TRUE(user()->isGuest());
    tablet.tell(NotificationName::LOGIN);
    signIn(pupil, "20150008");
    waitForSignIn("20150008");
}

TEST_F(RegisterTest, ALoginThatExpiresBeforeTheCharacterIsChosenLeavesTheWayFree) {
    openApp(tablet);
    // The first round starts from a guest's lobby, the second from that of a signed-in pupil.
    for (const QString& former : {QString(), WANG}) {
        if (!former.isEmpty()) inLobbyAs(former);
        tablet.tell(NotificationName::LOGIN);
        signIn(pupil, "20150008");
        pupil.waitToTouch("completeAvatar/umo");
        server.school().sessions.end("20150008");
        // Nothing is tapped meanwhile: the app has to notice by itself that the session has ended,
        // and close the panel.
        pupil.wait(200'000);
        EXPECT_EQ(dismissPanel(), "你的登录失效了，请重新登录！");
        pupil.wait(1000);
        EXPECT_TRUE(isInLobby(pupil));
    }
}

/// A link can open the login over either screen.
TEST_F(RegisterTest, APupilWhoSignsInMeanwhileKeepsHerNameAndCharacter) {
    open();
    chooseCharacter(pupil);
    tablet.tell(NotificationName::LOGIN);
    signIn(pupil, WANG);
    waitForSignIn(WANG);
    // The registration was begun as a guest and goes on after WANG has signed in. It has to make
    // an account of its own instead of turning hers into the new one.
    fillPasswords(pupil, pictureCode(tablet));
    pupil.tap("page1/nextBtn");
    pupil.waitToTouch("signinBtn");
    EXPECT_NE(pupil.read("page2/account"), WANG);

    tablet.tell(NotificationName::LOGIN);
    signIn(pupil, "20150008");
    pupil.waitToTouch("completeAvatar/umo");
    tablet.tell(NotificationName::LOGIN);
    // A second login fails over the open character panel. The name and character chosen afterwards
    // must still not be written to WANG, who is signed in underneath.
    fillLogin(pupil, "20150008", "wrong");
    pupil.tap("vantuLogin/btnLogin");
    pupil.waitFor("tipError");
    pupil.tap("vantuLogin/btnClose");
    completeAvatar(pupil);
    EXPECT_EQ(server.school().pupil(WANG)->name, "王小雨");
}
