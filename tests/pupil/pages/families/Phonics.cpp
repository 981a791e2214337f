/*
 * Goes through every component of every question, finds its word on the page and taps one letter,
 * with a feedback after each.
 */
#include "orvel/sceneBehaviors/phonics/uiComponents/TitleView.h"
#include "pupil/pages/Words.h"

namespace ways {

namespace {

/// A title, a picture, and the second letter of every word.
void listen(const Reading& page) {
    Pupil& pupil = page.pupil;
    pupil.tap(Thing("bg_btn").in(Thing::of<orvel::phonics::TitleView>()));
    pupil.tap(pupil.areaOf("image_bg").center());
    for (const auto& question : page.exercise().questions)
        for (const auto& component : question->questionComponents) {
            // The raw text is reduced to its letters first, because the word is looked up by them.
            const QString word = orvel::phonics::PhonicsWord(component->text).letters;
            pupil.tap(words::letterIn(*words::phonicsWord(pupil, word), 1));
            page.feedback();
        }
}

const Playing cards({"KJ_QAP_PHONICS_v2"}, listen, {.canBeWrong = false});

}  // namespace

}  // namespace ways
