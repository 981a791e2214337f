/*
 * Covers registering, joining classes, the parents' login, several users on one tablet, and
 * rewards; the seed's parity often decides how far she is led.
 */
#include "pupil/ways/Classes.h"
#include "pupil/ways/Parents.h"
#include "pupil/ways/Registration.h"
#include "pupil/ways/Runs.h"
#include "pupil/ways/SigningIn.h"
#include "pupil/ways/Users.h"
#include "restless/Place.h"

using namespace ways;

PLACE(registration) {
    openApp(tablet);
    openRegistration(pupil);
    // Odd seeds leave her at the form as it opens; even ones go on to the character and the
    // passwords.
    if (seed % 2) return;
    chooseCharacter(pupil);
    fillPasswords(pupil, pictureCode(tablet));
}

PLACE(newcomer) {
    // Odd seeds skip the registration and open the app with an existing account.
    if (seed % 2) return openAppAs(tablet, "20150008");
    openApp(tablet);
    openRegistration(pupil);
    registerPupil(tablet);
    pupil.tap("signinBtn");
    pupil.fill("classNoInput", "10030201");
}

PLACE(parents) {
    openApp(tablet);
    openLogin(pupil);
    turnToParents(pupil);
    if (seed % 2) openAuthorizePage(pupil, "btnWeiboLogin");
}

PLACE(users) {
    // They sign in one after another on the same tablet before the user list is opened; 20150005
    // is the last.
    for (const char* account : {"20150001", "20150002", "20150005"})
        signInAtOnce(tablet, account);
    waitForLobby(pupil);
    openUserList(tablet);
}

PLACE(classes) {
    signInAtOnce(tablet);
    waitForLobby(pupil);
    openClassList(tablet);
    if (seed % 2) return;
    pupil.tap("btnAddPrivateClass");
    searchClass(pupil, "20010003");
}

PLACE(rewards) {
    signInAtOnce(tablet, seed % 2 ? "20150001" : "");
    openRewards(pupil);
}
