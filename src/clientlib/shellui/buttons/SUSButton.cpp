/*
 * Makes a button from the two looks of a layout item, then captions it from the item's text and
 * font attributes.
 */
#include "clientlib/shellui/buttons/SUSButton.h"

#include "clientlib/shellui/Attributes.h"

namespace shellui {

std::shared_ptr<SUSButton> SUSButton::build(const rt::XmlElement::Ptr& item,
                                            SUComponentFactory& factory) {
    const auto textures = attributes::looks(*item, factory, 2);
    auto button = std::make_shared<SUSButton>(textures[0], QString(), textures[1]);
    button->setCaptionOf(*item, "Arial");
    return button;
}

void SUSButton::setCaptionOf(const rt::XmlElement& item, const QString& defaultFont) {
    const QString text = item.attribute("text");
    // Without a text the font attributes are not read either, and the button keeps the settings of
    // its base class.
    if (text.isEmpty()) return;
    setFontBold(item.flag("fontBold"));
    setFontColor(quint32(item.integer("fontColor", 0xFFFFFF)));
    setFontSize(item.number("fontSize", 30));
    setFontName(item.attribute("fontName", defaultFont));
    setCaption(text);
}

}  // namespace shellui
