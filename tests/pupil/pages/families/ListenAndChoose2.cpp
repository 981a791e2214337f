#include "pupil/pages/Options.h"
#include "pupil/pages/Pages.h"

namespace ways {
namespace {

void tickOrCross(const Reading& page) {
    page.pupil.tap("bg_btn");
    page.pupil.tap(openOption(page.isRight));
    page.feedback();
    page.waitToHear("show_correct");
    page.pupil.waitUntilGone("tick_item");
    page.look("finished");
}

const Playing listenAndChoose2({"KJ_AP_LC2_v2"}, tickOrCross);

}  // namespace
}  // namespace ways
