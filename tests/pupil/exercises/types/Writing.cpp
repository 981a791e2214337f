/*
 * Answers exercises in which she types, and the cloze that offers a list for each gap. Inputs are
 * either filled one by one or typed into with the keyboard on the screen, which is closed at the
 * end. Answers for a teacher are then submitted and, if asked, confirmed. Where there is a key, a
 * wrong sitting spoils a single gap or the start of each dictated field; free texts just get other
 * words.
 */
#include "pupil/exercises/Writing.h"

#include "praxo/cloze2/ClozeBaseController2.h"
#include "praxo/intensiveListening/IntensiveListeningBaseController.h"
#include "pupil/ways/Keyboard.h"

namespace ways {

namespace {

const QString COMPOSITION = "I like cats.\nThey can jump.";

/// As long as the answer, so that it fills the same slots.
QString misspelt(QString answer) {
    // "cat" becomes "cax", and "box" becomes "boz", as another x would change nothing. The answer
    // must not be empty.
    answer[answer.size() - 1] = answer.back() == 'x' ? 'z' : 'x';
    return answer;
}

void finishTyping(const Sitting& sitting) {
    // The picture has to be taken while the keyboard is still open.
    if (sitting.isRight()) sitting.look("typing");
    closeKeyboard(sitting.pupil);
}

/// To be wrong she misspells the last word.
void fillGaps(const Sitting& sitting) {
    const auto inputs = inputsOnScreen(sitting.pupil);
    for (const auto& input : inputs) {
        const bool isSpoilt = !sitting.isRight() && input == inputs.back();
        // The expected answer is read from the input itself; a locked one is left as it is.
        if (!input->isLock)
            typeInto(sitting.pupil, input, isSpoilt ? misspelt(input->text()) : input->text());
    }
    finishTyping(sitting);
}

void readTranslation(const Sitting& sitting) {
    if (sitting.isRight()) sitting.pupil.tap("board");
}

void sendIfWanted(const Sitting& sitting) {
    Pupil& pupil = sitting.pupil;
    finishTyping(sitting);
    if (!pupil.canTouch("btnSubmit")) return;
    pupil.tap("btnSubmit");
    // Two outcomes are possible, and only the question needs a tap before the success message can
    // come.
    pupil.waitUntil("it is sent, or she is asked",
                    [&] { return pupil.sees("success") || pupil.sees("btnYes"); });
    if (pupil.sees("btnYes")) pupil.tap("btnYes");
    pupil.waitFor("success");
    if (sitting.isRight()) sitting.look("sent");
    // The message must be gone before whatever follows on this page.
    pupil.waitUntilGone("success");
}

/// What the teacher has marked can only be read.
bool isMarked(const Sitting& sitting) {
    return sitting.pupil.sees("btnReports");
}

void writeFreely(const Sitting& sitting) {
    if (isMarked(sitting)) return;
    if (!sitting.isRight()) sitting.pupil.tap("btnTile");
    sitting.pupil.tap("tScroll");
    // The keyboard needs this time to slide in before its keys can be hit.
    sitting.pupil.wait(KEYBOARD_SLIDE);
    typeOnKeyboard(sitting.pupil, sitting.isRight() ? COMPOSITION : " Me no");
    sendIfWanted(sitting);
}

void answerOpenly(const Sitting& sitting) {
    if (isMarked(sitting)) return;
    for (const auto& input : inputsOnScreen(sitting.pupil)) {
        // Groups of this type get a whole sentence, the others a single word.
        const bool isLong = input->group()->type == text::TextGroup::TYPE_P2;
        typeInto(sitting.pupil, input, isLong ? "I do not know." : "brown");
    }
    sendIfWanted(sitting);
}

/// To be wrong she misspells the first word of each field.
void takeDictation(const Sitting& sitting) {
    using Dictation = praxo::intensiveListening::IntensiveListeningBaseController;
    // The fields are typed in the first try only; later tries leave them alone.
    if (sitting.tryNumber > 1) return;
    for (const auto& board : dynamic_cast<Dictation&>(sitting.controller).boards()) {
        sitting.pupil.scrollTo(board->answerText(), Thing::of<rt::Scroller>());
        sitting.pupil.tap(board->answerText());
        sitting.pupil.wait(KEYBOARD_SLIDE);
        // For the transcript "the cat sat" a wrong sitting types "xthe cat sat", which spoils only
        // the first word.
        typeOnKeyboard(sitting.pupil, (sitting.isRight() ? "" : "x") + board->transcript());
    }
    finishTyping(sitting);
}

/// To be wrong she takes another option in the last gap.
void chooseInGaps(const Sitting& sitting) {
    const auto& gaps =
        dynamic_cast<praxo::cloze2::ClozeBaseController2&>(sitting.controller).gaps();
    for (const auto& gap : gaps) {
        if (!gap->touchable()) continue;
        const bool wantsKey = sitting.isRight() || gap != gaps.back();
        sitting.pupil.scrollTo(gap, Thing::of<rt::Scroller>());
        sitting.pupil.tap(gap);
        // Pictured once, at the middle gap and with its list open: of five gaps that is index 2.
        if (sitting.isRight() && gap == gaps[gaps.size() / 2]) sitting.look("list");
        // The list must hold an option of the wanted kind, since the result is dereferenced.
        sitting.pupil.tap(*std::ranges::find(gap->optionContainer()->options(), wantsKey,
                                             &praxo::cloze2::OptionItem::isKey));
    }
}

const Answering typing({"TypingController"}, fillGaps, {.wrongAtMost = 0});
const Answering essays({"EssayTNController", "EssayTPicController", "EssayTSoundController",
                        "EssayLRWController"},
                       fillGaps);
const Answering translation({"EssayTransController"}, readTranslation, {.wrongAtMost = 100});
const Answering freeWriting({"EssayWriteController"}, writeFreely, {.wrongAtMost = 100});
// Both bounds are 0: a right sitting need not score, and a wrong one must not.
const Answering openAnswers({"SubjectiveEssayTNController"}, answerOpenly,
                            {.rightAtLeast = 0, .wrongAtMost = 0});
const Answering dictation({"IntensiveListeningBaseController"}, takeDictation);
const Answering cloze({"ClozeBaseController2"}, chooseInGaps);

}  // namespace

}  // namespace ways
