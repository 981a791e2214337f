/*
 * Turns a text card, listens, and visits the further pages by btn_2, nextPageBtn and btn_3. After
 * each of these moves it waits until the page is free, so that the next tap is not made too early.
 */
#include "orvel/sceneBehaviors/letUsLearn/uiComponents/ImageCardView.h"
#include "pupil/pages/Pages.h"

namespace ways {

namespace {

void learnWords(const Reading& page) {
    Pupil& pupil = page.pupil;
    pupil.tap(Thing("textCardCtn/CardViewUI").showing("elephant"));
    page.feedback("flip");
    pupil.tap("showCtn");
    page.feedback("listening");
    pupil.tap("btn_2");
    page.waitUntilFree();
    pupil.tap("nextPageBtn");
    page.waitUntilFree();
    // The third picture card, which must lead to the word "panda" read below.
    pupil.tap(pupil.all(Thing::of<orvel::letUsLearn::ImageCardView>()).at(2));
    page.waitUntilFree();
    page.look("pictures");
    pupil.tap("btn_3");
    page.waitUntilFree();
    pupil.waitToRead("showCtn/word", "panda");
    page.look("words");
}

const Playing cards({"KJT_QAP_LEARN_v2"}, learnWords, {.canBeWrong = false});

}  // namespace

}  // namespace ways
