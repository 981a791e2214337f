#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "clientlib/shellui/texts/VantuTextField.h"

namespace shellui {

/// The text field that exercises colour and measure. Screens that use it in a layout register it
/// under the type's name that they give it.
class SUATextField : public VantuTextField, public ILayoutItem {
public:
    using Ptr = std::shared_ptr<SUATextField>;

    SUATextField(int width, int height, const QString& text,
                 const QString& fontName = "Courier Bold", double fontSize = 12, quint32 color = 0,
                 bool bold = false)
        : VantuTextField(width, height, text, fontName, fontSize, color, bold) {}
    static Ptr build(const rt::XmlElement::Ptr& item, SUComponentFactory& factory);

    /// The name of its item.
    QString keyword;
};

}  // namespace shellui
