#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "runtime/text/TextField.h"

namespace shellui {

/// "SBitmapText": a text in a box, which most layouts use for their texts.
class SUSTextField : public rt::TextField, public ILayoutItem {
public:
    SUSTextField(double width, double height, const QString& text,
                 const QString& font = "Courier New", double size = 12, quint32 color = 0,
                 bool bold = false);
    static std::shared_ptr<SUSTextField> build(const rt::XmlElement::Ptr& item,
                                               SUComponentFactory& factory);

    /// The name of its item.
    QString keyword;
};

}  // namespace shellui
