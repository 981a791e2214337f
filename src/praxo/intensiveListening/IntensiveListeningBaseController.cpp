/*
 * Runs a dictation from the recording to the scored answer. The skin's objects, which are the
 * recording, its bar and the scroll area, live from initSkin to releaseSkin, while the boards are
 * made anew for each exercise. A tap selects the current board and opens the desk, keys then go to
 * that board, and each key restacks the boards because one may have grown. The verdict and the
 * answer both rest on the word counts of the boards, and a wrong answer turns every board into its
 * comparison.
 */
#include "praxo/intensiveListening/IntensiveListeningBaseController.h"

#include "clientlib/shellui/Controls.h"
#include "learning/answers/WritingAnswers.h"
#include "runtime/controls/SlicedImage.h"
#include "runtime/display/Pop.h"

namespace praxo::intensiveListening {

namespace {

const Course COURSE{.skin = "intensiveListening_skin"};
constexpr Pace PACE{.nextAfterRight = 0, .nextAfterWrong = 0, .pop = {0.6, 1000, 0.4}};
constexpr double TICK_SECONDS = 0.4;
constexpr double SLIDER_STEP_MS = 100;

constexpr QRectF AREA(94, 246, 850, 335);
constexpr double HEIGHT_WHILE_TYPING = 235;
constexpr struct { double left = 2, bottom = 5; } PADDING;
constexpr QRectF GRID(20, 20, 80, 10);
constexpr QRectF SINGLE_FIELD(10, 0, 820, 320);
constexpr double MULTI_TEXT_WIDTH = 720;
constexpr double ROOM_BELOW_TEXT = 20;
constexpr double BETWEEN_FIELDS = 20;

/// The last word of one cell and the first of the next stay two words.
QString joinedTranscript(const std::vector<learning::ExerciseCell>& cells) {
    // A line mark parts words as well as a blank does: "good" and "day" become "good day", but
    // "good|" and "day" become "good|day".
    const auto parts = [](QChar character) { return character.isSpace() || character == '|'; };
    QString joined;
    for (const learning::ExerciseCell& cell : cells) {
        const QString& text = cell.component(0).text;
        // An empty text has no first character to look at.
        if (text.isEmpty()) continue;
        if (!joined.isEmpty() && !parts(joined.back()) && !parts(text.front())) joined += ' ';
        joined += text;
    }
    return joined;
}

}  // namespace

IntensiveListeningBaseController::IntensiveListeningBaseController(LearningBaseApp& app)
    : WithKeyboard(TypingDesk::Lift::Gliding, app, COURSE, PACE) {}

void IntensiveListeningBaseController::initSkin() {
    WithKeyboard::initSkin();
    _recording = std::make_shared<SoundGroup>(_app.soundManager());
    _bar.emplace(*moduleSkin(), "soundBar", _recording);
    // A recording starts at the base volume, and is at full volume once the learner has moved in
    // it or it has been heard to its end.
    _bar->onSeek = [this] { _recording->volum = SoundManager::VOLUME_MAX; };
    _recording->on(SoundGroup::GROUP_COMPLETE, _moduleLife, _bar->onSeek);

    _area = std::make_shared<ScrollArea>(AREA, skinItem("slider"), skinItem("slider2"));
    _area->setPadding(0, 0, PADDING.bottom, PADDING.left);
    shellui::onTouch(*_area, rt::TouchPhase::Ended, _moduleLife,
                     [this](const rt::Touch& touch) { onAreaTapped(touch); });
    moduleSkin()->addChild(_area);
}

void IntensiveListeningBaseController::releaseSkin() {
    // The bar was built on the recording and the skin, so it goes before both.
    _bar.reset();
    _recording = nullptr;
    _area = nullptr;
    WithKeyboard::releaseSkin();
}

void IntensiveListeningBaseController::buildExercise() {
    // The first cell decides for all: without a name there, the cells are joined into one text.
    exercise().cell(0).name.isEmpty() ? createTextField() : createTextFields();
    stackBoards();
    _area->scrollToTop();
    startRecording();
}

rt::DisplayObject::Ptr IntensiveListeningBaseController::background(const QSizeF& size) const {
    const auto image = std::make_shared<rt::Scale9Image>(
        _app.uiFactory().getTextureFromAtlas("intensiveListening", "text"), GRID);
    image->setWidth(size.width());
    image->setHeight(size.height());
    return image;
}

void IntensiveListeningBaseController::createTextField() {
    const auto image = background(SINGLE_FIELD.size());
    // One board takes the text of all cells. As it has no name it does not show the image itself,
    // so the area gets it as background.
    const ILAnswerBoard::Data data{{}, joinedTranscript(exercise().exerciseCells)};
    _boards.push_back(std::make_shared<ILAnswerBoard>(data, image, false));
    _boards.back()->setX(SINGLE_FIELD.x());
    _area->setBackground(image);
}

void IntensiveListeningBaseController::createTextFields() {
    // The area outlives the exercise and may still have the image of a single field.
    _area->setBackground(nullptr);
    for (const learning::ExerciseCell& cell : exercise().exerciseCells) {
        const ILAnswerBoard::Data data{cell.name, cell.component(0).text};
        // Each field is made as high as its transcript needs, measured with the same line breaks
        // that the board will use, plus some room below.
        const double height =
            std::floor(ILAnswerBoard::heightOf(withLineBreaks(data.rightStr), MULTI_TEXT_WIDTH));
        _boards.push_back(std::make_shared<ILAnswerBoard>(
            data, background({MULTI_TEXT_WIDTH, height + ROOM_BELOW_TEXT}), true));
    }
}

void IntensiveListeningBaseController::stackBoards() {
    double y = ILAnswerBoard::MARGIN_ABOVE;
    for (const auto& board : _boards) {
        // Boards are added only once, so this can run again whenever a height has changed. Fields
        // of 93 and 62 put the boards at 8 and at 8 + 93 + 20 = 121.
        if (!board->parent()) _area->addChild(board);
        board->setY(y);
        y += board->answerText()->height() + BETWEEN_FIELDS;
    }
}

void IntensiveListeningBaseController::startRecording() {
    _recording->setSounds({exercise().cell(0).question.sound});
    _recording->volum = _app.soundManager()->volumeBase();
    const double length = _recording->length();
    // The part of the slider's range that 100 ms take up: a range of 1000 and a length of 50000
    // give 2. A recording without a length gives 0 instead of a division by zero.
    _bar->rewind(length > 0 ? _recording->maxPosition * SLIDER_STEP_MS / length : 0);
    _recording->play();
}

void IntensiveListeningBaseController::releaseExercise() {
    WithKeyboard::releaseExercise();
    _recording->destroy();
    // It shares ownership, so the last board used would otherwise live on after the list is
    // cleared.
    _current = nullptr;
    _boards.clear();
    _area->removeItems(true);
    // The mark hangs on the skin, which stays for the next exercise.
    skinItem("right")->removeFromParent();
}

void IntensiveListeningBaseController::stopSounds() {
    // There is no recording before initSkin and after releaseSkin.
    if (_recording) _recording->stop();
}

void IntensiveListeningBaseController::btnExplainClickHandler() {
    WithKeyboard::btnExplainClickHandler();
    lockDuringExplanation(_bar->btnPlay());
}

void IntensiveListeningBaseController::onAreaTapped(const rt::Touch& touch) {
    if (!isAnswering() || !_desk->acceptsInput()) return;
    const auto tapped = std::ranges::find_if(
        _boards, [&](const auto& board) { return touch.isOn(*board->answerText()); });
    if (tapped == _boards.end()) {
        // Measured from the left edge of the named fields, which reach from 100 to 820 in the
        // area. A tap at 60 gives -40 and closes the desk, one at 400 falls between two fields and
        // leaves it open.
        const double x = touch.location(*_area).x() - ILAnswerBoard::FIELD_X;
        const bool isBesideFields = x < 0 || x > MULTI_TEXT_WIDTH;
        if (isBesideFields && !exercise().cell(0).name.isEmpty()) _desk->close();
        return;
    }
    // The old board must lose its caret before the new one becomes current, or two carets would be
    // seen.
    if (_current) _current->clearFocus();
    _current = *tapped;
    _current->editor().updateCursor(_current->editor().characterAt(touch));
    _desk->open();
    revealCursor();
}

void IntensiveListeningBaseController::onKey(const QString& key) {
    // Keys need a current board, which onAreaTapped sets before it opens the desk.
    _current->keyDown(key);
    // The boards below move down first, then the area scrolls to where the caret now is.
    stackBoards();
    revealCursor();
}

void IntensiveListeningBaseController::revealCursor() {
    // The caret's place counts within its board, so the board's own place is added to get the one
    // in the stack.
    const double top = _current->y() + _current->cursorPoint().y();
    _area->reveal(top - ILAnswerBoard::MARGIN_ABOVE, top + ILAnswerBoard::SIZE + PADDING.bottom);
}

void IntensiveListeningBaseController::onTyping(bool isTyping) {
    // The area gives up 100 of its height while the learner types.
    _area->setHeight(isTyping ? HEIGHT_WHILE_TYPING : AREA.height());
    if (!isTyping && _current) _current->clearFocus();
    const auto isEmpty = [](const auto& board) { return board->typedText().isEmpty(); };
    // The answer counts as complete only when typing has ended and no board is empty.
    setAnswerComplete(!isTyping && std::ranges::none_of(_boards, isEmpty));
}

WordCount IntensiveListeningBaseController::count() const {
    WordCount sum;
    for (const auto& board : _boards) {
        const WordCount words = board->doCheck();
        sum.total += words.total;
        sum.rightNum += words.rightNum;
    }
    return sum;
}

bool IntensiveListeningBaseController::isRight() {
    const WordCount words = count();
    // Only words of the transcript count: "a x b" for "a b" has two of two.
    return words.rightNum == words.total;
}

void IntensiveListeningBaseController::showVerdict(Verdict verdict) {
    if (verdict == Verdict::Right) {
        moduleSkin()->addChild(skinItem("right"));
        rt::popIn(skinItem("right"), TICK_SECONDS, _exerciseLife);
    }
    // Verdicts other than right and wrong leave the boards as they are.
    if (verdict != Verdict::Wrong) return;
    for (const auto& board : _boards)
        board->showResult();
    // The results have changed the heights of the fields.
    stackBoards();
    _area->scrollToTop();
}

void IntensiveListeningBaseController::playVerdictSound(Verdict verdict) {
    if (verdict != Verdict::Wrong) WithKeyboard::playVerdictSound(verdict);
}

BaseAnswer::Ptr IntensiveListeningBaseController::createNewRecord() {
    return std::make_shared<learning::IntensiveListeningAnswer>();
}

void IntensiveListeningBaseController::fillAnswer(BaseAnswer& answer) {
    QString typed;
    for (const auto& board : _boards)
        typed += board->typedText();
    answer.updateAnswerData(learning::StringValue{typed});
    // Counted board by board as in isRight, not from the joined text.
    const WordCount words = count();
    // The cast relies on the type made in createNewRecord and throws for another one.
    dynamic_cast<learning::IntensiveListeningAnswer&>(answer).setCorrectRate(words.rightNum,
                                                                             words.total);
}

}  // namespace praxo::intensiveListening
