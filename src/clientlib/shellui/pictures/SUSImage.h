#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "runtime/display/Image.h"

namespace shellui {

/// "Image": a texture, or a white rectangle where it is not found.
class SUSImage : public rt::Image, public ILayoutItem {
public:
    using rt::Image::Image;
    static std::shared_ptr<SUSImage> build(const rt::XmlElement::Ptr& item,
                                           SUComponentFactory& factory);
};

}  // namespace shellui
