#include "pupil/pages/Options.h"
#include "pupil/pages/Pages.h"

namespace ways {
namespace {

/// In the school's book the cross is right, so it is the one that stays.
void tickOrCross(const Reading& page) {
    page.pupil.tap(Thing::of<orvel::SoundView>());
    page.pupil.tap(openOption(page.isRight));
    page.feedback();
    page.waitToHear("show_correct");
    page.pupil.waitUntilGone("tick_item");
    page.look("finished");
}

const Playing listenAndChoose2({"KJ_AP_LC2_v2"}, tickOrCross);

}  // namespace
}  // namespace ways
