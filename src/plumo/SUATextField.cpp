/*
 * Makes the text field from a theme item, with the shared rules for size and default font, then
 * sets automatic scaling from its flag.
 */
#include "plumo/SUATextField.h"

#include "clientlib/shellui/texts/TextFieldItem.h"
#include "plumo/Attributes.h"
#include "plumo/UIHelper.h"

namespace plumo {

SUATextField::Ptr SUATextField::build(const Item& item, Factory&) {
    const Ptr field = shellui::textFieldOf<SUATextField>(
        *item, attributes::requiredSize(*item, "SUATextField"), UIHelper::defaultUICompFontName);
    field->setAutoScale(item->flag("autoScale"));
    return field;
}

}  // namespace plumo
