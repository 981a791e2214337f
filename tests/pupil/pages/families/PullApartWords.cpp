/*
 * Joins the clouds into a word, then cuts it again at each boundary, waiting until the page is
 * free between cuts.
 */
#include "pupil/pages/Words.h"

namespace ways {

namespace {

void joinAndCut(const Reading& page) {
    Pupil& pupil = page.pupil;
    words::joinClouds(page);
    pupil.tap("bg_btn");
    page.look("joined");
    // Four parts have three boundaries.
    const int boundaries = int(page.exercise().questions[0]->questionComponents.size()) - 1;
    for (int boundary = 0; boundary < boundaries; ++boundary) {
        words::swipeThrough(pupil, boundary);
        // The brush is looked for before the finger is lifted, while the swipe is still going on.
        pupil.waitFor("brush");
        if (boundary == 0) page.look("swipe");
        pupil.lift();
        page.feedback("cut");
        page.waitUntilFree();
    }
    page.look("apart");
}

const Playing clouds({"KJ_QAP_PAW_v2"}, joinAndCut, {.canBeWrong = false});

}  // namespace

}  // namespace ways
