/*
 * Builds a button from a layout item, with two textures and an optional text whose font attributes
 * have defaults.
 */
#include "clientlib/shellui/SUSButton.h"

#include "clientlib/shellui/Attributes.h"

namespace shellui {

std::shared_ptr<SUSButton> SUSButton::build(const rt::XmlElement::Ptr& item,
                                            SUComponentFactory& factory) {
    const auto textures = attributes::looks(*item, factory, 2);
    const QString text = item->attribute("text");
    auto button = std::make_shared<SUSButton>(textures[0], text, textures[1]);
    // Without a text the font attributes are not read and the button keeps its own font settings.
    if (text.isEmpty()) return button;

    button->setFontBold(item->flag("fontBold"));
    button->setFontColor(quint32(item->integer("fontColor", 0xFFFFFF)));
    button->setFontSize(item->number("fontSize", 30));
    button->setFontName(item->attribute("fontName", "Arial"));
    return button;
}

}  // namespace shellui
