#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "runtime/controls/Toggle.h"

namespace shellui {

/// "CheckButton": a box to tick, also used as a tab of a tab bar.
class SUFCheck : public rt::Check {
public:
    static std::shared_ptr<SUFCheck> build(const rt::XmlElement::Ptr& item,
                                           SUComponentFactory& factory);
    /// State and label are the item's.
    static std::shared_ptr<SUFCheck> withLooks(const rt::XmlElement& item,
                                               const rt::Texture::Ptr& unselected,
                                               const rt::Texture::Ptr& selected,
                                               const rt::Texture::Ptr& selectedDown);
};

}  // namespace shellui
