/*
 * Runs an exercise in which the shuffled characters of one word are put back in order. refreshUI
 * splits the word into a key and deals a shuffled copy to the board. Once an answer is decided,
 * the overrides place the right mark, show the whole word, play its sound and choose the wait
 * before the next exercise. fillAnswer turns the placed characters into the text of the record.
 */
#include "praxo/letterRearrange/LetterRearrangeBaseController.h"

#include "learning/answers/OrderAnswers.h"
#include "learning/exercise/ArrayUtilities.h"
#include "praxo/letterRearrange/ItemContainer.h"

namespace praxo::letterRearrange {

namespace {

const board::BoardCourse COURSE{.skin = "letterRearrange_skin",
                                .slideDistance = 960,
                                .pace = {.nextAfterRight = 800,
                                         .nextAfterWrong = 1000,
                                         .popAfter = 1200,
                                         .resetAfter = 1200,
                                         .unlockAfter = 2800,
                                         .pop = {0.6, 1000, 0.4}}};
constexpr board::SlotRules RULES{.tapDistance = 9, .hold = {.ceiling = 125}, .overlap = {7, 5}};
constexpr double RIGHT_MARK_SHIFT = 27;
constexpr double RIGHT_MARK_DROP = 15;

}  // namespace

LetterRearrangeBaseController::LetterRearrangeBaseController(LearningBaseApp& app)
    : SlotController(app, COURSE, RULES) {}

void LetterRearrangeBaseController::registerUiBuilder() {
    registerItem<WordItem>("WordItem");
    registerItem<WordContainer>("WordContainer");
    registerItem<ItemContainer>("ItemContainer");
    registerItem<SkeletonItem>("SkeletonItem");
}

void LetterRearrangeBaseController::refreshUI() {
    // Each QChar becomes one string of the key, so "cat" gives "c", "a", "t". The tiles are dealt
    // from this key, so it has to be set first.
    _key = QStringList(word().text.begin(), word().text.end());
    board<ItemContainer>().createItem(_app.uiFactory(), learning::ArrayUtilities::randomize(_key),
                                      _app.isTeens());
}

void LetterRearrangeBaseController::placeRightMark(rt::DisplayObject& mark) {
    // The mark belongs to the last slot, so the board needs at least one target here.
    const QPointF middle = tileBoard().targets().back()->area().center();
    mark.setPosition(middle.x() - RIGHT_MARK_SHIFT, middle.y());
    // A mark that would pass the right edge is pulled back inside and set 15 lower. With a screen
    // 960 wide, a mark 80 wide and a middle at 920, x is first 893; the mark would end at 973, so
    // x becomes 960 - 80 - 27 = 853.
    if (mark.x() + mark.width() > _app.screen_w)
        mark.setPosition(_app.screen_w - mark.width() - RIGHT_MARK_SHIFT,
                         middle.y() + RIGHT_MARK_DROP);
}

void LetterRearrangeBaseController::showSolution(Verdict) {
    tileBoard().hideHomes();
    showAnswerLayer().getItem<rt::TextField>("rightText")->setText(word().text);
}

void LetterRearrangeBaseController::playVerdictSound(Verdict verdict) {
    if (verdict == Verdict::TryAgain) return SlotController::playVerdictSound(verdict);
    _prompt->setSound(word().sound);
    _prompt->play();
    // Before the last try, praise is added only when the word has no sound of its own, which it
    // would otherwise talk over. On the last try the module alone decides.
    const bool praises =
        isLastTry() ? _curtExe->module() == "LR_I_LAO" : word().sound.trimmed().isEmpty();
    if (verdict == Verdict::Right && praises) SlotController::playVerdictSound(verdict);
}

void LetterRearrangeBaseController::awaitNext(Verdict, const rt::Steps::Done& done) {
    // The number of tries decides, not the verdict: a right answer on the last try also waits 1000
    // ms instead of 800.
    after(isLastTry() ? COURSE.pace.nextAfterWrong : COURSE.pace.nextAfterRight, done);
}

BaseAnswer::Ptr LetterRearrangeBaseController::createNewRecord() {
    return std::make_shared<learning::LetterRearrangeAnswer>();
}

void LetterRearrangeBaseController::fillAnswer(BaseAnswer& answer) {
    // The text also ends with a comma: "c", "a", "t" is recorded as "c,a,t,".
    answer.updateAnswerData(learning::LetterRearrange{placedContents().join(',') + ','});
}

}  // namespace praxo::letterRearrange
