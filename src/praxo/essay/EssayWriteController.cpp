/*
 * Gives her a sheet for free writing beside a prompt that folds away to the left. A touch on the
 * sheet opens the desk and sets the cursor, and changes of text or typing lead to refreshState(),
 * which settles the hint and the buttons. Two things shape the screen, _isFolded and whether the
 * desk is typing. layOut() works out all positions from them, so it has to run after either has
 * changed.
 */
#include "praxo/essay/EssayWriteController.h"

#include "clientlib/shellui/Controls.h"
#include "clientlib/shellui/UIHelper.h"
#include "clientlib/shellui/scrolling/SUFScrollContainer.h"
#include "clientlib/shellui/texts/SUATextField.h"
#include "praxo/common/view/MsgConfirmPanel.h"
#include "praxo/common/view/ScrollTextRenderer.h"
#include "praxo/writing/Keys.h"

using shellui::UIHelper;

namespace praxo::essay {

namespace {

constexpr QRectF RECT_INPUT(492, 160, 483, 500);
/// What the sheet loses to the keyboard, and wins from the folded prompt.
constexpr double OFFSET_ESSAY_Y = 200;
constexpr double OFFSET_ESSAY_X = 409;
// The negative right margin pulls the backdrop in: around the open sheet it starts at 480, 153 and
// measures 486 by 507.
constexpr QMarginsF AROUND_SHEET(12, 7, -9, 0);
constexpr double AROUND_PROMPT = 40;
constexpr double PROMPT_SHADOW = 4;
constexpr double FOLD_SECONDS = 0.5;
constexpr struct { double height = 34, seconds = 0.2; } CURSOR_LINE;

}  // namespace

void EssayWriteController::registerUiBuilder() {
    registerItem<shellui::SUATextField>("SUATextField");
    registerItem<shellui::SUFScrollContainer>("SUFScrollContainer");
    registerItem<ScrollTextRenderer>("ScrollTextRenderer");
    registerItem<ScrollTextField>("ScrollTextField");
}

void EssayWriteController::initSkin() {
    SubjectiveController::initSkin();
    _backdrop = std::make_shared<Backdrop>(
        *moduleSkin(), EssayStyleFactory(_app.appType()).defaultBackgroundColor);
    // Index 0 puts it behind everything else in the skin.
    moduleSkin()->addChildAt(_backdrop, 0);
    skinItem("btnErase")->on(rt::events::TRIGGERED, _moduleLife, [this] {
        btnEraseClickHandler();
    });
    _tileTapGesture = std::make_shared<rt::TapGesture>(prompt()->getItem("btnTile"));
    _tileTapGesture->on(rt::Gesture::RECOGNIZED, _moduleLife, [this] { btnTiledClickHandler(); });
    shellui::onTouch(*sheet()->textRenderer(), rt::TouchPhase::Ended, _moduleLife,
                     [this](const rt::Touch& touch) { typeBehind(sheet()->characterAt(touch)); });
    // A touch beside the text sets the cursor at the end; one on the text sets it at the touched
    // character.
    shellui::onTouch(*sheet()->touchArea(), rt::TouchPhase::Ended, _moduleLife,
                     [this] { typeBehind(CaretEditor::END); });
    sheet()->on(ScrollTextField::TEXT_CHANGE, _moduleLife, [this] { refreshState(); });
    sheet()->on(ScrollTextField::CURSOR_UPDATE, _moduleLife,
                [this](const rt::Event& event) { followCursor(event.data.toNumber()); });
}

void EssayWriteController::releaseSkin() {
    _tileTapGesture = nullptr;
    _backdrop = nullptr;
    SubjectiveController::releaseSkin();
}

void EssayWriteController::buildAnswerArea() {
    prompt()->getItem<ScrollTextRenderer>("qScroll")->updateText(
        questionTexts(exercise().exerciseCells).join("").replace('|', "<br>"));
    prompt()->setX(0);
    // A prompt that was left folded opens at once here, without the slide.
    setFolded(false);
    sheet()->textRenderer()->setColor(styles().defaultTextColor);
    sheet()->clear();
    sheet()->setEnable(false);
    sheet()->scrollContainer()->scrollTo(0, 0);
    skinItem("btnErase")->setVisible(true);
}

void EssayWriteController::showLastAnswer(const rt::Value& stored) {
    QStringList parts;
    // A single value is treated as a list of one. An empty part keeps its place, so "a", none and
    // "b" give "a,,b".
    for (const rt::Value& part : stored.isList() ? stored.items() : std::vector{stored})
        parts += part.isNone() ? QString() : part.toText();
    // Relies on buildAnswerArea() having cleared the sheet, since the text is appended.
    sheet()->append(parts.join(','));
    refreshState();
}

void EssayWriteController::lockAnswer() {
    skinItem("tapHere")->setVisible(false);
    UIHelper::btnDisable(skinItem("btnErase").get());
}

void EssayWriteController::releaseExercise() {
    SubjectiveController::releaseExercise();
    // The exercise can end in the middle of a slide, whose last step releases the lock as well, so
    // release() may run twice for one fold.
    _foldLock.release();
}

void EssayWriteController::typeBehind(int character) {
    if (!isOnScreen() || !_desk->acceptsInput()) return;
    _desk->open();
    sheet()->updateCursor(character);
}

void EssayWriteController::followCursor(double top) {
    const auto area = sheet()->scrollContainer();
    // Scrolls just far enough to show the whole cursor line. With an area 300 high and the line at
    // 400, positions from 134 to 400 will do: 0 becomes 134, 200 stays and 500 becomes 400. The
    // area must be at least as high as the line, or the bounds of the clamp would cross.
    const double position =
        std::clamp(area->verticalPosition(), top + CURSOR_LINE.height - area->height(), top);
    if (position != area->verticalPosition()) area->scrollTo(0, position, CURSOR_LINE.seconds);
}

void EssayWriteController::onTyping(bool isTyping) {
    if (!isTyping) sheet()->setEnable(false);
    layOut();
    refreshState();
}

void EssayWriteController::refreshState() {
    skinItem("tapHere")->setVisible(!isComplete() && !_desk->isTyping());
    shellui::setUsable(skinItem("btnErase"), isComplete());
    refreshButtons();
}

void EssayWriteController::btnEraseClickHandler() {
    _desk->close();
    showMsgPanel("确定清空重做一次?", _exerciseLife.bind([this](const QString& choice) {
        // Asks the desk again, because it may have stopped accepting input while the panel was
        // open.
        if (choice != MsgConfirmPanel::CHOICE_YES || !_desk->acceptsInput()) return;
        sheet()->clear();
        sheet()->setEnable(false);
    }));
}

void EssayWriteController::btnTiledClickHandler() {
    const bool folds = !_isFolded;
    // When unfolding, the sheet gives up its extra width before the prompt slides back over it.
    // When folding, it widens only after the prompt has gone, in the last step.
    if (!folds) setFolded(false);
    _foldLock = lockPlayer();
    // Not with the exercise: Finish or the report may come in between, and the lock must go.
    rt::Steps(_moduleLife)
        .tween(prompt(), FOLD_SECONDS, {{"x", folds ? -OFFSET_ESSAY_X : 0}})
        .then([this, folds] {
            _foldLock.release();
            setFolded(folds);
        })
        .run();
}

void EssayWriteController::setFolded(bool isFolded) {
    _isFolded = isFolded;
    // A wide screen would show the ends of its lines.
    prompt()->getItem("qScroll")->setVisible(!isFolded);
    prompt()->getItem<rt::MovieClip>("btnTile")->setCurrentFrame(isFolded ? 1 : 0);
    layOut();
    // A new width can break the lines elsewhere, so the cursor has to be placed again.
    if (_desk->isTyping()) sheet()->updateCursor();
}

void EssayWriteController::layOut() {
    // Folding moves only the left edge and typing only the bottom. With both, the box starts at 83
    // instead of 492 and measures 892 by 300 instead of 483 by 500.
    const QRectF box = RECT_INPUT.adjusted(_isFolded ? -OFFSET_ESSAY_X : 0, 0, 0,
                                           _desk->isTyping() ? -OFFSET_ESSAY_Y : 0);
    sheet()->setPosition(box.topLeft());
    sheet()->setScrollSize(box.size());
    _backdrop->cover(box + AROUND_SHEET);
    const auto hint = skinItem("tapHere");
    // Rounded to whole pixels: the open sheet has its centre at 733.5, so a hint 100 wide would
    // otherwise start at 683.5.
    hint->setPosition(std::round(box.center().x() - hint->width() / 2),
                      std::round(box.center().y() - hint->height() / 2));

    const auto board = prompt()->getItem("bg");
    // Makes the prompt as tall as the frame that Backdrop lays round the sheet: 507 + 16 + 4 = 527
    // without the keyboard and 327 with it.
    board->setHeight((box + AROUND_SHEET).height() + 2 * Backdrop::RIM + PROMPT_SHADOW);
    prompt()->getItem<ScrollTextRenderer>("qScroll")->scrollContainer()->setHeight(board->height() -
                                                                                   AROUND_PROMPT);
}

}  // namespace praxo::essay
