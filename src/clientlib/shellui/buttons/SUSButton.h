#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "runtime/controls/Button.h"

namespace shellui {

/// "STLButton": a picture to press, with a second one for the pressed state and a caption if
/// wanted.
class SUSButton : public rt::Button {
public:
    using rt::Button::Button;
    static std::shared_ptr<SUSButton> build(const rt::XmlElement::Ptr& item,
                                            SUComponentFactory& factory);

protected:
    void setCaptionOf(const rt::XmlElement& item, const QString& defaultFont);
};

}  // namespace shellui
