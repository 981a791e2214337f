/*
 * Goes through a list of word cards with the record button, moves on by next or finish, and ends
 * at the report, after the dog that fits the outcome.
 */
#include "pupil/pages/Pages.h"

namespace ways {

namespace {

/// To be wrong she stays silent.
void sayWord(const Reading& page, const QString& text) {
    // What she says is given before the recording starts.
    if (page.isRight) page.pupil.say(text);
    page.pupil.tap("recordBtn");
    page.pupil.waitFor("feedback");
}

/// Every word, and the sentence of the first card.
void sayWords(const Reading& page) {
    Pupil& pupil = page.pupil;
    const auto goOn = [&] { pupil.tap(pupil.sees("finishBtn") ? "finishBtn" : "next_btn"); };
    for (const orvel::QuestionVO::Ptr& card : page.exercise().questions) {
        const bool isFirst = card == page.exercise().questions.front();
        if (page.isRight && card->index == 2) page.look("card");
        sayWord(page, card->questionStem->text);
        if (isFirst) page.feedback("word");
        goOn();
        // A card with no components has no sentence, so one step leads on; with a sentence it
        // takes two.
        if (card->questionComponents.empty()) continue;
        if (isFirst && page.isRight) {
            sayWord(page, card->questionComponents.front()->text);
            page.feedback("sentence");
        }
        // Leaves the sentence, said or not: it is passed over on later cards and whenever she is
        // to be wrong.
        goOn();
    }
    pupil.waitFor(page.isRight ? "goodDog" : "badDog");
    waitForPage(pupil, "LB_REPORT_PAGE");
    page.look("report");
}

const Playing words({"LB_QAP_WL_v2"}, sayWords);

}  // namespace

}  // namespace ways
