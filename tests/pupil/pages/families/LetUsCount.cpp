/*
 * Taps five ducks in a mixed order and checks after each that the number on the page, read once at
 * the start, has gone down by one.
 */
#include "pupil/pages/Pages.h"

namespace ways {

namespace {

void countDucks(const Reading& page) {
    Pupil& pupil = page.pupil;
    const QString remaining = "magniflerCtn/textField";
    int left = pupil.read(remaining).toInt();
    for (const char* duck : {"duck4", "duck1", "duck5", "duck2", "duck3"}) {
        pupil.tap(duck);
        pupil.waitToRead(remaining, QString::number(--left));
        if (left == 2) page.look("counting");
        // At 0 no duck is left to tap, so there is no counter to wait for.
        if (left > 0) pupil.waitToTouch("counterUI/image");
    }
    page.waitToHear("finished");
    page.feedback();
    pupil.waitUntilGone("magniflerCtn");
    pupil.wait(2500);
    page.look("replay");
    pupil.waitFor("reward_*");
    page.look("reward");
    pupil.waitUntilGone("reward_*");
}

const Playing counting({"KJT_AP_COUNT_v2"}, countDucks, {.canBeWrong = false});

}  // namespace

}  // namespace ways
