/*
 * Shows a passage with blanks for its gaps, and its translation on a board that a touch turns
 * over. buildExercise() fills both sides and then calls switchContent(), which alone decides what
 * is visible, how tall the board is and whether the sound must stop. As there is nothing to judge,
 * the result is offered as soon as the exercise is built.
 */
#include "praxo/essay/EssayTransController.h"

#include "clientlib/shellui/Controls.h"
#include "clientlib/shellui/scrolling/SUFScrollContainer.h"
#include "learning/answers/WritingAnswers.h"
#include "praxo/writing/Keys.h"
#include "runtime/display/LastTap.h"
#include "text/parser/EssayParser.h"

namespace praxo::essay {

namespace {

const Course COURSE{.skin = "essay_skin", .offersExplanation = false};
constexpr struct { double questionTop = 390, explanationTop = 135, bottom = 665; } BOARD;
constexpr double TEXT_UNDER_BUTTON = 95;

QString plainTextOf(const QString& markup) {
    text::EssayParser parser;
    parser.parse(markup);
    QString plain;
    for (const text::TextGroup::Ptr& group : parser.groups()) {
        // Each group that has needUpdate set gets six underscores in front of whatever text blocks
        // it holds.
        if (group->needUpdate) plain += "______";
        for (const text::TextBlock::Ptr& block : group->textBlocks())
            plain += block->text();
    }
    return plain;
}

}  // namespace

EssayTransController::EssayTransController(LearningBaseApp& app)
    : ExerciseController(app, COURSE) {}

void EssayTransController::registerUiBuilder() {
    registerItem<shellui::SUFScrollContainer>("SUFScrollContainer");
    registerItem<ScrollTextRenderer>("ScrollTextRenderer");
}

void EssayTransController::initSkin() {
    _prompt.emplace(_app.soundManager(), *skinItem<shellui::SUContainer>("sounditem"),
                    PromptPlayer::Button::Toggles);
    _translationTap = std::make_shared<rt::TapGesture>(skinItem("explainText"));
    // Always leads back to the passage, as the translation is visible only on its own side.
    _translationTap->on(rt::Gesture::RECOGNIZED, _moduleLife,
                        [this] { switchContent(Side::Question); });
    const auto area = skinItem<ScrollTextRenderer>("explainText")->scrollContainer();
    // Remembers the height that the skin gives. showTranslation() changes the area for each
    // exercise, and starting from the changed height would make it shrink again and again.
    _translationHeight = area->height();
    shellui::onTouch(*skinItem("board"), rt::TouchPhase::Began, _moduleLife, [this] {
        // Comes before the switch, which moves the board under the finger.
        rt::LastTap::current().changeMeaning();
        switchContent(_side == Side::Question ? Side::Explanation : Side::Question);
    });
}

void EssayTransController::releaseSkin() {
    _prompt.reset();
    // The member is emptied before the gesture is disposed of, and the test covers a release
    // without a gesture.
    if (const auto tap = std::exchange(_translationTap, nullptr)) tap->dispose();
}

void EssayTransController::buildExercise() {
    skinItem<ScrollTextRenderer>("qScroll")->updateText(
        plainTextOf(questionTexts(exercise().exerciseCells).join("")));
    showTranslation();
    _prompt->setSound(explanation().sound);
    switchContent(Side::Question);
    offerResult();
}

/// One that fits lets the finger through to the board; a longer one scrolls, below the button.
void EssayTransController::showTranslation() {
    const auto translation = skinItem<ScrollTextRenderer>("explainText");
    const auto area = translation->scrollContainer();
    area->setY(explanation().sound.isEmpty() ? 0 : TEXT_UNDER_BUTTON);
    // Keeps the lower edge in place: a skin height of 500 becomes 405 when the text starts at 95
    // under the sound button.
    area->setHeight(_translationHeight - area->y());
    translation->updateText(explanation().text.replace('|', "<br>"));
    translation->setTouchable(translation->textRenderer()->textHeight() > area->height());
}

void EssayTransController::switchContent(Side side) {
    _side = side;
    const bool showsQuestion = side == Side::Question;
    skinItem("strBtn")->setVisible(showsQuestion);
    skinItem("qScroll")->setVisible(showsQuestion);
    skinItem("explainText")->setVisible(!showsQuestion);
    skinItem("sounditem")->setVisible(!showsQuestion && !explanation().sound.isEmpty());
    const auto board = skinItem("board");
    board->setY(showsQuestion ? BOARD.questionTop : BOARD.explanationTop);
    // The bottom stays at 665 while the top moves, so the board is 275 high under the passage and
    // 530 high with the translation.
    board->setHeight(BOARD.bottom - board->y());
    // Only the way back to the passage stops the sound; its button is hidden from then on.
    if (showsQuestion) stopSounds();
}

void EssayTransController::stopSounds() {
    // There is no prompt before initSkin() and after releaseSkin().
    if (_prompt) _prompt->stop();
}

BaseAnswer::Ptr EssayTransController::createNewRecord() {
    return std::make_shared<learning::EssayAnswer>();
}

}  // namespace praxo::essay
