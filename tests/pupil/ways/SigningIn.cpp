/*
 * Takes a scripted pupil from a newly opened app through the login panel. The ways build on one
 * another: openAppAs chains opening, panel and sign-in, signIn fills the fields before it presses
 * the button, and signInAsChild adds the choice of a child.
 */
#include "pupil/ways/SigningIn.h"

namespace ways {

void openAppAs(Tablet& tablet, const QString& account) {
    openApp(tablet);
    openLogin(tablet.pupil);
    signIn(tablet.pupil, account);
}

void openLogin(Pupil& pupil) {
    // A guest who wants to see her mistakes is asked to sign in.
    pupil.tap("errorbank");
    pupil.waitFor("btnLoginBlue");
    pupil.look("login-asked-for");
    pupil.tap("btnLoginBlue");
    pupil.waitFor("vantuLogin");
    pupil.look("login");
}

void fillLogin(Pupil& pupil, const QString& account, const QString& password) {
    pupil.fill("pidInput", account);
    pupil.fill("pwInput", password);
    pupil.look("login-filled");
}

void signIn(Pupil& pupil, const QString& account, const QString& password) {
    fillLogin(pupil, account, password);
    // The panel of the children has a btnLogin too, so the path names the panel.
    pupil.tap("vantuLogin/btnLogin");
    pupil.waitUntilGone("vantuLogin");
}

void signInAsChild(Pupil& pupil, const QString& phone, int child) {
    signIn(pupil, phone);
    pupil.waitFor("selectChildren");
    pupil.look("login-children");
    // Counted from 0: child 1 taps "child_1", the second one.
    pupil.tap("child_" + QString::number(child));
    pupil.look("login-child-chosen");
    pupil.tap("selectChildren/btnLogin");
    pupil.waitUntilGone("selectChildren");
}

}  // namespace ways
