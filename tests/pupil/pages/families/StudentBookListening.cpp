/*
 * Plays the horns of a page one after the other, each to its end, and then shows the answers and
 * hides them again.
 */
#include "orvel/sceneBehaviors/studentBookListeningExercise/uiComponents/HornView.h"
#include "pupil/pages/Pages.h"

namespace ways {
namespace {

using orvel::studentBookListeningExercise::HornView;

void play(const Reading& page) {
    for (const auto& horn : page.pupil.all(scripted::Thing::of<HornView>())) {
        const auto plays = [&] { return static_cast<HornView&>(*horn).isPlaying(); };
        page.pupil.tap(horn);
        // The start is awaited first: a horn that has not begun is not playing either, so the wait
        // for the end would be over at once.
        page.pupil.waitUntil("it plays", plays);
        page.feedback();
        page.pupil.waitUntil("it has ended", std::not_fn(plays));
    }
    page.pupil.tap("showAnswerBtn");
    page.look("answers");
    page.pupil.tap("hideAnswerBtn");
}

const Playing studentBook({"KJ_QAP_LP_v2"}, play, {.canBeWrong = false});

}  // namespace
}  // namespace ways
