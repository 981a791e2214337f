#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "runtime/display/PixelMask.h"

namespace shellui {

/// "PixelMaskDisplayObject": shows its content only where the mask is opaque. The first child is
/// the content image of the layout; whoever gives it another texture turns setAnimated() on for a
/// moment.
class SUPixelMaskDisplayObejct : public rt::PixelMask {
public:
    using rt::PixelMask::PixelMask;
    static std::shared_ptr<SUPixelMaskDisplayObejct> build(const rt::XmlElement::Ptr& item,
                                                           SUComponentFactory& factory);
};

}  // namespace shellui
