/*
 * Takes the whole quiz in one go, from the first question to the report. Each question must be on
 * show before it is answered, and both runs end on the right card, so the quiz can move on. The
 * runs differ in the dog at the end.
 */
#include "orvel/sceneBehaviors/multipleChoice/uiComponents/ChoiceItemView.h"
#include "pupil/pages/Pages.h"

namespace ways {

namespace {

using orvel::multipleChoice::ChoiceItemView;

Thing card(bool isKey) {
    return {isKey ? "the right card" : "a wrong card", [isKey](const rt::DisplayObject& object) {
                // The search may meet objects of any type, hence the checked cast.
                const auto* card = dynamic_cast<const ChoiceItemView*>(&object);
                return card && card->isCorrect() == isKey;
            }};
}

/// To be wrong she tries every other card first.
void answer(const Reading& page, const QString& number) {
    Pupil& pupil = page.pupil;
    if (page.isRight) page.look(number + "-question");
    // The cards are searched again after each try, and the loop ends when no wrong card is seen;
    // with three wrong cards that is three feedbacks.
    while (!page.isRight && pupil.sees(card(false))) {
        pupil.tap(card(false));
        page.feedback(number + "-feedback");
        page.waitUntilFree();
    }
    pupil.tap(card(true));
    if (page.isRight) page.feedback(number + "-feedback");
}

/// All questions, up to the report.
void takeQuiz(const Reading& page) {
    for (const orvel::SceneData* question : page.scene.sceneGroup->sceneDatas) {
        page.pupil.waitUntil("the next question is on show",
                             [&] { return pageOnShow() == question; });
        answer(page, QString::number(question->groupIndex() + 1));
    }
    page.pupil.waitFor(page.isRight ? "goodDog" : "badDog");
    waitForPage(page.pupil, "LB_REPORT_PAGE");
    page.look("report");
}

const Playing quiz({"LB_QAP_MC_v2"}, takeQuiz);

}  // namespace

}  // namespace ways
