/*
 * Waits for each sound to begin before going on, so every bubble is known to have been read before
 * the page is left.
 */
#include "orvel/sceneBehaviors/nonfiction/uiComponents/BubbleItemView.h"
#include "pupil/pages/Pages.h"
#include "text/render/GTextFieldRender.h"

namespace ways {

namespace {

using orvel::nonfiction::BubbleItemView;

/// She hears the first sentence, opens every bubble and goes home.
void findOut(const Reading& page) {
    Pupil& pupil = page.pupil;
    const orvel::QuestionVO& question = *page.exercise().questions.front();
    // A little way in from the corner, so that the tap lands on the first words and not on the
    // empty middle of the text.
    pupil.tap(pupil.areaOf(Thing::of<text::GTextFieldRender>()).topLeft() + QPointF(30, 20));
    page.waitToHear(question.questionStem->resources->soundPaths.first());
    page.feedback("sentence");

    for (const rt::DisplayObject::Ptr& found : pupil.all(Thing::of<BubbleItemView>())) {
        const auto bubble = std::static_pointer_cast<BubbleItemView>(found);
        pupil.tap(Thing("point").in(bubble));
        // Only the start is awaited; the next bubble is opened while this one may still be
        // speaking.
        pupil.waitUntil("the bubble is read", [&] { return bubble->textSound()->isPlaying(); });
    }
    page.look("bubbles");
    pupil.tap("home_btn");
    waitForPage(pupil, "LB_QAP_HOME_v2");
}

const Playing facts({"LB_QAP_NF_v2"}, findOut, {.canBeWrong = false});

}  // namespace

}  // namespace ways
