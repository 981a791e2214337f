/*
 * Hears the first line begin, takes the feedback, lets the second run for four seconds, then stops
 * the dialogue and waits until play_btn can be touched again.
 */
#include "pupil/pages/Pages.h"

namespace ways {

namespace {

void watchDialogue(const Reading& page) {
    Pupil& pupil = page.pupil;
    const auto& lines = page.exercise().questions[0]->questionComponents;
    pupil.tap("play_btn");
    page.waitToHear(lines[0]->soundPath);
    page.feedback();
    page.waitToHear(lines[1]->soundPath);
    pupil.wait(4000);
    page.look("finished");
    pupil.tap("stop_btn");
    pupil.waitToTouch("play_btn");
}

const Playing dialogue({"KJT_AP_TALK_v2"}, watchDialogue, {.canBeWrong = false});

}  // namespace

}  // namespace ways
