/*
 * Splits the cells of an exercise at the first one whose first component has a text: the cells
 * before it become the passage, that one and the rest become the answer lines. The answer board
 * reports by events when everything is answered or no longer so, and its groups are read again for
 * the record. A subclass changes the passage through registerPassageBoard and showPassage, which
 * must agree on the type of the board.
 */
#include "praxo/reading/ReadingBaseController.h"

#include "learning/answers/ChoiceAnswers.h"
#include "praxo/reading/QuestionBoard.h"
#include "praxo/reading/ReadingEvent.h"

namespace praxo::reading {

namespace {

const Course COURSE{.skin = "reading_skin", .slideOut = 1524, .recordsExternalData = false};
constexpr Pace PACE{.nextAfterRight = 500, .nextAfterWrong = 500, .popAfter = 500};

// Wants exactly one blank: "a ___ b" splits into two parts, a text without a blank into one, a
// text with two blanks into three.
bool isAnswerLine(const learning::ExerciseCell& cell) {
    return cell.question.text.split(BLANK).size() == 2 && !cell.components.empty() &&
           cell.components.size() <= AnswerItemGroup::MOST_OPTIONS;
}

}  // namespace

ReadingBaseController::ReadingBaseController(LearningBaseApp& app)
    : CheckedExerciseController(app, COURSE, PACE) {}

void ReadingBaseController::registerUiBuilder() {
    registerItem<AnswerBoard>("AnswerBoard");
    registerPassageBoard();
}

void ReadingBaseController::registerPassageBoard() {
    registerItem<QuestionBoard>("QuestionBoard");
}

void ReadingBaseController::initSkin() {
    _answerBoard = skinItem<AnswerBoard>("answerBoard");
    // The board is looked up at each event and as a PassageBoard, so this also works with the
    // board of a subclass.
    _answerBoard->on(ReadingEvent::MOVE_START, _moduleLife,
                     [this] { skinItem<PassageBoard>("questionBoard")->moveHandler(); });
    _answerBoard->on(ReadingEvent::SHOW_SUBMIT, _moduleLife, [this] { setAnswerComplete(true); });
    _answerBoard->on(ReadingEvent::HIDE_SUBMIT, _moduleLife, [this] { setAnswerComplete(false); });
}

Cells::const_iterator ReadingBaseController::firstAnswerLine() const {
    return std::ranges::find_if(exercise().exerciseCells,
                                [](const auto& cell) { return !cell.component(0).text.isEmpty(); });
}

bool ReadingBaseController::isPlayable() const {
    const auto end = exercise().exerciseCells.end();
    // The first test is needed because all_of is true for an empty range, and an exercise without
    // options would pass.
    return firstAnswerLine() != end && std::all_of(firstAnswerLine(), end, isAnswerLine);
}

void ReadingBaseController::buildExercise() {
    const Cells& cells = exercise().exerciseCells;
    // Both boards are cut at the same iterator, so no cell is lost or shown twice.
    _answerBoard->create(Cells(firstAnswerLine(), cells.end()), moduleAtlas("reading"));
    showPassage(Cells(cells.begin(), firstAnswerLine()));
}

void ReadingBaseController::showPassage(const Cells& cells) {
    skinItem<QuestionBoard>("questionBoard")->create(cells);
}

void ReadingBaseController::showVerdict(Verdict verdict) {
    if (verdict != Verdict::Right) _answerBoard->reset(verdict == Verdict::Wrong);
}

BaseAnswer::Ptr ReadingBaseController::createNewRecord() {
    return std::make_shared<learning::ReadingAnswer>();
}

void ReadingBaseController::fillAnswer(BaseAnswer& answer) {
    // The sum counts the groups without a choice too, whereas the loop below records nothing for
    // them.
    currentAnswer<learning::ReadingAnswer>().setSum(int(_answerBoard->itemArray().size()));
    for (const auto& group : _answerBoard->itemArray())
        if (const auto& chosen = group->selectedItem())
            answer.updateAnswerData(
                learning::IntCidValue{chosen->cid(), group->id(), group->qid()});
}

}  // namespace praxo::reading
