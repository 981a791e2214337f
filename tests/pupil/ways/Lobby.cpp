/*
 * Starts the app and sees it through to the lobby, tells whether the lobby is free to touch, and
 * gets past the parents' gate. openApp ends when the homework button exists, which is less than
 * waitForLobby asks: there both homework and goldComp must take touches.
 */
#include "pupil/ways/Lobby.h"

#include "app/LogoPage.h"

namespace ways {

void openApp(Tablet& tablet) {
    Pupil& pupil = tablet.pupil;
    const Thing launchPicture = Thing::of<LogoPage>();
    pupil.note("open the app");
    tablet.start();
    pupil.glance("launch");
    pupil.waitUntil("the launch picture fades", [&] {
        const auto picture = pupil.find(launchPicture);
        // The picture counts as faded below an alpha of 0.7, so the next glance catches the
        // start-up while it still shines through. A picture that has already gone ends the wait
        // too.
        return !picture || picture->alpha() < 0.7;
    });
    pupil.glance("start-up");
    pupil.waitUntilGone(launchPicture);
    pupil.waitFor("homework");
}

bool isInLobby(const Pupil& pupil) {
    return pupil.canTouch("homework") && pupil.canTouch("goldComp");
}

void waitForLobby(Pupil& pupil) {
    pupil.waitUntil("the lobby takes touches", [&] { return isInLobby(pupil); });
}

void passParentGate(Pupil& pupil) {
    const std::pair<const char*, Direction> words[] = {{"向上", Direction::Up},
                                                       {"向下", Direction::Down},
                                                       {"向左", Direction::Left},
                                                       {"向右", Direction::Right}};
    // Her swipe begins off the middle, which the gate covers only at its full size.
    const rt::DisplayObject::Ptr gate = pupil.waitFor("parentConfirm");
    pupil.waitUntil("the gate has grown", [&] { return gate->scaleX() == 1; });
    pupil.waitToTouch("parentConfirm/touchArea");
    pupil.look("parent-gate");
    // The request is a sentence that holds one of the four words. If it held none, there would be
    // no swipe, and the wait for the gate to go would not be met.
    const QString request = pupil.read("parentConfirm");
    for (const auto& [word, direction] : words)
        if (request.contains(word)) pupil.swipe("parentConfirm/touchArea", direction);
    pupil.waitUntilGone("parentConfirm");
}

}  // namespace ways
