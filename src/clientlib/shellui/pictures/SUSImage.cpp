/*
 * Builds an image from a layout item and falls back to a generated rectangle, so that a missing
 * texture still takes up room.
 */
#include "clientlib/shellui/pictures/SUSImage.h"

#include "clientlib/shellui/Attributes.h"
#include "clientlib/shellui/UIHelper.h"

namespace shellui {

std::shared_ptr<SUSImage> SUSImage::build(const rt::XmlElement::Ptr& item,
                                          SUComponentFactory& factory) {
    rt::Texture::Ptr texture = attributes::texture(item->attribute("texture_args"), factory);
    // Only the fallback reads the size here, 100 by 100 by default.
    if (!texture)
        texture = UIHelper::getRectTexture(item->number("width", 100), item->number("height", 100));
    return std::make_shared<SUSImage>(texture);
}

}  // namespace shellui
