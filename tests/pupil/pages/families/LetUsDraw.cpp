/*
 * Plays three colouring pages that share the canvas lookup and the closing wait for a reward to
 * come and go. The first goes card by card, the second asks the speaker which part is wanted
 * before each colouring, and the third follows the order of the exercise. Only the second has a
 * wrong run, which spoils one canvas before doing all the right ones.
 */
#include "orvel/sceneBehaviors/common/uiComponents/PencilDrawCanvas.h"
#include "orvel/sceneBehaviors/letUsDraw/uiComponents/draw/SkShowItem.h"
#include "pupil/pages/Colouring.h"
#include "pupil/pages/Pages.h"

namespace ways {

namespace {

Thing canvas() {
    return Thing::of<orvel::PencilDrawCanvas>();
}

void watchReward(const Reading& page) {
    page.pupil.waitFor("reward_*");
    page.pupil.waitUntilGone("reward_*");
    page.look("finished");
}

void colourThings(const Reading& page) {
    Pupil& pupil = page.pupil;
    const auto cards = pupil.all(Thing::of<orvel::letUsDraw::SkShowItem>());
    // One pencil for each card by position, so more than four cards would make at() throw.
    const std::array pencils{0, 2, 3, 1};
    for (size_t i = 0; i < cards.size(); ++i) {
        if (i > 0) pupil.tap(cards[i]);
        takePencil(pupil, pencils.at(i));
        if (i == 1) {
            colourIn(pupil, canvas(), 0.6);
            page.look("painting");
        }
        colourIn(pupil, canvas());
        if (i == 0) page.feedback();
        // No hint is awaited after the last card, where the reward follows instead.
        if (i + 1 < cards.size()) page.waitToHear("hint");
    }
    watchReward(page);
}

void colourWhatIsCalled(const Reading& page) {
    Pupil& pupil = page.pupil;
    const auto& parts = page.exercise().questions[0]->questionComponents;
    const auto canvases = pupil.all(canvas());
    // Taps the speaker and returns the index of the part whose sound is then heard, or
    // parts.size() if none is.
    const auto called = [&] {
        const auto isCalled = [&](const auto& part) { return page.hears(part->soundPath); };
        pupil.tap("speaker");
        return size_t(std::ranges::find_if(parts, isCalled) - parts.begin());
    };
    if (!page.isRight) {
        takePencil(pupil, 5);
        // The next canvas, wrapping round, is a wrong one: with three parts and part 2 called, it
        // is canvas 0.
        colourIn(pupil, canvases.at((called() + 1) % parts.size()));
        page.feedback();
    }
    for (size_t i = 0; i < parts.size(); ++i) {
        takePencil(pupil, int(i));
        colourIn(pupil, canvases.at(called()));
        if (i == 0 && page.isRight) page.feedback();
        if (i == 1 && page.isRight) page.look("painting");
    }
    watchReward(page);
    pupil.tap("fish");
    page.waitToHear(parts[0]->soundPath);
}

void colourInOrder(const Reading& page) {
    Pupil& pupil = page.pupil;
    const orvel::QuestionVO& question = *page.exercise().questions[0];
    int pencil = 3;
    for (const auto& part : question.questionComponents) {
        // Key parts are skipped before the pencil moves on, so they use up no pencil.
        if (part->isKey) continue;
        takePencil(pupil, pencil++);
        colourIn(pupil, canvas(), 0.5);
        if (part->text == "boat") page.look("painting");
        colourIn(pupil, canvas());
        if (part->index == 0) page.feedback();
        page.waitToHear(part->soundPath);
    }
    page.waitToHear("complete");
    watchReward(page);
    pupil.tap("boat_done");
    page.waitToHear(question.questionStem->soundPath);
}

const Playing things({"KJT_AP_DRAW_v2"}, colourThings, {.canBeWrong = false});
const Playing bySound({"KJT_AP_DRAW2_v2"}, colourWhatIsCalled);
const Playing inOrder({"KJT_AP_DRAW3_v2"}, colourInOrder, {.canBeWrong = false});

}  // namespace

}  // namespace ways
