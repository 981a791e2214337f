#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "runtime/controls/Scroller.h"

namespace shellui {

/// "SUFScrollText": a long text that scrolls, down unless the layout says "horizontal".
class SUFScrollText : public rt::ScrollText {
public:
    static std::shared_ptr<SUFScrollText> build(const rt::XmlElement::Ptr& item,
                                                SUComponentFactory& factory);
    /// The item's text in its format; nothing of how it scrolls.
    static std::shared_ptr<SUFScrollText> withTextOf(const rt::XmlElement& item);
};

}  // namespace shellui
