#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "clientlib/shellui/texts/SUFTextInput.h"
#include "praxo/intensiveListening/MarkedComparison.h"

// The check of a dictation in two other views than the board.

namespace praxo::intensiveListening {

/// An answer that is typed with the system's keyboard.
class AnswerTextContainer : public shellui::SUContainer {
public:
    AnswerTextContainer(const QString& rightStr, const rt::DisplayObject::Ptr& image);

    const std::shared_ptr<shellui::SUFTextInput>& answerText() const { return _input; }
    WordCount doCheck() const { return WordCount::of(_input->text(), _transcript); }

private:
    QString _transcript;
    std::shared_ptr<shellui::SUFTextInput> _input = std::make_shared<shellui::SUFTextInput>();
};

/// A given answer, which its check replaces by the marked comparison.
class ReplaceTextContainer : public shellui::SUContainer {
public:
    ReplaceTextContainer(const QString& writeAnswer, const QString& rightStr,
                         const rt::DisplayObject::Ptr& image);

    const shellui::VantuTextField::Ptr& replaceText() const { return _field; }
    WordCount doCheck();
    /// Gives the field the colours of the last check again.
    void changeColor() { _field->setTextColorByArray(_runs); }

private:
    QString _transcript;
    shellui::VantuTextField::Ptr _field;
    std::vector<shellui::TextRange> _runs;
};

}  // namespace praxo::intensiveListening
