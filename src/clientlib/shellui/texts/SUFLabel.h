#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "runtime/controls/Label.h"

namespace shellui {

/// "Label": a text that takes the room it needs, up to the size that the layout allows.
class SUFLabel : public rt::Label {
public:
    static std::shared_ptr<SUFLabel> build(const rt::XmlElement::Ptr& item,
                                           SUComponentFactory& factory);

    /// "<br>" gets a blank in front, and "&nbsp;" is read as a plain one.
    void setText(const QString& text) override;
};

}  // namespace shellui
