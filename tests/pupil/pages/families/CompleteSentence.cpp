/*
 * Puts the block away, drags "hungry" to "eight" and brings the block back, waiting each time
 * until it has really gone or come before the next step.
 */
#include "pupil/pages/Pages.h"

namespace ways {

namespace {

void checkHerAnswers(const Reading& page) {
    Pupil& pupil = page.pupil;
    pupil.waitFor("block");
    pupil.tap("hideAndShowBtn");
    page.waitToHear("show_correct");
    page.feedback();
    pupil.waitUntilGone("block");
    pupil.drag(Thing::textWith("hungry"), Thing::textWith("eight"));
    page.look("answers");
    pupil.tap("hideAndShowBtn");
    pupil.waitFor("block");
    page.look("scrolled");
}

const Playing sentences({"KJGF_Q_CTS_v2"}, checkHerAnswers, {.canBeWrong = false});

}  // namespace

}  // namespace ways
