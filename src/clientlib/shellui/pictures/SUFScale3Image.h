#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "runtime/controls/SlicedImage.h"

namespace shellui {

/// "Scale3Image": a texture whose two ends keep their shape at any length.
class SUFScale3Image : public rt::Scale3Image {
public:
    using rt::Scale3Image::Scale3Image;
    static std::shared_ptr<SUFScale3Image> build(const rt::XmlElement::Ptr& item,
                                                 SUComponentFactory& factory);
};

}  // namespace shellui
