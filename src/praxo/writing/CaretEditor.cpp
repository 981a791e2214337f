/*
 * Edits a text by key tokens and draws a thin quad as its caret. keyDown() changes _content and
 * copies the result to the field, but leaves the quad where it is; updateCursor() must follow to
 * place it behind the character before the focus.
 */
#include "praxo/writing/CaretEditor.h"

#include "praxo/writing/WritingColors.h"


namespace praxo {

namespace {

constexpr double ROOM_BETWEEN_LINES = 6;

}  // namespace

CaretEditor::CaretEditor(shellui::VantuTextField::Ptr field, Caret caret)
    : _field(std::move(field)),
      _caret(caret),
      _cursor(std::make_shared<rt::Quad>(CURSOR_WIDTH, caret.height, WritingColors::CURSOR)) {
    _cursor->setName("caret");
    _cursor->setTouchable(false);
    _field->addChild(_cursor);
    hideCursor();
}

bool CaretEditor::keyDown(const QString& key) {
    if (key == "{del}") {
        if (focusIndex() == 0) return false;
        _content.erase(-1);
        _field->setText(text());
        return true;
    }
    const QString typed = key == "{return}" ? "\n" : key == "{space}" ? " " : key;
    const bool isSpacing = typed != key;
    // Looks only at what stands before the caret: after "a " another {space} is refused, while a
    // {return} goes in.
    if (isSpacing && (text().isEmpty() || text().left(focusIndex()).endsWith(typed))) return false;
    append(typed);
    return true;
}

void CaretEditor::append(const QString& typed) {
    _content.insert(typed);
    _field->setText(text());
}

void CaretEditor::clear() {
    _content.setText({});
    _field->setText({});
}

int CaretEditor::characterAt(const rt::Touch& touch) const {
    return _field->getCharIndexByLocalPoint(touch.location(*_field) * _field->pixelScale(), true);
}

void CaretEditor::updateCursor(int index) {
    // STAY lies below END and so leaves the focus alone; index 3 moves it to 4.
    if (index >= END) setFocusIndex(index == END ? END : index + 1);
    const QPointF corner = caretCorner();
    _cursor->setPosition(corner.x(), corner.y() + _caret.drop);
    _cursor->setVisible(true);
}

// Steps back over line breaks to the last other character and counts down from its box. With its
// bottom at 40, a height of 20, a leading of 4 and two breaks, y is 40 + 6 + 24 = 70.
QPointF CaretEditor::caretCorner() const {
    int before = focusIndex() - 1;
    int breaks = 0;
    for (; before >= 0 && text()[before] == '\n'; --before)
        ++breaks;
    const auto box = _field->getCharRectangleByIndex(before, before, true);
    if (!box) return {};
    if (breaks == 0) return box->topRight();
    const double line = box->height() + _field->format().leading.value_or(0);
    return {0, box->bottom() + ROOM_BETWEEN_LINES + (breaks - 1) * line};
}

}  // namespace praxo
