/*
 * Holds the given or typed answer beside the transcript, which is stored with its line breaks, and
 * counts words against it. A check of the given answer also lays the marked comparison into its
 * field and keeps the colour runs, so they can be applied again later.
 */
#include "praxo/intensiveListening/TextContainers.h"


namespace praxo::intensiveListening {

namespace {

constexpr double MARGIN = 5;

}  // namespace

AnswerTextContainer::AnswerTextContainer(const QString& rightStr,
                                         const rt::DisplayObject::Ptr& image)
    : _transcript(withLineBreaks(rightStr)) {
    // Not added to the display: this field just lends its font, size and colour to the input.
    const auto look = makeTextField({1, 1});
    _input->setSkin(rt::TextInput::Skin::Normal, image);
    _input->setPadding(MARGIN, MARGIN, MARGIN, MARGIN);
    _input->setTextEditorFactory(look->fontName(), look->fontSize(), look->color(), "left",
                                 "default", true);
    addChild(_input);
}

ReplaceTextContainer::ReplaceTextContainer(const QString& writeAnswer, const QString& rightStr,
                                           const rt::DisplayObject::Ptr& image)
    : _transcript(withLineBreaks(rightStr)),
      _field(makeTextField({image->width(), image->height()}, writeAnswer)) {
    _field->addChildAt(image, 0);
    addChild(_field);
}

WordCount ReplaceTextContainer::doCheck() {
    const QString typed = _field->text();
    const MarkedComparison marked(typed, _transcript, MarkedComparison::Closing::AsAnswer);
    _runs = marked.runs();
    addChild(marked.showIn(*_field));
    return WordCount::of(typed, _transcript);
}

}  // namespace praxo::intensiveListening
