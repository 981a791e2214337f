#pragma once

#include "clientlib/shellui/texts/VantuTextField.h"
#include "runtime/controls/EditableText.h"
#include "runtime/display/Image.h"

namespace praxo {

/// A free text that keys edit in a text field, with its caret.
class CaretEditor {
public:
    static constexpr double CURSOR_WIDTH = 2;
    // For updateCursor().
    static constexpr int END = -1;
    static constexpr int STAY = -99;

    struct Caret {
        double height;
        double drop = 0;  // below the top of its line
    };

    CaretEditor(shellui::VantuTextField::Ptr field, Caret caret);

    const QString& text() const { return _content.text(); }
    /// False when the key changes nothing: no text begins with a blank or a line break, and
    /// neither follows its like.
    bool keyDown(const QString& key);
    /// At the caret, which is not drawn anew.
    void append(const QString& text);
    void clear();

    int focusIndex() const { return _content.caret(); }
    /// Negative: to the end.
    void setFocusIndex(int index) { _content.moveTo(index < 0 ? _content.length() : index); }
    /// The character under the finger, or END.
    int characterAt(const rt::Touch& touch) const;
    /// Draws the caret behind that character.
    void updateCursor(int index = STAY);
    void hideCursor() { _cursor->setVisible(false); }
    /// A child of the field.
    const rt::DisplayObject::Ptr& cursor() const { return _cursor; }

private:
    QPointF caretCorner() const;

    shellui::VantuTextField::Ptr _field;
    Caret _caret;
    rt::DisplayObject::Ptr _cursor;
    rt::EditableText _content;
};

}  // namespace praxo
