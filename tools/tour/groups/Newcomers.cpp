/*
 * Walks a scripted pupil through what happens around an account before any lesson: registering and
 * joining a class, completing an avatar, the parents' login and the list of users. Each tour opens
 * the app for itself, so none relies on the screen another one left. Within a tour the order is
 * fixed, because a tap or a fill works on the page that the step before it opened.
 */
#include "pupil/ways/Classes.h"
#include "pupil/ways/Parents.h"
#include "pupil/ways/Registration.h"
#include "pupil/ways/Runs.h"
#include "pupil/ways/SigningIn.h"
#include "pupil/ways/Users.h"
#include "shell/constant/NotificationName.h"
#include "shell/constant/ScreenName.h"
#include "shell/core/model/navigation/MdtSwitchContext.h"
#include "tour/Tour.h"

using namespace ways;

TOUR(Registration, "register", "guidance") {
    openApp(tablet);
    openRegistration(pupil);
    pupil.tap("ruleBtn");
    pupil.look("register-rules");
    pupil.tap("close_btn");
    chooseCharacter(pupil, "poku", "Lily");
    // The passwords differ in their last digit, 2015 against 2016, so the next picture catches the
    // form with a mismatch.
    pupil.fill("password0", "kite2015");
    pupil.fill("password1", "kite2016");
    pupil.fill("identify_code", "AB");
    pupil.look("register-password-wrong");
    pupil.tap("lastBtn");
    pupil.fill("page0/account", "小 星");
    pupil.look("register-name-wrong");
    registerPupil(tablet);

    pupil.tap("signinBtn");
    pupil.waitToTouch("btnSkip");
    pupil.look("guidance");
    searchClass(pupil, "20010007");
    pupil.look("guidance-ended-class");
    joinClass(pupil, "10030201");
    pupil.look("guidance-complete");
}

TOUR(CompleteAvatar, "avatar") {
    openAppAs(tablet, "20150008");
    pupil.waitFor("completeAvatar");
    pupil.look("avatar");
    completeAvatar(pupil);
}

TOUR(Parents, "parents") {
    openApp(tablet);
    openLogin(pupil);
    turnToParents(pupil);
    pupil.look("parents");
    openAuthorizePage(pupil, "btnWeiboLogin");
    pupil.look("parents-weibo");
    pupil.tap("webViewUI/btnClose");
    openAuthorizePage(pupil, "btnQQLogin");
    pupil.look("parents-qq");
    authorize(pupil, "13900000002");
    pupil.waitFor("selectChildren");
    pupil.look("parents-children");
}

TOUR(Users, "users") {
    openApp(tablet);
    // A guest has no account tab that leads there.
    tablet.tell(NotificationName::PAGE_ENTER,
                MdtSwitchContext::buildInstance(MdtClass::named(ScreenName::USER_LIST)));
    pupil.waitToTouch("UserList/btnAdd");
    pupil.look("users-nobody");
    pupil.tap("btnBack");
    // The first picture of the list was taken before any sign-in. These five accounts sign in one
    // after another so that the second one has users to show.
    for (const char* account : {"20150001", "20150002", "20150003", "20150004", "20150005"})
        signInAtOnce(tablet, account);
    waitForLobby(pupil);
    openUserList(tablet);
    pupil.look("users");
}
