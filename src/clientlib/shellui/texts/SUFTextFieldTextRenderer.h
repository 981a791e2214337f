#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "runtime/controls/TextRenderer.h"

namespace shellui {

/// "SUFTextRenderer": a text of a given width that code measures and looks into. It is empty until
/// code sets it.
class SUFTextFieldTextRenderer : public rt::NativeTextRenderer {
public:
    static std::shared_ptr<SUFTextFieldTextRenderer> build(const rt::XmlElement::Ptr& item,
                                                           SUComponentFactory& factory);
    /// Without a text and a size.
    static std::shared_ptr<SUFTextFieldTextRenderer> withFormatOf(const rt::XmlElement& item,
                                                                  const QString& defaultFont);

    const rt::NativeText& nativeTextField() const { return nativeText(); }
    double textHight() const { return textHeight(); }
};

}  // namespace shellui
