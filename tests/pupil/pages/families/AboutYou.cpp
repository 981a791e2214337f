/*
 * Has the question read out by its speaker button, then taps an option container and listens to
 * the first component's sound to its end.
 */
#include "orvel/sceneBehaviors/aboutYou/uiComponents/OptionContainer.h"
#include "pupil/pages/Pages.h"

namespace ways {

namespace {

void hearQuestionAndExample(const Reading& page) {
    const orvel::QuestionVO& question = *page.exercise().questions[0];
    page.pupil.tap("soundView/bg_btn");
    page.waitToHear(question.questionStem->soundPath);
    page.feedback("question");

    const QString example = question.questionComponents[0]->soundPath;
    page.pupil.tap(Thing::of<orvel::aboutYou::OptionContainer>());
    // It has to be heard first: before it starts, the check below would already be true.
    page.waitToHear(example);
    page.pupil.waitUntil("the example is over", [&] { return !page.hears(example); });
    page.look("example");
}

const Playing aboutYou({"KJ_QAP_AY_v2"}, hearQuestionAndExample, {.canBeWrong = false});

}  // namespace

}  // namespace ways
