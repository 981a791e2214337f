/*
 * Goes through the letters in order, taps `bgImg` for each and waits for the first of its sounds.
 */
#include "pupil/pages/Pages.h"

namespace ways {

namespace {

void hearLetters(const Reading& page) {
    const auto thumbnails = page.pupil.all("SkeletonContainerUI");
    for (const auto& letter : page.exercise().questions) {
        // The first letter is on show from the start, so it needs no thumbnail.
        if (letter->index > 0) page.pupil.tap(thumbnails.at(size_t(letter->index)));
        page.pupil.tap("bgImg");
        page.feedback();
        page.waitToHear(letter->questionStem->resources->soundPaths.first());
    }
    page.pupil.waitToTouch("bgImg");
    page.look("end");
}

const Playing alphabet({"KJ_AP_A_v2"}, hearLetters, {.canBeWrong = false});

}  // namespace

}  // namespace ways
