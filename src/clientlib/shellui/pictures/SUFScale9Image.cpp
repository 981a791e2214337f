/*
 * Builds the image from a layout item: its texture and the rectangle in "scale9_rect" that divides
 * it.
 */
#include "clientlib/shellui/pictures/SUFScale9Image.h"

#include "clientlib/shellui/Attributes.h"

namespace shellui {

std::shared_ptr<SUFScale9Image> SUFScale9Image::build(const rt::XmlElement::Ptr& item,
                                                      SUComponentFactory& factory) {
    return std::make_shared<SUFScale9Image>(
        attributes::texture(item->attribute("texture_args"), factory),
        attributes::rectangle(*item, "scale9_rect"));
}

}  // namespace shellui
