/*
 * Builds the image from a layout item's texture, two region sizes and direction; without
 * "isHorizontal" it stretches horizontally.
 */
#include "clientlib/shellui/pictures/SUFScale3Image.h"

#include "clientlib/shellui/Attributes.h"

namespace shellui {

std::shared_ptr<SUFScale3Image> SUFScale3Image::build(const rt::XmlElement::Ptr& item,
                                                      SUComponentFactory& factory) {
    return std::make_shared<SUFScale3Image>(
        attributes::texture(item->attribute("texture_args"), factory),
        item->number("firstRegionSize"), item->number("secondRegionSize"),
        item->flag("isHorizontal", true));
}

}  // namespace shellui
