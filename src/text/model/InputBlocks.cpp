/*
 * Keeps what is typed into an answer field, and its caret, apart from the expected answer. Typing
 * is cut to the free slots or rid of doubled blanks by append(), then placed at the caret by
 * insert(). The focus index may lie outside the input, so code that edits goes through caret(),
 * while the needJump methods read such an index as the wish to leave the field.
 */
#include "text/model/InputBlocks.h"

#include "runtime/base/Texts.h"

#include <algorithm>

namespace text {

LimitInputTextBlock::LimitInputTextBlock(const QString& answer, TextStyle style)
    : TextBlock(answer, std::move(style)), _limitCharNum(int(answer.size())) {}

void LimitInputTextBlock::setText(const QString& text) {
    TextBlock::setText(text);
    _limitCharNum = int(text.size());
}

QString LimitInputTextBlock::characters() const {
    // Pads only: with five slots "ab" becomes "ab###", and longer input is not cut.
    return _input.leftJustified(_limitCharNum, SYMBOL);
}

bool LimitInputTextBlock::isInputMatch() const {
    return rt::looksAlike(_input, text());
}

void LimitInputTextBlock::setFinalInput(const QString& answer, bool changeCharNum) {
    _input = answer;
    if (changeCharNum) _limitCharNum = int(answer.size());
    makeFocusCorrect();
}

void LimitInputTextBlock::append(const QString& typed) {
    // Input set without a new slot count can exceed the slots, and left() would return the whole
    // text for a negative count.
    const int free = std::max(0, _limitCharNum - int(_input.size()));
    insert(typed.trimmed().left(free));
}

void LimitInputTextBlock::insert(const QString& typed) {
    const int at = caret();
    _input.insert(at, typed);
    _focusIndex = at + int(typed.size());
}

int LimitInputTextBlock::caret() const {
    return std::clamp(_focusIndex, 0, int(_input.size()));
}

void LimitInputTextBlock::delOneCharAtFocus() {
    _focusIndex = caret();
    if (_focusIndex > 0) _input.remove(--_focusIndex, 1);
}

void LimitInputTextBlock::clearInput() {
    _input.clear();
    _focusIndex = 0;
}

void LimitInputTextBlock::forwardFocus() {
    if (_focusIndex <= _input.size()) ++_focusIndex;
}

void LimitInputTextBlock::backwardFocus() {
    if (_focusIndex >= 0) --_focusIndex;
}

void LimitInputTextBlock::updateFocusIndex(int index) {
    _focusIndex = std::min(index, int(_input.size()));
}

bool LimitInputTextBlock::needJumpToNext(Mode mode, bool changeIndex) {
    if (isLock) return true;
    const bool isPastEnd = _focusIndex > _input.size();
    // With three slots the third letter puts the index at 3, which ends editing; an arrow key must
    // take it to 4.
    const bool jumps = mode == MODE_EDIT ? isFull() && _focusIndex >= _input.size() : isPastEnd;
    if (changeIndex && isPastEnd) makeFocusCorrect();
    return jumps;
}

bool LimitInputTextBlock::needJumpToPre(Mode mode, bool changeIndex) {
    if (isLock) return true;
    // A deletion that reaches index 0 already jumps, a move only at -1.
    const bool jumps = mode == MODE_EDIT ? _focusIndex == 0 : _focusIndex < 0;
    if (changeIndex) _focusIndex = std::max(_focusIndex, 0);
    return jumps;
}

TextBlock::Ptr LimitInputTextBlock::copy() const {
    return filledAlike(std::make_shared<LimitInputTextBlock>(text()));
}

TextBlock::Ptr LimitInputTextBlock::filledAlike(const Ptr& block) const {
    block->_input = _input;
    block->_focusIndex = _focusIndex;
    block->isLock = isLock;
    return block;
}

QString UnLimitInputTextBlock::characters() const {
    return realInput().isEmpty() ? QString(numPlaceholders(), SYMBOL) : finalInput();
}

QString UnLimitInputTextBlock::finalInput() const {
    return isLock ? realInput() : realInput().leftJustified(numPlaceholders(), SYMBOL);
}

void UnLimitInputTextBlock::append(const QString& typed) {
    // After "a " the typed " b c" goes in as "bc", since all its blanks are dropped.
    const bool followsBlank = realInput().left(caret()).endsWith(u' ');
    insert(followsBlank ? QString(typed).remove(u' ') : typed);
}

TextBlock::Ptr UnLimitInputTextBlock::copy() const {
    return filledAlike(std::make_shared<UnLimitInputTextBlock>(text(), TextStyle(), _hintStyle));
}

}  // namespace text
