#pragma once

#include <QString>

#include <algorithm>

namespace rt {

/// A text with a caret and a selection. Positions lie between characters: 0 before the first.
class EditableText {
public:
    const QString& text() const { return _text; }
    int length() const { return int(_text.size()); }
    /// The caret goes to the end.
    void setText(const QString& text);

    int caret() const { return _caret; }
    int selectionBegin() const { return std::min(_anchor, _caret); }
    int selectionEnd() const { return std::max(_anchor, _caret); }
    bool hasSelection() const { return _anchor != _caret; }
    QString selectedText() const;

    /// Puts a text in place of the selection and the caret behind it.
    void insert(const QString& text);
    /// Deletes the selection, or one character before the caret (-1) or behind it (1).
    void erase(int direction);
    void moveTo(int position, bool selects = false);
    /// To the next character in the direction, or to that end of the selection.
    void step(int direction, bool selects);
    void selectWordAt(int position);
    /// A position inside a character, as between the halves of an emoji, becomes the one before it.
    int startOfCharacter(int position) const;

private:
    int neighbour(int direction) const;

    QString _text;
    int _anchor = 0;  // where the selection began
    int _caret = 0;
};

/// The characters that a pattern such as "0-9" or "a-zA-Z" accepts. "^" turns what follows into
/// exceptions ("^ " accepts all but blanks), "\" takes the next character as it is.
QString restricted(const QString& text, const QString& pattern);

}  // namespace rt
