#include "pupil/pages/Words.h"

namespace ways {

namespace {

/// To be wrong she exchanges the last two letters of the first row, and mends them.
void unscrambleAndMatch(const Reading& page) {
    Pupil& pupil = page.pupil;
    const auto boards = words::boards(pupil);
    const QString first = page.exercise().questions[0]->questionStem->text;
    for (const auto& question : page.exercise().questions) {
        QString text = question->questionStem->text;
        if (!page.isRight && text == first) std::reverse(text.end() - 2, text.end());
        words::spell(pupil, *boards[question->index], text);
    }
    pupil.tap("submit_btn");
    page.feedback("letters");
    if (!page.isRight) {
        page.waitUntilFree();
        words::spell(pupil, *boards[0], first.right(2));
        pupil.tap("submit_btn");
    }
    pupil.waitFor("MatchImgItemView");
    if (page.isRight) page.feedback("switch");
    words::matchSentences(page);
}

const Playing rows({"KJ_QAP_UM_v2"}, unscrambleAndMatch);

}  // namespace

}  // namespace ways
