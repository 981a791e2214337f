#pragma once

#include "clientlib/shellui/texts/SUSTextField.h"

/// The text of layouts while the app's own fonts are in use: "SBitmapText" with its Chinese fonts
/// replaced.
class ModifiedTextField : public shellui::SUSTextField {
public:
    using SUSTextField::SUSTextField;
    static std::shared_ptr<SUSTextField> build(const rt::XmlElement::Ptr& item,
                                               shellui::SUComponentFactory& factory);
};
