#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "praxo/intensiveListening/MarkedComparison.h"
#include "praxo/writing/CaretEditor.h"

namespace praxo::intensiveListening {

/// Where one transcript is typed, and compared in the end.
class ILAnswerBoard : public shellui::SUContainer {
public:
    using Ptr = std::shared_ptr<ILAnswerBoard>;

    /// The height of the caret, and the step in which the board grows.
    static constexpr double SIZE = 31;
    static constexpr double FIELD_X = 100;  // beside a name
    /// How far the background reaches above the text.
    static constexpr double MARGIN_ABOVE = 8;

    struct Data {
        QString name;
        QString rightStr;
    };

    /// The field is as large as the image. Only a board with a name shows that.
    ILAnswerBoard(const Data& data, rt::DisplayObject::Ptr image, bool hasName);

    const shellui::VantuTextField::Ptr& answerText() const { return _field; }
    const rt::DisplayObject::Ptr& bgImage() const { return _background; }
    /// Null without a name.
    rt::DisplayObject::Ptr nameText() const { return getChildByName("nameText"); }
    /// What was typed, also once the field shows the result.
    const QString& typedText() const { return _editor.text(); }
    const QString& transcript() const { return _transcript; }
    CaretEditor& editor() { return _editor; }
    QPointF cursorPoint() const { return {_editor.cursor()->x(), _editor.cursor()->y()}; }

    /// The board grows with its text.
    void keyDown(const QString& key);
    void clearFocus() { _editor.hideCursor(); }

    WordCount doCheck() const { return WordCount::of(typedText(), _transcript); }
    /// The marked comparison, in a field that has room for it.
    void showResult();
    double answerHeight() const { return heightOf(_transcript, _field->width()); }
    static double heightOf(const QString& text, double width);

private:
    void setFieldHeight(double height);

    QString _transcript;
    rt::DisplayObject::Ptr _background;
    shellui::VantuTextField::Ptr _field;
    CaretEditor _editor;
};

}  // namespace praxo::intensiveListening
