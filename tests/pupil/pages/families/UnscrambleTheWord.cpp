#include "pupil/pages/Words.h"

namespace ways {

namespace {

/// To be wrong she exchanges the last two letters, and then asks for the answer.
void unscramble(const Reading& page) {
    Pupil& pupil = page.pupil;
    QString text = page.exercise().questions[0]->questionComponents[0]->text;
    if (!page.isRight) std::reverse(text.end() - 2, text.end());
    const auto board = pupil.waitFor<words::LetterBoard>();
    words::spell(pupil, *board, text.left(4));
    if (page.isRight) page.look("playing");
    words::spell(pupil, *board, text.mid(4));
    pupil.tap("submit_btn");
    page.feedback();
    if (!page.isRight) pupil.tap("show_answer_btn");
    pupil.tap("rightAnswerContainer");
    page.look("answer");
}

const Playing word({"KJ_QAP_UW_v2"}, unscramble);

}  // namespace

}  // namespace ways
