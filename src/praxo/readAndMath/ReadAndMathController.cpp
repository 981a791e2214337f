/*
 * Runs an exercise in which words move between a list and the blanks of a passage. A grabbed word
 * leaves the choice board for the item container, follows the finger while the blank under it is
 * remembered in _target, and ends in fill(), which hands it to one of the two boards. The answer
 * board reports whether all is filled, and that becomes the complete state of the answer. Whatever
 * ends or judges the exercise first takes the word off the finger through dropWord().
 */
#include "praxo/readAndMath/ReadAndMathController.h"

#include "learning/answers/ChoiceAnswers.h"
#include "runtime/text/HtmlReader.h"

namespace praxo::readAndMath {

namespace {

const Course COURSE{.skin = "readAndMath_skin", .offersExplanation = false};
constexpr Pace PACE{.nextAfterRight = 500,
                    .nextAfterWrong = 0,
                    .popAfter = 500,
                    .resetAfter = 500,
                    .unlockAfter = 1800};

// Between which a word is carried.
constexpr double TOP = 130;
constexpr double BOTTOM = 690;

}  // namespace

ReadAndMathController::ReadAndMathController(LearningBaseApp& app)
    : CheckedExerciseController(app, COURSE, PACE) {
    // The follower must not move the word itself, since carry() places it within its own limits.
    _finger.carries = false;
    _finger.onGrab = [this](const Grip& grip) { lift(grip.as<ChoiceItem>()); };
    _finger.onMove = [this](const Grip& grip) { carry(grip); };
    _finger.onTap = [this](const Grip& grip) { fillFirstEmpty(grip.as<ChoiceItem>()); };
    // _target is read at the time of the drop, so it is the blank found by the last carry(), or
    // NONE if the word was not moved after lift().
    _finger.onDrop = [this](const Grip& grip) { fill(grip.as<ChoiceItem>(), _target); };
    _finger.onCancel = [this](const Grip& grip) { fill(grip.as<ChoiceItem>(), AnswerBoard::NONE); };
}

void ReadAndMathController::initSkin() {
    _answerBoard =
        std::make_shared<AnswerBoard>(skinItem("scrollBar"), skinItem("scrollContainer"));
    _choiceBoard =
        std::make_shared<ChoiceBoard>(skinItem<rt::Button>("up"), skinItem<rt::Button>("down"));
    itemContainer()->addChild(_answerBoard);
    itemContainer()->addChild(_choiceBoard);
    _answerBoard->onBackItem = [this](const ChoiceItem::Ptr& item) { _choiceBoard->addItem(item); };
    _answerBoard->on(AnswerBoard::EX_FINISH, _moduleLife, [this] { setAnswerComplete(true); });
    _answerBoard->on(AnswerBoard::EX_NOT_FINISH, _moduleLife, [this] { setAnswerComplete(false); });
}

// The finger lets go first, as its callbacks use both boards.
void ReadAndMathController::releaseSkin() {
    _finger.letGo();
    _answerBoard.reset();
    _choiceBoard.reset();
}

// The wrong words offered besides the keys: the plain text of each component, read from its
// markup. Empty components are skipped and take no place in the list.
QStringList ReadAndMathController::distractors() const {
    QStringList words;
    for (const learning::ExerciseCell& cell : exercise().exerciseCells)
        for (const learning::Component& component : cell.components)
            if (!component.text.isEmpty())
                words += rt::readHtml(reading::withPlainSpaces(component.text)).text();
    return words;
}

// Works on the cells alone, as the boards may not have been built from this exercise yet. Each key
// takes a place in the list just as a distractor does, so both count towards the limit.
bool ReadAndMathController::isPlayable() const {
    const qsizetype blanks = AnswerBoard::keysOf(exercise().exerciseCells).size();
    return blanks > 0 && blanks + distractors().size() <= ChoiceBoard::MOST_WORDS;
}

void ReadAndMathController::buildExercise() {
    const auto atlas = moduleAtlas("readAndMath");
    // The passage comes first, because the blank count and the keys for the word list are read
    // from it.
    _answerBoard->createTemp(atlas, exercise().exerciseCells);
    if (_answerBoard->passage().count() == 0) throw rt::Error("its blanks are cut in two");
    _choiceBoard->create(_answerBoard->rightVec() + distractors(), *atlas, _app.isTeens());
    for (const auto& item : _choiceBoard->choiceItems())
        _finger.watch(item);
}

void ReadAndMathController::lift(const ChoiceItem::Ptr& item) {
    // The place on the stage is converted before addChild(), which changes the parent that the
    // item's coordinates refer to. Thus the word stays where it was seen.
    const QPointF place = itemContainer()->globalToLocal(item->localToGlobal({}));
    itemContainer()->addChild(item);
    item->setPosition(place);
    item->showSelected(true);
    _choiceBoard->removeItem(*item);
    _target = AnswerBoard::NONE;
}

void ReadAndMathController::carry(const Grip& grip) {
    const auto item = grip.as<ChoiceItem>();
    const QPointF finger = grip.in(*itemContainer());
    // Centres the word on the finger but keeps it between TOP and BOTTOM. For a size of 50, a
    // finger at 100 gives 75, raised to 130, and one at 700 gives 675, cut to 640.
    const double y = std::max(TOP, std::min(finger.y() - item->size() / 2, BOTTOM - item->size()));
    item->setPosition(finger.x() - item->width() / 2, y);
    // Asked after the move, since the board looks at the item where it now is.
    _target = _answerBoard->getBlockOnTouch(*item);
}

// Every way of putting a word down ends here, so the glow of a blank never outlasts the carrying.
// NONE sends the word back to the list.
void ReadAndMathController::fill(const ChoiceItem::Ptr& item, int blank) {
    _answerBoard->clearGlow();
    blank == AnswerBoard::NONE ? _choiceBoard->addItem(item) : _answerBoard->fill(blank, item);
}

// With no blank left, getFirstEmptyBlock() gives NONE: the word returns to the list and nothing is
// scrolled.
void ReadAndMathController::fillFirstEmpty(const ChoiceItem::Ptr& item) {
    const int blank = _answerBoard->getFirstEmptyBlock();
    fill(item, blank);
    if (blank != AnswerBoard::NONE) _answerBoard->adjustScrollVer(blank);
}

void ReadAndMathController::dropWord() {
    // Taken before letGo(), after which the finger no longer holds it. The cast holds because
    // buildExercise() lets the finger watch nothing but choice items.
    const auto item = std::static_pointer_cast<ChoiceItem>(_finger.held());
    _finger.letGo();
    if (item) fill(item, AnswerBoard::NONE);
}

bool ReadAndMathController::isRight() {
    // A word still on the finger is in no blank, so it goes back to the list before the blanks are
    // judged.
    dropWord();
    return _answerBoard->checkRight();
}

void ReadAndMathController::showVerdict(Verdict verdict) {
    if (verdict == Verdict::Wrong) _answerBoard->showAnswer();
}

void ReadAndMathController::resetAnswer() {
    _answerBoard->resetData();
    _choiceBoard->resetData();
    setAnswerComplete(false);
}

void ReadAndMathController::onSettled(Verdict) {
    _answerBoard->setUnTouch();
    _choiceBoard->setUnTouch();
}

BaseAnswer::Ptr ReadAndMathController::createNewRecord() {
    return std::make_shared<learning::ReadAndMatchAnswer>();
}

void ReadAndMathController::fillAnswer(BaseAnswer& answer) {
    const QStringList keys = _answerBoard->rightVec();
    currentAnswer<learning::ReadAndMatchAnswer>().setSum(int(keys.size()));
    answer.updateAnswerData(learning::ReadAndMatch{_answerBoard->answer(), keys});
}

}  // namespace praxo::readAndMath
