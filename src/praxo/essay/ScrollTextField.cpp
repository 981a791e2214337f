/*
 * Connects a caret editor to a text that grows inside a scroll container. Edits by key and clear()
 * run through refresh(), which fits the touch area, then reports the caret and last the text. The
 * editor exists from onCreateComplete() on, and the text methods need it.
 */
#include "praxo/essay/ScrollTextField.h"

namespace praxo::essay {

namespace {

constexpr CaretEditor::Caret CARET{.height = 26};
constexpr double LEADING = 6;
constexpr double ROOM_FOR_BAR = 15;
constexpr double ROOM_BELOW_TEXT = 50;
constexpr double LEAST_HEIGHT = 500;

}  // namespace

void ScrollTextField::onCreateComplete() {
    scrollContainer()->addChild(touchArea());
    scrollContainer()->addChild(textRenderer());
    textRenderer()->isAutoSizeByText = true;
    textRenderer()->setLeading(LEADING);
    _editor.emplace(textRenderer(), CARET);
}

void ScrollTextField::keyDown(const QString& key) {
    if (_editor->keyDown(key)) refresh();
}

void ScrollTextField::clear() {
    _editor->clear();
    refresh();
}

void ScrollTextField::append(const QString& str) {
    _editor->append(str);
    fitTouchArea();
}

void ScrollTextField::updateCursor(int index) {
    _editor->updateCursor(index);
    // Also sent when setEnable(true) brings the caret back, so listeners can't take it as a sign
    // of an edit.
    dispatchEventWith(CURSOR_UPDATE, false, _editor->cursor()->y());
}

void ScrollTextField::setEnable(bool isEnabled) {
    isEnabled ? updateCursor() : _editor->hideCursor();
}

void ScrollTextField::setScrollSize(const QSizeF& size) {
    scrollContainer()->setWidth(size.width());
    scrollContainer()->setHeight(size.height());
    touchArea()->setWidth(size.width());
    textRenderer()->setWidth(size.width() - ROOM_FOR_BAR);
    // Comes after the new width, which can wrap the text differently and change its height.
    fitTouchArea();
}

void ScrollTextField::refresh() {
    fitTouchArea();
    updateCursor();
    dispatchEventWith(TEXT_CHANGE, false, text().isEmpty());
}

void ScrollTextField::fitTouchArea() {
    // A text 300 high gets an area of 500, and one 480 high gets 530, so there is room to tap
    // below the last line.
    touchArea()->setHeight(std::max(LEAST_HEIGHT, textRenderer()->height() + ROOM_BELOW_TEXT));
}

}  // namespace praxo::essay
