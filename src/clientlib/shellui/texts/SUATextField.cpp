/*
 * Builds the field from a layout item through the shared text field helpers, then takes over the
 * item's autoScale flag.
 */
#include "clientlib/shellui/texts/SUATextField.h"

#include "clientlib/shellui/texts/TextFieldItem.h"

namespace shellui {

SUATextField::Ptr SUATextField::build(const rt::XmlElement::Ptr& item, SUComponentFactory&) {
    const Ptr field =
        textFieldOf<SUATextField>(*item, textBoxOf(*item, "SUATextField"), "Courier Bold");
    field->setAutoScale(item->flag("autoScale"));
    return field;
}

}  // namespace shellui
