/*
 * Checks signing in, switching, logging out and guests against a school server whose answers can
 * be made to fail or come late. A test starts an action on LoginProxy or DBProxy, lets the calls
 * run with settle, finish or wait, and compares three views: the current user of the tablet, the
 * pupil that the server sees, and what the screen was asked to show. These must agree after each
 * step, also when answers overtake one another. Faults stay in force until cleared unless marked
 * once, so tests that loop over them have to clear them.
 */
#include "AccountTest.h"
#include "shell/core/controller/CheckUserCmd.h"

using school::Fault;
using testing::Contains;
using testing::HasSubstr;

class LoginTest : public AccountTest {
protected:
    // One way to sign in. path is the call that it begins with, which lets a test make exactly
    // that call fail.
    struct Way {
        const char* name;
        const char* path;
        QString passportId;  // empty: a guest
        std::function<void()> start;
    };
    // The lambdas use after, which is declared further down and initialised later. That works
    // because they read it when start is called, not when this list is built.
    const std::vector<Way> ways = {
        {"password", "/login", BEN, [this] { login->userLoginWithPW(typed(BEN), after); }},
        {"phone", "/login_by_mobile", "20150006",
         [this] { login->userLoginWithPhoneNum("13800000004", typed("20150006"), false, after); }},
        {"parent", "/login_by_mobile", BEN,
         [this] {
             // The parent's phone and password lead to the same pupil as the password way, so no
             // further account arises.
             login->userLoginWithPhoneNum("13900000002", typed(BEN, "parent123"), true, after);
         }},
        {"oauth", "/login_by_zel_oauth", "20150003",
         [this] { login->userLoginWithZelOauth("qq-li", "qq", typed("20150003"), after); }},
        {"token", "/login_by_token", BEN,
         [this] { login->userAutoLogin(typed(BEN), after, after); }},
        {"guest", "/init_guest", "", [this] { db->checkGuest(after); }},
    };
    /// The tablet gets a token for that pupil, whose session then ends.
    void signInBefore(const QString& passportId) {
        // A failed ASSERT leaves only this helper, and the calling test goes on. setUnlogged ends
        // the session but leaves the stored token, which the token way depends on.
        ASSERT_TRUE(signIn(passportId));
        db->setUnlogged();
        outcomes.clear();
        screen->seen.clear();
    }

    QStringList outcomes;
    // A null failure means success. Tests compare the whole list, so a callback that comes twice
    // or not at all shows up as well.
    const LoginProxy::After after = [this](const KidoraErrorEvent::Ptr& failure) {
        outcomes += failure ? failure->reason : "signed in";
    };
};

TEST_F(LoginTest, EveryWayInMakesThatPupilTheCurrentUser) {
    const testing_support::LogCapture log;
    // Collects what must not get into the log: the typed passwords, the hash and, added below, the
    // tokens of each sign-in.
    QStringList secrets = {"hello123", "parent123", server.school().hashPassword("hello123")};
    for (const char* scheme : {"http", "https"}) {
        useScheme(scheme);
        signInBefore(BEN);
        for (const Way& way : ways) {
            SCOPED_TRACE(std::string(scheme) + " " + way.name);
            outcomes.clear();
            way.start();
            EXPECT_TRUE(screen->isWaiting);
            ASSERT_TRUE(settle());
            const User::Ptr user = db->currentUser();
            ASSERT_TRUE(user && user->logged);
            // A guest's id is given by the server and not known beforehand, so here only the kind
            // of user is checked.
            if (way.passportId.isEmpty())
                EXPECT_TRUE(user->isGuest());
            else
                EXPECT_THAT(outcomes, testing::ElementsAre("signed in"));
            EXPECT_TRUE(way.passportId.isEmpty() || way.passportId == user->passportId);
            EXPECT_EQ(pupilOnServer(), user->passportId);
            EXPECT_EQ(user->city, "南京");
            secrets += {service->requestToken(), service->getLoginToken(user->passportId)};
            EXPECT_EQ(db->checkPassportIdExistence(user->passportId)->avatarName, user->avatarName);
        }
    }
    for (const QString& secret : secrets) {
        // filter looks for substrings, and an empty one would match all lines; this check tells a
        // missing token from a leaked one.
        EXPECT_FALSE(secret.isEmpty());
        EXPECT_EQ(log.lines.filter(secret), QStringList());
    }
    // The pupils BEN, 20150006 and 20150003 and one guest. The second scheme signs in the same
    // guest again instead of adding another.
    EXPECT_EQ(db->quantityOfUsers(), 4);
    db->findLastUser();
    EXPECT_TRUE(db->currentUser()->isGuest());
}

/// Whatever step fails and however, the screen is free again, and the former pupil still learns in
/// the own name.
TEST_F(LoginTest, AFailedLoginLeavesTheFormerPupilAlone) {
    const std::pair<const char*, Fault> faults[] = {
        {"error", Fault::httpStatus(500)},     {"refusal", Fault::refuse("no")},
        {"central error", Fault::code("001")}, {"expired", Fault::code("002")},
        {"kicked away", Fault::code("003")},   {"cut", Fault::cut()},
        {"silence", Fault::silence()},         {"hotel", Fault::answer("<html>Welcome</html>")},
        {"empty object", Fault::answer("{}")},
    };
    // The token way needs a token for BEN, so he signs in first. AMY then takes the place of the
    // former pupil.
    signInBefore(BEN);
    ASSERT_TRUE(signIn(AMY));
    const QString amysToken = service->requestToken();
    std::vector<std::pair<Way, QString>> steps;
    for (const Way& way : ways)
        steps.emplace_back(way, way.path);
    // Two ways are also broken at a later call, when the first answer has already arrived. That
    // makes 8 steps with 9 faults each, 72 cases, less the two skipped below.
    steps.emplace_back(ways.front(), "/login_info_all_in_one");
    steps.emplace_back(ways.back(), "/login_by_token");
    for (const auto& [way, path] : steps) {
        for (const auto& [name, fault] : faults) {
            SCOPED_TRACE(std::string(way.name) + path.toStdString() + " " + name);
            // This call goes with Amy's own login, which would really be over.
            const bool isAboutAmy = fault.errorCode == "002" || fault.errorCode == "003";
            if (path == "/init_guest" && isAboutAmy) continue;
            server.setFault(path, fault);
            way.start();
            ASSERT_TRUE(settle());
            server.clearFaults();
            EXPECT_EQ(db->currentUserPassportId(), AMY);
            EXPECT_TRUE(db->currentUser()->logged);
            // A later request must still carry Amy's own token, not one that the failed login
            // received or cleared.
            EXPECT_EQ(service->requestToken(), amysToken);
            EXPECT_FALSE(outcomes.contains("signed in"));
        }
    }
    EXPECT_EQ(db->checkPassportIdExistence(AMY)->avatarName, "王小雨");
    // BEN and AMY only: no failed login or guest has left a row behind.
    EXPECT_EQ(db->quantityOfUsers(), 2);
}

TEST_F(LoginTest, ARefusedLoginAsksForWhatIsMissing) {
    login->userLoginWithPW(typed(AMY, "wrong"), after);
    ASSERT_TRUE(settle());
    EXPECT_EQ(outcomes, QStringList(LoginProxy::FAIL_REASON_WRONG_PASSWD));
    // A wrong password is reported through the callback alone, without opening another dialog.
    EXPECT_EQ(screen->seen, QStringList());

    // Never signed in here, and signed out by the server.
    for (const bool hasToken : {false, true}) {
        if (hasToken) signInBefore(AMY);
        server.school().sessions.end(AMY);
        screen->seen.clear();
        login->userAutoLogin(typed(AMY));
        ASSERT_TRUE(settle());
        EXPECT_EQ(screen->seen, QStringList("LOGIN verify_pw"));
        // In the second round a token was stored, but the server has ended its session. The
        // refused token must not remain, or the next automatic login would fail the same way.
        EXPECT_EQ(service->getLoginToken(AMY), hasToken ? "" : QString());
    }

    // The code concerns whoever is signed in, and nobody is.
    signInBefore(BEN);
    server.setFault("/login_by_token", Fault::code("003"));
    login->userAutoLogin(typed(BEN), after, after);
    EXPECT_TRUE(settle());
    server.clearFaults();

    db->checkGuest();
    ASSERT_TRUE(settle());
    const QString guest = db->currentUserPassportId();
    // The guest's session is gone on the server, yet checkLastUser must bring back the same guest
    // rather than create a new one.
    server.school().sessions.end(guest);
    db->checkLastUser();
    ASSERT_TRUE(settle());
    EXPECT_EQ(db->currentUserPassportId(), guest);
    EXPECT_EQ(pupilOnServer(), guest);
}

TEST_F(LoginTest, OnlyTheLastOfTwoLoginsCounts) {
    for (const char* path : {"/login", "/login_info_all_in_one"}) {
        outcomes.clear();
        // Only the first call to this path is late. Without once, the second login would be held
        // up too, as it also fetches /login_info_all_in_one.
        server.setFault(path, Fault::delay(5000).once());
        login->userLoginWithPW(typed(AMY), after);
        // Makes sure that the first login is really under way at this call before the second one
        // starts.
        ASSERT_TRUE(finish([&] { return !server.requests(path).empty(); }));
        login->userLoginWithPhoneNum("13800000004", typed("20150006"), false, after);
        ASSERT_TRUE(settle());
        // Outlasts the delay of 5000, so the late answer has arrived by now and could have done
        // its damage. Only the second login may have called back, and AMY must not have got a row.
        wait(10'000);
        EXPECT_EQ(outcomes, QStringList("signed in"));
        EXPECT_EQ(db->currentUserPassportId(), "20150006");
        EXPECT_EQ(pupilOnServer(), "20150006");
        EXPECT_EQ(db->currentUser()->avatarName, "陈思语");
        EXPECT_FALSE(db->checkPassportIdExistence(AMY));
        server.clearRequests();
        db->logoutCurrentUser();
    }
}

TEST_F(LoginTest, AGuestOnTheWayDoesNotTakeThePlaceOfAPupil) {
    // In the first case the guest's call is slow and the pupil overtakes it; in the second the
    // guest is asked for while the pupil's login is pending. The pupil must win both times.
    const std::pair<const char*, bool> cases[] = {{"/init_guest", true}, {"/login", false}};
    for (const auto& [slowCall, isGuestFirst] : cases) {
        SCOPED_TRACE(slowCall);
        server.setFault(slowCall, Fault::delay(5000).once());
        if (isGuestFirst) db->checkGuest();
        login->userLoginWithPW(typed(AMY), after);
        if (!isGuestFirst) db->checkGuest();
        wait(10'000);
        EXPECT_EQ(db->currentUserPassportId(), AMY);
        EXPECT_EQ(pupilOnServer(), AMY);
        EXPECT_FALSE(screen->isWaiting);
        db->logoutCurrentUser();
    }
    EXPECT_EQ(outcomes, QStringList({"signed in", "signed in"}));
}

TEST_F(LoginTest, ASwitchedUserLearnsInTheOwnNameOrInNone) {
    for (const char* scheme : {"http", "https"}) {
        useScheme(scheme);
        for (const QString& id : {AMY, BEN}) {
            const User::Ptr user = typed(id);
            // Only AMY lets the tablet remember her login. The switches below depend on this
            // difference.
            user->recordPw = id == AMY;
            login->userLoginWithPW(user);
            ASSERT_TRUE(settle());
        }
        db->switchUser(db->checkPassportIdExistence(AMY));
        // Checked before settle: the former pupil's session must end at once, so nothing done
        // meanwhile counts for the wrong pupil.
        EXPECT_EQ(pupilOnServer(), "nobody");
        ASSERT_TRUE(settle());
        EXPECT_EQ(pupilOnServer(), AMY);

        db->switchUser(db->checkPassportIdExistence(BEN));
        ASSERT_TRUE(settle());
        EXPECT_EQ(db->currentUserPassportId(), BEN);
        // BEN becomes the current user but is not signed in, as recordPw is false, and the server
        // must not take him for AMY.
        EXPECT_FALSE(db->currentUser()->logged);
        EXPECT_EQ(pupilOnServer(), "nobody");

        ASSERT_TRUE(signIn(BEN));
        db->logoutCurrentUser();
        EXPECT_EQ(pupilOnServer(), "nobody");
    }
}

TEST_F(LoginTest, APasswordLoginKeepsWhatTheTabletRemembers) {
    ASSERT_TRUE(signIn(AMY));
    const User::Ptr before = db->currentUser();
    // These settings differ from what a fresh login would bring, so the second sign-in shows
    // whether it overwrites them. Gold is the opposite case and must come from the server.
    before->bgSound = false;
    before->ignoreWifiWarn = true;
    before->setLastMvInfo("11", "song");
    ASSERT_TRUE(db->updateUser(before));
    ASSERT_TRUE(signIn(AMY));
    const User::Ptr user = db->findUser(before->id);
    EXPECT_FALSE(user->bgSound);
    EXPECT_TRUE(user->ignoreWifiWarn);
    EXPECT_EQ(user->getLastMvInfo(), QStringList({"11", "song"}));
    EXPECT_EQ(user->gold, server.school().pupil(AMY)->gold);
    EXPECT_EQ(db->quantityOfUsers(), 1);
}

TEST_F(LoginTest, APupilWithoutAvatarIsAskedForOneFirst) {
    const auto avatar = std::make_shared<User>();
    avatar->passportId = NEW_PUPIL;
    avatar->avatarName = "小天";
    avatar->type = 3;
    ASSERT_TRUE(signIn(AMY));
    const auto startAndComplete = [&] {
        screen->seen.clear();
        login->userLoginWithPW(typed(NEW_PUPIL), after);
        ASSERT_TRUE(settle());
        // The login stops half-way: the server already has the new pupil's session and the class
        // list is empty, but AMY stays the current user until the avatar is registered.
        EXPECT_EQ(screen->seen, QStringList("POPUP"));
        EXPECT_EQ(classes->numOfAllCla(), 0);
        EXPECT_EQ(pupilOnServer(), NEW_PUPIL);
        EXPECT_EQ(db->currentUserPassportId(), AMY);
        login->registerInitAvatarHandler(avatar);
        ASSERT_TRUE(settle());
    };
    // Both lists are fetched after the avatar. If either is refused, everything goes back to AMY:
    // current user, session on the server and her two classes.
    for (const char* path : {"/clazz_list", "/course_list"}) {
        SCOPED_TRACE(path);
        server.setFault(path, Fault::refuse("no"));
        startAndComplete();
        server.clearFaults();
        EXPECT_EQ(screen->seen, QStringList({"POPUP", "SHOW_MSG_PANEL"}));
        EXPECT_EQ(db->currentUserPassportId(), AMY);
        EXPECT_EQ(pupilOnServer(), AMY);
        EXPECT_EQ(classes->numOfAllCla(), 2);
    }
    // The location is dispensable, so its failure must not stop the login.
    server.setFault("/ip2location", Fault::refuse("no"));
    startAndComplete();
    EXPECT_EQ(db->currentUserPassportId(), NEW_PUPIL);
    EXPECT_EQ(db->currentUser()->getAvatarName(), "小天");
    EXPECT_TRUE(db->currentUser()->logged);
    EXPECT_EQ(outcomes, QStringList());
}

TEST_F(LoginTest, AnAvatarThatComesLateIsNotTheNextPupils) {
    ASSERT_TRUE(signIn(AMY));
    const User::Ptr amy = db->currentUser();
    server.school().pupil(AMY)->gold = 777;
    QString outcome;
    const auto refresh = [&] {
        outcome.clear();
        login->toUpdateAvatar([&] { outcome = "done"; }, [&](const auto&) { outcome = "failed"; });
    };
    refresh();
    ASSERT_TRUE(finish([&] { return !outcome.isEmpty(); }));
    EXPECT_EQ(outcome, "done");
    EXPECT_EQ(db->findUser(amy->id)->gold, 777);

    server.school().pupil(AMY)->gold = 888;
    // The answer for AMY arrives after BEN has signed in. It must be reported as failed, and the
    // 888 must reach neither his record nor hers, which keeps 777.
    server.setFault("/avatar", Fault::delay(20'000).once());
    refresh();
    ASSERT_TRUE(signIn(BEN));
    ASSERT_TRUE(finish([&] { return !outcome.isEmpty(); }));
    EXPECT_EQ(outcome, "failed");
    EXPECT_EQ(db->findUser(amy->id)->gold, 777);
    EXPECT_NE(db->currentUser()->gold, 888);
    EXPECT_EQ(db->checkPassportIdExistence(BEN)->avatarName, "李子涵");
}

TEST_F(LoginTest, AFailingServerIsNotAskedForGuestsAgainAndAgain) {
    db->checkGuest();
    ASSERT_TRUE(settle());
    for (const char* path : {"/init_guest", "/login_by_token", "/login_info_all_in_one"}) {
        SCOPED_TRACE(path);
        server.clearRequests();
        screen->seen.clear();
        server.setFault(path, Fault::code("001"));
        db->checkGuest();
        ASSERT_TRUE(settle());
        wait(50'000);
        // Over the whole 50 seconds at most two guests may be requested, however often the login
        // fails, and the pupil sees one message, not one for each attempt.
        EXPECT_LE(server.requests("/init_guest").size(), 2u);
        EXPECT_EQ(screen->seen.filter("MSG_PANEL").size(), 1);
        EXPECT_TRUE(settle());
        server.clearFaults();
        wait(20'000);
    }
}

TEST_F(LoginTest, AGuestStaysUntilItRegisters) {
    db->checkGuest();
    ASSERT_TRUE(settle());
    const User::Ptr guest = db->currentUser();
    // Neither call affects a guest, and a state meant for another id is ignored: the very same
    // object stays current and logged in.
    db->setUnlogged();
    db->logoutCurrentUser();
    db->updateCurtGuestState("another", "小红", 3);
    EXPECT_EQ(db->currentUser(), guest);
    EXPECT_TRUE(guest->logged && guest->isGuest());

    // With the right id the guest becomes an ordinary account. The logout that had no effect
    // before now works, and findLastUser brings nobody back.
    db->updateCurtGuestState(guest->passportId, "小红", 3);
    const User::Ptr stored = db->findUser(guest->id);
    EXPECT_EQ(stored->getAvatarName(), "小红");
    EXPECT_EQ(stored->getAvatarType(), 3);
    EXPECT_TRUE(stored->recordPw);
    db->logoutCurrentUser();
    db->findLastUser();
    EXPECT_FALSE(db->currentUser());
}

TEST_F(LoginTest, ChecksThatSomebodyIsSignedIn) {
    for (const QString& name :
         {NotificationName::COMMAND_CHECK_USER, NotificationName::COMMAND_CHECK_LAST_USER})
        facade.registerCommand<CheckUserCmd>(name);
    int continued = 0;
    const auto check = [&](const QString& name) {
        continued = 0;
        screen->seen.clear();
        // The callback counts how often the caller may go on; "verify_pw" is handed through to the
        // login dialog, where it can be seen.
        facade.sendNotification(name, rt::Value::callback([&] { ++continued; }), "verify_pw");
        ASSERT_TRUE(settle());
    };
    check(NotificationName::COMMAND_CHECK_USER);
    EXPECT_TRUE(db->currentUser()->isGuest());
    // The first check only provides a guest and does not continue. The caller goes on when it asks
    // again and somebody is signed in.
    EXPECT_EQ(continued, 0);
    check(NotificationName::COMMAND_CHECK_USER);
    EXPECT_EQ(continued, 1);

    ASSERT_TRUE(signIn(AMY));
    db->setUnlogged();
    check(NotificationName::COMMAND_CHECK_USER);
    EXPECT_EQ(screen->seen, QStringList("LOGIN verify_pw"));
    check(NotificationName::COMMAND_CHECK_LAST_USER);
    EXPECT_THAT(screen->seen, Contains("LOGIN verify_pw"));
    // With recordPw the last user is signed in again without a dialog. Even then the callback is
    // not run.
    db->currentUser()->recordPw = true;
    check(NotificationName::COMMAND_CHECK_LAST_USER);
    EXPECT_TRUE(db->currentUser()->logged);
    EXPECT_EQ(continued, 0);
}
