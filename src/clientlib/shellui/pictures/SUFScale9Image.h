#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "runtime/controls/SlicedImage.h"

namespace shellui {

/// "Scale9Image": a texture whose corners keep their shape at any size.
class SUFScale9Image : public rt::Scale9Image {
public:
    using rt::Scale9Image::Scale9Image;
    static std::shared_ptr<SUFScale9Image> build(const rt::XmlElement::Ptr& item,
                                                 SUComponentFactory& factory);
};

}  // namespace shellui
