/*
 * Builds a text renderer from a layout item: the font attributes are collected into one format,
 * which is then applied together with wrapping, HTML mode and size. No text is set.
 */
#include "clientlib/shellui/SUFTextFieldTextRenderer.h"

namespace shellui {

std::shared_ptr<SUFTextFieldTextRenderer> SUFTextFieldTextRenderer::build(
    const rt::XmlElement::Ptr& item, SUComponentFactory&) {
    rt::TextFormat format;
    format.font = item->attribute("font", "Courier New");
    format.size = item->integer("size", 20);
    format.color = quint32(item->integer("color"));
    format.bold = item->flag("bold");
    format.italic = item->flag("italic");
    format.align = item->attribute("halign", "left");
    format.indent = item->integer("indent");
    format.leading = item->integer("leading", 3);

    auto renderer = std::make_shared<SUFTextFieldTextRenderer>();
    renderer->setFormat(format);
    renderer->setWordWrap(item->flag("wordWrap"));
    renderer->setHtml(item->flag("isHTML"));
    renderer->setWidth(item->number("tw", 500));
    // Without "th" the renderer keeps its own height, whereas a missing "tw" means a width of 500.
    if (item->hasAttribute("th")) renderer->setHeight(item->number("th"));
    return renderer;
}

}  // namespace shellui
