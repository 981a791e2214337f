/*
 * Answers every question in a scrolling list, one after another, waiting before each until the
 * page is free. The word is scrolled into view before the tap, as later questions may lie outside
 * the visible part.
 */
#include "orvel/sceneBehaviors/listenAndChooseTheCorrectAnswer/uiComponents/QuestionView.h"
#include "pupil/pages/Options.h"
#include "pupil/pages/Pages.h"

namespace ways {
namespace {

using orvel::listenAndChooseTheCorrectAnswer::QuestionView;

void answer(const Reading& page, const QuestionView::Ptr& question) {
    // A wrong run picks twice if there are three or more options, but once if there are two, where
    // only one is wrong.
    const int picks = !page.isRight && question->options().size() > 2 ? 2 : 1;
    for (int i = 0; i < picks; ++i) {
        // Looked up anew for each pick, since the first pick changes which options are open.
        const Thing word = openOption(page.isRight).in(question);
        page.pupil.scrollTo(word, "scrollContainer");
        page.pupil.tap(word);
    }
}

void answerAll(const Reading& page) {
    const auto list = page.pupil.waitFor<rt::Sprite>("scrollContainer");
    const auto questions = list->children();
    page.pupil.tap(speakerOf(questions.front()));
    for (const rt::DisplayObject::Ptr& question : questions) {
        page.waitUntilFree();
        answer(page, std::dynamic_pointer_cast<QuestionView>(question));
        if (question == questions[1]) page.feedback();
    }
    page.waitToHear("finished");
    page.waitUntilFree();
    page.look("finished");
}

const Playing theCorrectAnswer({"KJ_QA_LCA_v2"}, answerAll);

}  // namespace
}  // namespace ways
