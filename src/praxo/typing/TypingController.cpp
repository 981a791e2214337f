/*
 * Runs an exercise in which an answer is typed into a drawn line. initSkin() makes the prompt, and
 * buildExercise() makes the line and its _field from the accepted answers of cell 0. A tap on the
 * line or on its background has the desk open the keyboard. When typing ends, onTyping() reports
 * whether the field is finished. showVerdict() then locks the desk and, unless another try
 * follows, colours the answer and pops up the results.
 */
#include "praxo/typing/TypingController.h"

#include "clientlib/shellui/Controls.h"
#include "clientlib/shellui/texts/SUATextField.h"
#include "learning/answers/WritingAnswers.h"
#include "praxo/common/view/AnswerColors.h"
#include "praxo/typing/TypingStyleFactory.h"
#include "praxo/writing/Keys.h"
#include "runtime/controls/TextRenderer.h"
#include "runtime/display/Pop.h"
#include "text/model/FontFit.h"
#include "text/parser/EssayParser.h"
#include "text/render/TypingRender.h"

namespace praxo::typing {

namespace {

const Course COURSE{.skin = "typing_skin"};
constexpr Pace PACE{.nextAfterRight = 800, .nextAfterWrong = 800, .locksPlayer = true};
constexpr double POP_SECONDS = 0.4;

constexpr double WIDTH = LearningBaseApp::screen_w;
constexpr struct { double width = 800, textWidth = 790, bottom = 439; } LINE;
constexpr double PROMPT_LEFT = WIDTH * 0.132;
constexpr double SPEAKER_IN_BUTTON = 16;
constexpr double QUESTION_MIDDLE = LearningBaseApp::screen_h * 0.31;
/// What the board above the line leaves to the question, and the sizes of its letters.
constexpr struct {
    double height = 190;
    int largest = 33, smallest = 12;
} QUESTION;

// Joins the texts of all components, not just the keys that acceptedAnswers() takes. In each text
// the first "//" becomes a blank, so "a//b" and "[c]d" give "a b / cd".
QString boardText(const learning::ExerciseCell& cell) {
    QStringList answers;
    for (const learning::Component& component : cell.components) {
        QString text = component.text;
        if (const auto seam = text.indexOf("//"); seam >= 0) text.replace(seam, 2, " ");
        answers += plainAnswer(text);
    }
    return answers.join(" / ");
}

}  // namespace

TypingController::TypingController(LearningBaseApp& app)
    : WithKeyboard(TypingDesk::Lift::Swinging, app, COURSE, PACE) {}

void TypingController::registerUiBuilder() {
    registerItem<SkeletonItem>("SkeletonItem");
    registerItem<shellui::SUATextField>("TextField");
}

void TypingController::initSkin() {
    WithKeyboard::initSkin();
    skinItem("txtDesc")->setVisible(false);
    _prompt.emplace(_app.soundManager(), *question());
    if (question()->getItem("btnPlay")) _prompt->addButton(picture());
}

void TypingController::releaseSkin() {
    // The prompt was built on a container of the skin, so it goes before the base releases that
    // skin.
    _prompt.reset();
    WithKeyboard::releaseSkin();
}

bool TypingController::isPlayable() const {
    // Without a key component that has a text there is nothing to judge the typing by.
    return !acceptedAnswers(exercise().cell(0)).isEmpty();
}

void TypingController::buildExercise() {
    const learning::Question& asked = exercise().cell(0).question;
    addAnswerBoard();
    showQuestionText(asked.text);
    _prompt->setSound(asked.sound);
    // A skin without a picture is done here, as its text and sound are already set.
    if (!picture()) return;
    picture()->addImg(getSUSkeletonMovie(asked.image));
    picture()->playChild();
}

void TypingController::addAnswerBoard() {
    const learning::ExerciseCell& cell = exercise().cell(0);
    // The hint argument holds only for the exact string "true"; "True" or "1" counts as false.
    const auto parser = text::TypingParser::getTypingParser(
        _curtExe->module(), cell.question.text, acceptedAnswers(cell), cell.Hint == "true",
        TypingStyleFactory());
    const auto blocks = std::make_shared<text::BlockManager>(parser.blocks());
    // Checked before the first input group is taken and before _line exists.
    if (blocks->inputBlock().empty()) throw rt::Error("its answer leaves nothing to type");
    _field = blocks->getInputGroup().front();

    _line = std::make_shared<text::GTextFieldRender>();
    const auto render = _line->init<text::TypingRender>(blocks, parser.styleFactory(), LINE.width);
    render->setMaxWidth(LINE.textWidth);
    render->setAdaptive(true);
    // Keeps the bottom edge at 439 whatever the height of the text: one that is 60 high begins at
    // y 379.
    const auto place = [this] {
        _line->setPosition((WIDTH - LINE.width) / 2,
                           LINE.bottom - _line->textFieldRender()->textHeight());
    };
    place();
    // A rendering can change the height, so the line is placed again after each one.
    _line->on(text::GTextFieldRender::EVENT_RENDER_COMPLETE, _exerciseLife, place);
    moduleSkin()->addChild(_line);
    _desk->follow(_line);
    // An empty field is a small part of the line.
    openOnTap(_line);
    openOnTap(skinItem("inputbg"));
}

void TypingController::openOnTap(const rt::DisplayObject::Ptr& view) {
    // The desk itself ignores the tap while it is typing, locked or paused.
    shellui::onTouch(*view, rt::TouchPhase::Ended, _exerciseLife, [this] { _desk->open(); });
}

void TypingController::showQuestionText(const QString& html) {
    const auto text = question()->getItem<rt::NativeTextRenderer>("question_txt");
    // Without the text field the picture and the button also keep the places that the skin gave
    // them.
    if (!text) return;
    text->setText(html);
    // Besides testing a size, this leaves it set on the text, so the height read for the y below
    // belongs to the last size tried.
    const auto fits = [&](int size) {
        rt::TextFormat format;
        format.size = size;
        text->setFormat(format);
        return text->textHeight() <= QUESTION.height;
    };
    text::shrinkFontUntil(QUESTION.largest, fits, QUESTION.smallest);
    text->setY(std::round(QUESTION_MIDDLE - text->textHeight() / 2));

    const auto button = question()->getItem("btnPlay");
    // With both in the skin only the picture moves. It is centred when there is no text, and
    // otherwise stands at PROMPT_LEFT.
    const rt::DisplayObject::Ptr beside = picture() ? picture() : button;
    if (beside) beside->setX(html.isEmpty() ? (WIDTH - beside->width()) / 2 : PROMPT_LEFT);
    // Comes after the button may have moved, since "mcMic" is placed from the button's final x.
    if (button) question()->getItem("mcMic")->setX(button->x() + SPEAKER_IN_BUTTON);
}

void TypingController::onLeaving() {
    WithKeyboard::onLeaving();
    if (picture()) picture()->stopChild();
}

void TypingController::releaseExercise() {
    WithKeyboard::releaseExercise();
    // An exercise that never got its line passes through here as well.
    if (const auto line = std::exchange(_line, nullptr)) line->removeFromParent(true);
    _field = nullptr;
    // pop() adds these to the module skin; they come off so that the next exercise begins without
    // them.
    for (const char* item : {"rightBoard", "right", "wrong"})
        skinItem(item)->removeFromParent();
    if (picture()) picture()->clearContent();
}

void TypingController::stopSounds() {
    // The prompt exists only between initSkin() and releaseSkin(); at other times there is nothing
    // to stop.
    if (_prompt) _prompt->stop();
}

void TypingController::onTyping(bool isTyping) {
    // While the keyboard is open the answer counts as incomplete, even when the field is already
    // full.
    setAnswerComplete(!isTyping && _field->isFinished());
    if (isTyping) btnCheck()->setVisible(false);
}

void TypingController::showVerdict(Verdict verdict) {
    // Stands before the early return, so the lock also holds for TryAgain until onAnswerAgain()
    // lifts it.
    _desk->setLocked(true);
    if (verdict == Verdict::TryAgain) return;
    showAnswer(verdict == Verdict::Right);
    pop(verdict == Verdict::Right ? "right" : "wrong");
    showRightAnswer();
}

// A right answer is trimmed and coloured whole. For a wrong one getWrongIndex() gives several sets
// of positions and the smallest is marked: {2, 5} is taken before {1, 2, 3}. Without a set no
// block changes its colour.
void TypingController::showAnswer(bool isRight) {
    const text::TextBlock::List& shown = _field->textBlocks();
    if (isRight) {
        for (const auto& block : shown) {
            block->trim();
            block->style.setColor(WritingColors::ANSWER);
        }
    } else if (const auto wrong = _field->getWrongIndex(); !wrong.empty()) {
        const auto fewest = std::ranges::min(wrong, {}, &text::TextGroup::Positions::size);
        // A position past the blocks shown has nothing to colour: with 4 blocks, position 5 is
        // skipped.
        for (const int position : fewest)
            if (position < std::ssize(shown)) shown[position]->style.setColor(AnswerColors::WRONG);
    }
    _line->textFieldRender()->update();
}

void TypingController::showRightAnswer() {
    skinItem<shellui::SUContainer>("rightBoard")
        ->getItem<rt::TextField>("text")
        ->setText(boardText(exercise().cell(0)));
    pop("rightBoard");
}

void TypingController::pop(const QString& item) {
    moduleSkin()->addChild(skinItem(item));
    rt::popIn(skinItem(item), POP_SECONDS, _exerciseLife);
}

void TypingController::clear() {
    const auto inputs = _field->inputBlocks();
    for (const auto& input : inputs)
        input->clearInput();
    const auto render = _line->textFieldRender<text::TypingRender>();
    render->setLastBlock(inputs.front());
    // Draws the emptied text first; the second update then works with the full width again.
    render->update();
    // A long answer has made the letters small.
    render->setMaxWidth(LINE.textWidth);
    render->update();
    // Clearing does not pass through onTyping(), so the answer is marked incomplete here.
    setAnswerComplete(false);
}

BaseAnswer::Ptr TypingController::createNewRecord() {
    return std::make_shared<learning::TypingAnswer>();
}

void TypingController::fillAnswer(BaseAnswer& answer) {
    // Reads the live field, so it must run before clear() empties it or releaseExercise() drops
    // it.
    answer.updateAnswerData(learning::Typing{getTypingInfo(), isRight()});
}

}  // namespace praxo::typing
