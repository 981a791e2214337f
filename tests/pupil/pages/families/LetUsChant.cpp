/*
 * Follows the chant by fixed pauses, 2.2 seconds and then 7.7 more, and stops it with bgSongBtn,
 * which must bring playBtn back.
 */
#include "pupil/pages/Pages.h"

namespace ways {

namespace {

void chantAlong(const Reading& page) {
    Pupil& pupil = page.pupil;
    pupil.tap("playBtn");
    pupil.wait(2200);
    page.feedback("count-down");
    pupil.wait(7700);
    page.feedback("singing");
    pupil.tap("bgSongBtn");
    pupil.waitFor("playBtn");
    page.look("end");
}

const Playing chant({"KJT_QAP_CHANT_v2"}, chantAlong, {.canBeWrong = false});

}  // namespace

}  // namespace ways
