/*
 * Builds a text field from a layout item; the text field helpers supply its box, text and format,
 * and build() sets how the text fits the box.
 */
#include "clientlib/shellui/texts/SUSTextField.h"

#include "clientlib/shellui/texts/TextFieldItem.h"

namespace shellui {

SUSTextField::SUSTextField(double width, double height, const QString& text, const QString& font,
                           double size, quint32 color, bool bold)
    : rt::TextField(width, height, text, font, size, color, bold) {}

std::shared_ptr<SUSTextField> SUSTextField::build(const rt::XmlElement::Ptr& item,
                                                  SUComponentFactory&) {
    const auto field =
        textFieldOf<SUSTextField>(*item, textBoxOf(*item, "SBitmapText"), "Courier New");
    // All three flags count as set when the item lacks them, so a layout must switch them off
    // explicitly.
    field->setAutoScale(item->flag("autoScale", true));
    field->setMultiline(item->flag("multiLine", true));
    field->setWordWrap(item->flag("wordWrap", true));
    return field;
}

}  // namespace shellui
