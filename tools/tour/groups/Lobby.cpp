#include "pupil/ways/SigningIn.h"
#include "tour/Tour.h"

namespace {

/// The lobby's houses and the courses on the shelf come one after another; ms.
constexpr qint64 entrance = 2500;

}  // namespace

TOUR(Start, "launch", "start-up", "lobby-guest") {
    ways::openApp(tablet);
    pupil.wait(entrance);
    pupil.look("lobby-guest");
}

TOUR(Lobby, "lobby-pupil", "lobby-courses", "gold") {
    ways::openAppAs(tablet);
    pupil.wait(entrance);
    pupil.look("lobby-pupil");

    pupil.tap("exercise");
    pupil.waitFor("selectCourseView");
    pupil.wait(entrance);
    pupil.look("lobby-courses");
    pupil.tap("touchBg");
    pupil.waitUntilGone("selectCourseView");

    pupil.tap("goldComp");
    pupil.waitFor("goldUI");
    pupil.look("gold");
}
