#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "runtime/controls/Scroller.h"

namespace shellui {

/// Scrolls the items inside it. Screens that use it register it, as "SUFScrollContainer" or
/// "ScrollContainer".
class SUFScrollContainer : public rt::ScrollContainer, public ISUContainer {
public:
    static std::shared_ptr<SUFScrollContainer> build(const rt::XmlElement::Ptr& item,
                                                     SUComponentFactory& factory);

    void dispose() override;
};

}  // namespace shellui
