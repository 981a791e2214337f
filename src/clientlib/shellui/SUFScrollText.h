#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "runtime/controls/Scroller.h"

namespace shellui {

/// "SUFScrollText": a long text that scrolls, down unless the layout says "horizontal".
class SUFScrollText : public rt::ScrollText {
public:
    static std::shared_ptr<SUFScrollText> build(const rt::XmlElement::Ptr& item,
                                                SUComponentFactory& factory);
};

}  // namespace shellui
