/*
 * Builds a word in one of two ways, right from sounds or wrong from single letters with hint and
 * answer after it, and ends both by tapping a letter once the submit button has gone.
 */
#include "pupil/pages/Words.h"

namespace ways {

namespace {

/// "horse" from its sounds.
void buildRight(const Reading& page) {
    Pupil& pupil = page.pupil;
    words::putGroup(pupil, "h", 0);
    pupil.press(words::letterOf(pupil, "or"));
    // The group is held 35 above its box for the picture and is let go there.
    pupil.moveTo(words::boxAt(pupil, 1).translated(0, -35));
    page.look("playing");
    pupil.lift();
    pupil.waitToTouch(words::letterOf(pupil, "or"));
    // The two letters of "or" take boxes 1 and 2, so "s" belongs in 3 and "e" in 4.
    words::putGroup(pupil, "e", 4);
    words::putGroup(pupil, "s", 3);
    pupil.tap("submit_btn");
    page.feedback();
}

/// "orhse" from its letters, then the hint and the answer.
void buildWrong(const Reading& page) {
    Pupil& pupil = page.pupil;
    if (pupil.sees("BtnLetter")) pupil.tap("BtnLetter");
    for (int slot = 0; const QString letter : {"o", "r", "h", "s", "e"})
        words::putGroup(pupil, letter, slot++);
    pupil.tap("submit_btn");
    page.feedback();
    pupil.tap("BtnHint");
    page.look("hint");
    pupil.tap("show_answer_btn");
}

void build(const Reading& page) {
    Pupil& pupil = page.pupil;
    if (page.isRight && pupil.sees("BtnPhonics")) pupil.tap("BtnPhonics");
    page.isRight ? buildRight(page) : buildWrong(page);
    pupil.waitUntilGone("submit_btn");
    pupil.tap(words::letterOf(pupil, page.isRight ? "or" : "o"));
    page.feedback("listening");
}

const Playing word({"KJ_QA_SW_v2"}, build);

}  // namespace

}  // namespace ways
