/*
 * Leads the login page through its states one after the other: the parents' form, the keyboard, a
 * wrong password, no network and a slow answer, and then signs in as a child. The network is
 * switched back on and the delay holds for one request, so neither disturbs the tries that follow.
 */
#include "pupil/ways/SigningIn.h"

#include "runtime/display/Image.h"
#include "runtime/display/Screen.h"
#include "shell/constant/LoginType.h"
#include "shell/constant/NotificationName.h"
#include "tour/Tour.h"

namespace {

/// With something in the place of the keyboard that a tablet shows.
void lookAboveKeyboard(scripted::Pupil& pupil) {
    const auto& native = rt::Screen::current().nativeStage();
    // The quad covers the lowest 45 percent of the native stage: at a height of 1000 it is 450
    // high and starts at 550.
    const double height = native->stageHeight() * 0.45;
    const auto keyboard = std::make_shared<rt::Quad>(native->stageWidth(), height, 0xD5DAE2);
    keyboard->setY(native->stageHeight() - height);
    native->addChild(keyboard);
    rt::Screen::current().setSoftKeyboard(true);
    pupil.look("login-keyboard");
    // Both the flag and the quad are undone, or the later pictures would still leave room for a
    // keyboard.
    rt::Screen::current().setSoftKeyboard(false);
    keyboard->removeFromParent();
}

}  // namespace

TOUR(SigningIn, "login", "lobby-other-pupil") {
    ways::openApp(tablet);
    ways::openLogin(pupil);
    tablet.tell(NotificationName::LOGIN, {}, LoginType::LOGIN_ZEL);
    pupil.look("login-parents");
    tablet.tell(NotificationName::LOGIN, {}, LoginType::LOGIN_VANTU);

    ways::fillLogin(pupil, "20150001", "hello124");
    lookAboveKeyboard(pupil);
    pupil.tap("btnLogin");
    pupil.waitFor("tipError");
    pupil.look("login-wrong-password");

    ways::fillLogin(pupil, "20150001");
    tablet.setNetwork(false);
    pupil.tap("btnLogin");
    pupil.look("login-no-network");
    tablet.setNetwork(true);

    ways::fillLogin(pupil, "20150001", "hello124");
    // The answer is held back just once, which keeps the waiting state up long enough for its
    // picture.
    tablet.server.setFault("/login", school::Fault::delay(3000).once());
    pupil.tap("btnLogin");
    pupil.look("login-waiting");

    ways::signInAsChild(pupil, "13800000004", 1);
    pupil.wait(2500);
    pupil.look("lobby-other-pupil");
}
