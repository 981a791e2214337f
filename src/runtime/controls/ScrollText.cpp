/*
 * Puts one text renderer into the scrolled content; how it wraps follows the vertical policy at
 * each measuring.
 */
#include "runtime/controls/Scroller.h"

namespace rt {

ScrollText::ScrollText() : _renderer(theme().makeTextRenderer()) {
    content()->addChild(_renderer);
}

void ScrollText::setText(const QString& text) {
    _text = text;
    _renderer->setText(text);
}

void ScrollText::setFormat(const TextFormat& format) {
    _renderer->setFormat(format);
}

void ScrollText::setHtml(bool isHtml) {
    _renderer->setHtml(isHtml);
}

QSizeF ScrollText::contentSize() const {
    // One that scrolls only sideways has its paragraphs in single lines.
    const bool wraps = verticalPolicy != Policy::Off;
    _renderer->setWordWrap(wraps);
    // Comes before the height is read, which depends on where lines break; a view without width
    // leaves the renderer's width alone.
    if (wraps && viewArea().width() > 0) _renderer->setWidth(viewArea().width());
    return {_renderer->width(), _renderer->height()};
}

}  // namespace rt
