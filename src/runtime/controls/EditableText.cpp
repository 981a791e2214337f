/*
 * Edits a text through an anchor and a caret, between which the selection lies; when equal,
 * nothing is selected. Insertion and deletion both replace the selected range and then collapse it
 * behind the result. Positions count QChars, while steps go by whole visible characters. The
 * filter for accepted characters works apart from this state.
 */
#include "runtime/controls/EditableText.h"

#include <QTextBoundaryFinder>

namespace rt {

namespace {

/// The last entry of the pattern that matches the character decides.
bool accepts(const QString& pattern, QChar character) {
    // A leading "^" starts from accepting everything; the loop meets the sign again and turns what
    // follows into exceptions.
    bool isAccepted = pattern.startsWith(u'^');
    bool isException = false;
    bool isEscaped = false;
    bool isRange = false;
    QChar last(0);
    for (const QChar next : pattern) {
        const bool isSign = !isEscaped && (next == u'\\' || next == u'^' || next == u'-');
        if (isSign) {
            isEscaped = next == u'\\';
            // Each further "^" switches back: "a-z^m-p^n" accepts n but not m.
            isException ^= next == u'^';
            isRange |= next == u'-';
            continue;
        }
        // In "0-9", the 0 is first tested alone and kept in last; after the sign, the 9 tests the
        // range from 0 to 9.
        const QChar first = isRange ? last : next;
        if (first <= character && character <= next) isAccepted = !isException;
        last = isRange ? QChar(0) : next;
        isEscaped = isRange = false;
    }
    return isAccepted;
}

}  // namespace

void EditableText::setText(const QString& text) {
    _text = text;
    moveTo(length());
}

QString EditableText::selectedText() const {
    return _text.mid(selectionBegin(), selectionEnd() - selectionBegin());
}

void EditableText::insert(const QString& text) {
    const int begin = selectionBegin();
    // Without a selection the range is empty and this only inserts.
    _text.replace(begin, selectionEnd() - begin, text);
    moveTo(begin + int(text.size()));
}

void EditableText::erase(int direction) {
    // Moving only the caret selects one character, which insert() then removes. At the end of the
    // text nothing gets selected or removed.
    if (!hasSelection()) _caret = neighbour(direction);
    insert({});
}

void EditableText::moveTo(int position, bool selects) {
    _caret = std::clamp(position, 0, length());
    if (!selects) _anchor = _caret;
}

void EditableText::step(int direction, bool selects) {
    // With 2 to 5 selected, a plain step left goes to 2 and one right to 5.
    if (hasSelection() && !selects)
        moveTo(direction < 0 ? selectionBegin() : selectionEnd());
    else
        moveTo(neighbour(direction), selects);
}

/// Some characters, such as emojis, take several places in the text.
int EditableText::neighbour(int direction) const {
    QTextBoundaryFinder finder(QTextBoundaryFinder::Grapheme, _text);
    finder.setPosition(_caret);
    const auto next = direction < 0 ? finder.toPreviousBoundary() : finder.toNextBoundary();
    // The finder returns -1 when there is no further boundary; the caret then stays.
    return next < 0 ? _caret : int(next);
}

int EditableText::startOfCharacter(int position) const {
    QTextBoundaryFinder finder(QTextBoundaryFinder::Grapheme, _text);
    finder.setPosition(position);
    // In an emoji that takes places 0 to 2, position 1 becomes 0.
    return finder.isAtBoundary() ? position : std::max(0, int(finder.toPreviousBoundary()));
}

void EditableText::selectWordAt(int position) {
    if (_text.isEmpty()) return;
    QTextBoundaryFinder finder(QTextBoundaryFinder::Word, _text);
    // Kept before the last character, so that a word end follows even for a position at the end.
    // In "hello world", position 8 selects 6 to 11.
    finder.setPosition(std::clamp(position, 0, length() - 1));
    _anchor = finder.isAtBoundary() ? int(finder.position()) : int(finder.toPreviousBoundary());
    _caret = int(finder.toNextBoundary());
}

QString restricted(const QString& text, const QString& pattern) {
    QString accepted;
    // Each QChar is tested by itself, so "a1b2" with "0-9" leaves "12". An empty pattern accepts
    // nothing.
    for (const QChar character : text)
        if (accepts(pattern, character)) accepted += character;
    return accepted;
}

}  // namespace rt
