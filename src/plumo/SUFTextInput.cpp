/*
 * Builds a text input from a theme item, preparing the format of its prompt first.
 */
#include "plumo/SUFTextInput.h"

#include "plumo/Attributes.h"

namespace plumo {

std::shared_ptr<SUFTextInput> SUFTextInput::build(const Item& item, Factory& factory) {
    rt::TextFormat prompt = attributes::textFormat(*item);
    // Alignment is read separately and is left by default.
    prompt.align = item->attribute("textAlign", "left");

    auto input = std::make_shared<SUFTextInput>();
    input->setUp(*item, factory, prompt);
    return input;
}

}  // namespace plumo
