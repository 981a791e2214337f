/*
 * Builds the field for one transcript, lets it grow while text is typed and finally fills it with
 * the marked comparison. The editor holds the typed text and the caret, while the field only
 * displays, so the text can still be scored after the result has replaced it.
 */
#include "praxo/intensiveListening/ILAnswerBoard.h"

namespace praxo::intensiveListening {

namespace {

constexpr QSizeF NAME(95, 34);
constexpr double MARGIN_LEFT = 5;
constexpr double ROOM_BELOW_RESULT = 20;
constexpr CaretEditor::Caret CARET{.height = ILAnswerBoard::SIZE, .drop = 3};

}  // namespace

ILAnswerBoard::ILAnswerBoard(const Data& data, rt::DisplayObject::Ptr image, bool hasName)
    : _transcript(withLineBreaks(data.rightStr)),
      _background(std::move(image)),
      _field(makeTextField({_background->width(), _background->height()})),
      _editor(_field, CARET) {
    addChild(_field);
    if (!hasName) return;
    _field->setX(FIELD_X);
    _background->setPosition(-MARGIN_LEFT, -MARGIN_ABOVE);
    _background->setWidth(_background->width() + MARGIN_LEFT);
    _field->addChildAt(_background, 0);

    const auto name = makeTextField(NAME, data.name);
    name->setName("nameText");
    name->setHAlign("right");
    name->setAutoScale(true);
    name->setX(-MARGIN_LEFT);
    addChild(name);
}

double ILAnswerBoard::heightOf(const QString& text, double width) {
    const auto field = makeTextField({width, 1}, text);
    field->isAutoSizeByText = true;
    return field->textBounds().height();
}

void ILAnswerBoard::keyDown(const QString& key) {
    if (!_editor.keyDown(key)) return;
    _editor.updateCursor();
    // The caret counts too, as it may stand below the measured text. With a field of 62, text of
    // 70 and the caret at 31, 78 is needed, which adds one step and gives 93. The field does not
    // shrink here.
    const double needed =
        MARGIN_ABOVE + std::max(heightOf(typedText(), _field->width()), cursorPoint().y() + SIZE);
    const double steps = std::ceil((needed - _field->height()) / SIZE);
    if (steps > 0) setFieldHeight(_field->height() + steps * SIZE);
}

void ILAnswerBoard::setFieldHeight(double height) {
    _field->setHeight(height);
    // Without a name the background is no child of the field and keeps its height.
    if (_background->parent() == _field.get()) _background->setHeight(height);
}

void ILAnswerBoard::showResult() {
    clearFocus();
    setFieldHeight(heightOf(typedText(), _field->width()) + answerHeight() + ROOM_BELOW_RESULT);
    _field->addChild(MarkedComparison(typedText(), _transcript).showIn(*_field));
}

}  // namespace praxo::intensiveListening
