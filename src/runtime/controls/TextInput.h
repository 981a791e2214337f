#pragma once

#include "runtime/controls/TextRenderer.h"
#include "runtime/display/Screen.h"

#include <memory>

namespace rt {

/// The editing part of a text input: the text with its caret and selection.
class TextEditor : public Control, public KeyboardClient {
public:
    TextEditor();

    const QString& text() const { return _text; }
    void setText(const QString& text);
    void setFormat(const TextFormat& format);

    /// What an editor accepts. Pasted and composed texts are held to it too.
    int maxChars = 0;  // 0: no limit
    QString restrict;  // the accepted characters, with ranges such as "a-z"; empty: all
    bool isMultiline = false;
    QString softKeyboardType = "default";  // or "number"
    void setPassword(bool isPassword);
    void setEditable(bool isEditable);

    bool hasFocus() const;
    void setFocus();
    void clearFocus();
    int selectionBegin() const { return _selectionBegin; }
    int selectionEnd() const { return _selectionEnd; }
    void selectRange(int begin, int end);

    bool keyPressed(const KeyEvent& key) override;
    void textCommitted(const QString& text) override;
    void textComposed(const QString& text) override;
    QRectF caretArea() const override;
    void focusLost() override;

protected:
    void layout() override;

private:
    void replaceSelection(const QString& text);
    QString accepted(const QString& text, int room) const;

    QString _text;
    QString _composition;
    TextFormat _format;
    NativeText _native;
    Image::Ptr _image;
    std::shared_ptr<Quad> _caret;
    int _selectionBegin = 0;
    int _selectionEnd = 0;
    bool _isPassword = false;
    bool _isEditable = true;
};

/// A field to type into. Sends "change", "focusIn", "focusOut" and "enter".
class TextInput : public Control {
public:
    TextInput();

    const QString& text() const;
    void setText(const QString& text);
    void setPrompt(const QString& prompt);
    void setPromptFormat(const TextFormat& format);
    const std::shared_ptr<TextEditor>& editor() const { return _editor; }
    void setEditor(std::shared_ptr<TextEditor> editor);

    enum class Skin { Normal, Focused, Disabled };
    /// A state without a skin shows the normal one.
    void setSkin(Skin state, DisplayObject::Ptr skin);
    void setPadding(double top, double right, double bottom, double left);
    void setEnabled(bool isEnabled) override;

    void setFocus();
    void clearFocus();
    bool hasFocus() const;

protected:
    void layout() override;

private:
    std::shared_ptr<TextEditor> _editor;
    TextRenderer::Ptr _prompt;
    DisplayObject::Ptr _skins[3];
    QMarginsF _padding;
};

}  // namespace rt
