#include "orvel/sceneBehaviors/unscrambleTheSentence/Sentence.h"
#include "pupil/pages/Words.h"

namespace ways {

namespace {

/// She drags the second word in last. To be wrong she taps it to the end, and asks for the answer.
void unscramble(const Reading& page) {
    Pupil& pupil = page.pupil;
    QStringList texts = orvel::unscrambleTheSentence::segmentsOf(
        page.exercise().questions[0]->questionComponents[0]->text);
    const QString second = texts.takeAt(1);
    words::tapCards(pupil, texts);
    if (page.isRight) {
        const QRectF next = pupil.areaOf(words::card(texts[1], true));
        pupil.press(words::card(second));
        pupil.moveTo(next.translated(-next.width() / 2, next.height() / 2));
        page.look("playing");
        pupil.lift();
    } else {
        pupil.tap(words::card(second));
    }
    pupil.tap("submit_btn");
    page.feedback();
    if (!page.isRight) pupil.tap("show_answer_btn");
    pupil.tap("rightAnswer");
    page.look("answer");
}

const Playing sentence({"KJ_QAP_US_v2"}, unscramble);

}  // namespace

}  // namespace ways
