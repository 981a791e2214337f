/*
 * Registers a guest in two steps, character and passwords, and reads the new account number from
 * the third page. openRegistration leads there from the lobby, and registerPupil does the rest.
 * The picture code is not read off the screen but looked up at the school. completeAvatar serves
 * the separate popup of an account that lacks a character.
 */
#include "pupil/ways/Registration.h"

namespace ways {

void openRegistration(Pupil& pupil) {
    pupil.tap("errorbank");
    pupil.tap("msgUI/btnRegister");
    pupil.waitToTouch("registerPage/umo");
    pupil.look("register");
}

void chooseCharacter(Pupil& pupil, const QString& who, const QString& name) {
    pupil.tap("movie_box/" + who);
    pupil.fill("page0/account", name);
    pupil.look("register-character");
    pupil.tap("page0/nextBtn");
    pupil.waitFor("codePicture");
    pupil.look("register-password");
}

QString pictureCode(Tablet& tablet) {
    tablet.pupil.waitFor("codePicture");
    // The school keeps the code under the visitor's cookie. The latest request for a picture
    // belongs to the one now shown, and waiting for the picture makes sure that there is such a
    // request.
    const QString visitor = tablet.server.requests("/register_code_image").back().cookie;
    return tablet.server.school().registrations.at(visitor).code;
}

void fillPasswords(Pupil& pupil, const QString& code) {
    pupil.fill("password0", NEW_PASSWORD);
    pupil.fill("password1", NEW_PASSWORD);
    pupil.fill("identify_code", code);
}

QString registerPupil(Tablet& tablet) {
    Pupil& pupil = tablet.pupil;
    chooseCharacter(pupil);
    // The code exists once the second step has asked for its picture, so chooseCharacter must come
    // first.
    fillPasswords(pupil, pictureCode(tablet));
    pupil.look("register-password-filled");
    pupil.tap("page1/nextBtn");
    pupil.waitToTouch("signinBtn");
    pupil.look("register-account");
    return pupil.read("page2/account");
}

void completeAvatar(Pupil& pupil, const QString& who, const QString& name) {
    pupil.tap("completeAvatar/" + who);
    pupil.look("avatar-chosen");
    pupil.fill("completeAvatar/account", name);
    pupil.look("avatar-named");
    pupil.tap("completeAvatar/okBtn");
    pupil.waitUntilGone("completeAvatar");
}

}  // namespace ways
