/*
 * Plays two kinds of page through one helper, which taps a sentence's button and returns only when
 * its last sound has ended, so the next tap never cuts it off.
 */
#include "pupil/pages/Pages.h"

namespace ways {

namespace {

void hear(const Reading& page, const orvel::QuestionComponentVO& sentence, const QString& moment) {
    page.pupil.tap(Thing("whiteScale9Img").in(Thing("textAndboardCtn").showing(sentence.text)));
    page.feedback(moment);
    const QString last = sentence.resources->soundPaths.last();
    // The start has to be heard first, or the wait for silence could end before this sound has
    // begun.
    page.waitToHear(last);
    page.pupil.waitUntil("the sentence is over", [&] { return !page.hears(last); });
}

void hearDialogue(const Reading& page) {
    for (const auto& sentence : page.exercise().questions[0]->questionComponents)
        hear(page, *sentence, "reading");
}

void goThroughExamples(const Reading& page) {
    Pupil& pupil = page.pupil;
    pupil.tap("LeftLanguageBubble/blueScale9Img");
    page.feedback("revealing");
    pupil.tap("lockBtn");
    const auto tiles = pupil.all("SkeletonContainer");  // the large one first
    for (const auto& example : page.exercise().questions) {
        // Example 0 needs no tap; example 1 is tile 2, because the large tile takes position 0.
        if (example->index > 0) pupil.tap(tiles.at(size_t(example->index) + 1));
        hear(page, *example->questionComponents[1], QString::number(example->index + 1));
    }
    pupil.tap("unlockBtn");
    pupil.waitUntilGone("textAndboardCtn");
}

const Playing dialogue({"KJ_QA_LSD_v2"}, hearDialogue, {.canBeWrong = false});
const Playing examples({"KJ_QAP_LSE_v2"}, goThroughExamples, {.canBeWrong = false});

}  // namespace

}  // namespace ways
