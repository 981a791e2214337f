/*
 * Forwards text, format and wrapping straight to a child renderer that the theme makes, while size
 * limits wait in fields until layout() passes them on.
 */
#include "runtime/controls/Label.h"

namespace rt {

Label::Label() : _renderer(theme().makeTextRenderer()) {
    addChild(_renderer);
}

void Label::setText(const QString& text) {
    _text = text;
    _renderer->setText(text);
}

void Label::setFormat(const TextFormat& format) {
    _renderer->setFormat(format);
}

void Label::setHtml(bool isHtml) {
    _renderer->setHtml(isHtml);
}

void Label::setWordWrap(bool wordWrap) {
    _renderer->setWordWrap(wordWrap);
}

void Label::setMaxWidth(double width) {
    _maxWidth = width;
    requireLayout();
}

void Label::setMaxHeight(double height) {
    _maxHeight = height;
    requireLayout();
}

void Label::layout() {
    _renderer->setMaxSize(_maxWidth, _maxHeight);
    if (hasExplicitWidth()) _renderer->setWidth(explicitWidth());
    if (hasExplicitHeight()) _renderer->setHeight(explicitHeight());
    // The renderer's size is read last, so that the limits and explicit sizes given to it above
    // are already counted in what the label measures.
    setMeasuredSize(_renderer->width(), _renderer->height());
}

}  // namespace rt
