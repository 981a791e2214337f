/*
 * Builds a text renderer from a layout item: withFormatOf() reads the font, colour and spacing
 * with their defaults, and build() adds the size.
 */
#include "clientlib/shellui/texts/SUFTextFieldTextRenderer.h"

namespace shellui {

std::shared_ptr<SUFTextFieldTextRenderer> SUFTextFieldTextRenderer::build(
    const rt::XmlElement::Ptr& item, SUComponentFactory&) {
    const auto renderer = withFormatOf(*item, "Courier New");
    renderer->setWidth(item->number("tw", 500));
    // The width falls back to 500, but without "th" no height is set and the renderer keeps its
    // own.
    if (item->hasAttribute("th")) renderer->setHeight(item->number("th"));
    return renderer;
}

std::shared_ptr<SUFTextFieldTextRenderer> SUFTextFieldTextRenderer::withFormatOf(
    const rt::XmlElement& item, const QString& defaultFont) {
    // An item without attributes gives left-aligned text of size 20 with a leading of 3 in the
    // caller's font.
    rt::TextFormat format;
    format.font = item.attribute("font", defaultFont);
    format.size = item.integer("size", 20);
    format.color = quint32(item.integer("color"));
    format.bold = item.flag("bold");
    format.italic = item.flag("italic");
    format.align = item.attribute("halign", "left");
    format.indent = item.integer("indent");
    format.leading = item.integer("leading", 3);

    auto renderer = std::make_shared<SUFTextFieldTextRenderer>();
    renderer->setFormat(format);
    renderer->setWordWrap(item.flag("wordWrap"));
    renderer->setHtml(item.flag("isHTML"));
    return renderer;
}

}  // namespace shellui
