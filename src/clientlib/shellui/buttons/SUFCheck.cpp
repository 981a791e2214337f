/*
 * Builds a check from a layout item, spreading the item's two looks over three skin states.
 */
#include "clientlib/shellui/buttons/SUFCheck.h"

#include "clientlib/shellui/Attributes.h"

namespace shellui {

std::shared_ptr<SUFCheck> SUFCheck::build(const rt::XmlElement::Ptr& item,
                                          SUComponentFactory& factory) {
    const auto looks = attributes::looks(*item, factory, 2);
    // looks[0] is the selected look. looks[1] is the unselected one and also serves while a
    // selected check is pressed, so a press already shows the state it leads to.
    return withLooks(*item, looks[1], looks[0], looks[1]);
}

std::shared_ptr<SUFCheck> SUFCheck::withLooks(const rt::XmlElement& item,
                                              const rt::Texture::Ptr& unselected,
                                              const rt::Texture::Ptr& selected,
                                              const rt::Texture::Ptr& selectedDown) {
    auto check = std::make_shared<SUFCheck>();
    check->setSelected(item.flag("isSelected"));
    rt::TextFormat format;
    format.font = "黑体";
    format.size = 20;
    format.color = 0x333333;
    check->setLabelFormat(format);
    check->setLabel(item.attribute("label"));
    const auto show = [&](Skin state, const rt::Texture::Ptr& texture) {
        // A null texture sets no skin for its state, instead of an image with nothing in it.
        if (texture) check->setSkin(state, std::make_shared<rt::Image>(texture));
    };
    show(Skin::SelectedUp, selected);
    show(Skin::SelectedDown, selectedDown);
    show(Skin::Up, unselected);
    return check;
}

}  // namespace shellui
