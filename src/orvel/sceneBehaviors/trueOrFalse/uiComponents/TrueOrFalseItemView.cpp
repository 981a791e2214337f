/*
 * Builds one row from a question: number, statement, "T" and "F" buttons and a checkmark.
 * setData() must come before onInit(), which reads the question and the width to place everything.
 * A choice goes through checkRight(), which closes the row, plays the verdict and colours the
 * right letter; resetProperties() opens it again. Whatever changes the text height has to be
 * followed by updateLayout(), as the other parts are centred on the statement.
 */
#include "orvel/sceneBehaviors/trueOrFalse/uiComponents/TrueOrFalseItemView.h"

#include "orvel/sceneBehaviors/common/utils/Keys.h"
#include "orvel/sceneBehaviors/common/utils/Release.h"

namespace orvel::trueOrFalse {

namespace {

constexpr double MAX_SERIAL_NUMBER_TEXT_FONT = 45;
constexpr double MAX_TEXT_FONT_SIZE = 35;
constexpr double MIN_TEXT_FONT_SIZE = 12;
constexpr quint32 NORMAL_COLOR = 0x000000;
constexpr quint32 RIGHT_COLOR = 0x32C8ED;

constexpr QSizeF OPTION(55, 45);
constexpr double LETTER_SIZE = 45;
constexpr QPointF LETTER_SHIFT(2, 3);  // a capital leaves the foot of its line empty
constexpr double RIGHT_MARGIN = 60;
constexpr double BETWEEN_OPTIONS = 20;
constexpr double BEFORE_OPTIONS = 50;
constexpr double STATEMENT_X = 57;
constexpr double CHECKMARK_SCALE = 0.6;
constexpr QPointF CHECKMARK_PIVOT(25, 50);
constexpr double REVEAL_SECONDS = 1;

}  // namespace

void TrueOrFalseItemView::setData(QuestionVO::Ptr question, int orderIndex, double width) {
    _question = std::move(question);
    _orderIndex = orderIndex;
    _width = width;
}

void TrueOrFalseItemView::onInit() {
    PageView::onInit();
    // Only the first answer is asked for and "F" gets the opposite, so exactly one button is the
    // key, as rightOption() expects.
    const bool isTrue = isKeyAt(*_question, 0);
    // Placed from the right edge inwards. A width of 1000 puts "F" at 885 and "T" at 810, and
    // leaves the statement 810 - 50 - 57 = 703.
    const double falseX = _width - RIGHT_MARGIN - OPTION.width();
    const double trueX = falseX - BETWEEN_OPTIONS - OPTION.width();
    _options = {addOption("T", trueX, isTrue), addOption("F", falseX, !isTrue)};
    _number = addText(QString::number(_orderIndex), 0, STATEMENT_X, MAX_SERIAL_NUMBER_TEXT_FONT);
    _statement = addText(_question->questionStem->text, STATEMENT_X,
                         trueX - BEFORE_OPTIONS - STATEMENT_X, MAX_TEXT_FONT_SIZE);

    smRight = mSceneHelperPlugin->createSceneCommonComponentItem_checkmark_movie();
    smRight->setScale(CHECKMARK_SCALE);
    smRight->setPivotX(CHECKMARK_PIVOT.x());
    smRight->setPivotY(CHECKMARK_PIVOT.y());
    smRight->setX(rightOption().x() + OPTION.width() / 2);
    smRight->includeInLayout = false;
    addChild(smRight);
    updateLayout();
}

rt::TextField::Ptr TrueOrFalseItemView::addText(const QString& text, double x, double width,
                                                double size) {
    const auto field = makeText(width, OPTION.height(), text, size);
    field->setHAlign("left");
    field->setAutoSize("vertical");
    field->setX(x);
    addChild(field);
    // The number and the statement both toggle the statement's sound; without one they are not
    // made touchable here.
    if (const SoundObject::Ptr sound = soundOf(_question->questionStem->soundPath)) {
        field->setTouchable(true);
        onRelease(*field, _life, [this, sound] { oneSound().toggle(sound); });
    }
    return field;
}

TrueOrFalseOptionView::Ptr TrueOrFalseItemView::addOption(const QString& letter, double x,
                                                          bool isKey) {
    const auto option = makeView<TrueOrFalseOptionView>(OPTION);
    option->setName("option_" + letter);
    // A capital fits the button, although its line does not.
    const rt::TextField::Ptr field = option->setText(letter, LETTER_SIZE);
    field->setFontSize(LETTER_SIZE);
    field->setAutoSize("vertical");
    field->setPosition(LETTER_SHIFT.x(),
                       (OPTION.height() - field->height()) / 2 + LETTER_SHIFT.y());
    option->setX(x);
    option->isKey = isKey;
    // A plain pointer, since an option holding a shared pointer to itself in its own callback
    // would never be freed.
    option->onChosen = [this, option = option.get()] { checkRight(*option); };
    addChild(option);
    return option;
}

void TrueOrFalseItemView::updateLayout() {
    // A statement lower than a button is centred on it: a height of 25 gives y 10 and buttons at
    // 0. A taller one starts at 0 and the buttons move down: a height of 85 puts them at 20.
    _statement->setY(std::max(OPTION.height() - textHeight(), 0.0) / 2);
    const double middle = _statement->y() + textHeight() / 2;
    _number->setY(middle - _number->height() / 2);
    for (const auto& option : _options)
        option->setY(middle - OPTION.height() / 2);
    smRight->setY(middle + OPTION.height() / 2);
}

double TrueOrFalseItemView::overhang() const {
    // A row 45 high with text of 25 reaches 10 below it. Text as high as the row gives 0.
    return std::max(std::floor((height() - textHeight()) / 2), 0.0);
}

bool TrueOrFalseItemView::reduceFontSize() {
    // The statement alone sets the limit, although the number shrinks along with it.
    if (_statement->fontSize() <= MIN_TEXT_FONT_SIZE) return false;
    for (const auto& field : {_number, _statement})
        field->setFontSize(field->fontSize() - 1);
    updateLayout();
    return true;
}

void TrueOrFalseItemView::checkRight(TrueOrFalseOptionView& chosen) {
    // Marks the row as decided and tests the old value in one step, so a second choice does
    // nothing.
    if (std::exchange(_trialCompleted, true)) return;
    oneSound().stop();
    for (const auto& option : _options)
        option->setTouchable(false);

    // Both outcomes continue this chain, so the page is locked whichever button was chosen.
    PageSteps verdict = steps().lock(page.lock());
    if (chosen.isKey) {
        colourRightLetter();
        // A chain of its own, so the checkmark plays alongside the sound and not after it.
        steps().watch(smRight).run();
        verdict.play(Effect::CORRECT).wait(REVEAL_SECONDS).run();
        return;
    }
    // The wrong look shows at once, but the right letter is coloured only after the pause, with
    // the second sound.
    chosen.showWrong();
    verdict.play(Effect::WRONG)
        .wait(REVEAL_SECONDS)
        .play(Effect::SHOW_CORRECT)
        .then([this] { colourRightLetter(); })
        .run();
}

void TrueOrFalseItemView::colourRightLetter() {
    // Clears any other look first, so that the colour is set on the normal one.
    rightOption().showNormal();
    rightOption().textField()->setColor(RIGHT_COLOR);
}

void TrueOrFalseItemView::resetProperties() {
    for (const auto& option : _options) {
        option->showNormal();
        option->textField()->setColor(NORMAL_COLOR);
        option->setTouchable(true);
    }
    smRight->setVisible(false);
    _trialCompleted = false;
}

}  // namespace orvel::trueOrFalse
