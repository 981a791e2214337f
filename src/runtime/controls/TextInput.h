#pragma once

#include "runtime/controls/EditableText.h"
#include "runtime/controls/Press.h"
#include "runtime/controls/TextRenderer.h"
#include "runtime/display/Screen.h"

#include <memory>

namespace rt {

/// The editing part of a text input: the text with its caret and selection. Sends "change",
/// "focusIn", "focusOut" and "enter". While the system's own keyboard is up for it, it is between
/// "softKeyboardActivate" and "softKeyboardDeactivate" (bubbling).
class TextEditor : public Control, public KeyboardClient {
public:
    TextEditor();

    const QString& text() const { return _content.text(); }
    void setText(const QString& text);
    void setFormat(const TextFormat& format);

    /// What an editor accepts. Pasted and composed texts are held to it too.
    int maxChars = 0;  // 0: no limit
    QString restrict;  // the accepted characters, with ranges such as "a-z"; empty: all
    bool isMultiline = false;
    QString softKeyboardType = "default";  // or "number"
    void setPassword(bool isPassword);

    bool hasFocus() const;
    void setFocus();
    void clearFocus();
    int selectionBegin() const { return _content.selectionBegin(); }
    int selectionEnd() const { return _content.selectionEnd(); }
    void selectRange(int begin, int end);
    /// Nothing is typed, nor being composed.
    bool isEmpty() const { return text().isEmpty() && _composition.isEmpty(); }

    /// Touches on the field that the editor stands in. A tap takes the focus and places the caret;
    /// with the focus, a drag or a double tap selects.
    void followTouch(const TouchEvent& event, const DisplayObject& field);

    bool keyPressed(const KeyEvent& key) override;
    void textCommitted(const QString& text) override;
    void textComposed(const QString& text) override;
    QRectF caretArea() const override;
    Qt::InputMethodHints inputHints() const override;
    void softKeyboardChanged(bool isOpen) override;
    void focusLost() override;

    void render(Painter& painter) override;
    void dispose() override;

protected:
    void layout() override;
    void onStageChanged(bool isOnStage) override;

private:
    void type(const QString& text);
    void edited(const QString& before);
    bool moveWith(const KeyEvent& key);
    bool editWith(const KeyEvent& key);
    bool useClipboard(QChar command);
    bool moveOn(int direction);
    void moveCaret(int position, bool selects);
    void select(const Touch& touch);

    QString shownText() const;
    int shownCaret() const { return _content.caret() + int(_composition.size()); }
    QRectF caretBox(int position) const;
    int positionAt(QPointF point) const;
    int typedPosition(int shownPosition) const;
    int lineAt(int position) const;
    int endOfLine(int line) const;
    void revealCaret();
    void lightCaret();

    EditableText _content;
    QString _composition;  // stands at the caret until the input method commits it
    TextFormat _format;
    NativeText _native;
    QPointF _offset;  // of the view, when there is more text than the editor shows
    Texture::Ptr _picture;
    bool _isPassword = false;

    bool _isCaretLit = false;
    quint64 _blinkTimer = 0;
    Press _press;
    std::optional<int> _selectingFinger;
    bool _isClaimed = false;
};

/// A field to type into. Sends "change", "focusIn", "focusOut" and "enter"; the soft keyboard's
/// events of its editor bubble through it. The tab key leads into the first field and on to the
/// next.
class TextInput : public Control {
public:
    TextInput();

    const QString& text() const { return _editor->text(); }
    void setText(const QString& text) { _editor->setText(text); }
    void setPrompt(const QString& prompt);
    void setPromptFormat(const TextFormat& format);
    const std::shared_ptr<TextEditor>& editor() const { return _editor; }

    enum class Skin { Normal, Focused, Disabled };
    /// A state without a skin shows the normal one.
    void setSkin(Skin state, DisplayObject::Ptr skin);
    void setPadding(double top, double right, double bottom, double left);
    void setEnabled(bool isEnabled) override;

    void setFocus() { _editor->setFocus(); }
    void clearFocus() { _editor->clearFocus(); }
    bool hasFocus() const { return _editor->hasFocus(); }

protected:
    void layout() override;
    void onStageChanged(bool isOnStage) override;

private:
    const DisplayObject::Ptr& shownSkin() const;
    void onTouchAnywhere(const TouchEvent& event);
    void onKeyAnywhere(KeyEvent& key);

    std::shared_ptr<TextEditor> _editor;
    TextRenderer::Ptr _prompt;
    DisplayObject::Ptr _skins[3];
    QMarginsF _padding;
    Listener _touchListener;
    Listener _keyListener;
};

}  // namespace rt
