/*
 * Builds a button with four looks: the base takes up, down and text, and the setters add the other
 * two.
 */
#include "plumo/SUSButton.h"

#include "plumo/Attributes.h"
#include "plumo/UIHelper.h"

namespace plumo {

SUSButton::SUSButton(rt::Texture::Ptr up, const QString& text, rt::Texture::Ptr down,
                     rt::Texture::Ptr over, rt::Texture::Ptr disabled)
    : shellui::SUSButton(std::move(up), text, std::move(down)) {
    setOverTexture(std::move(over));
    setDisabledTexture(std::move(disabled));
}

SUSButton::Ptr SUSButton::build(const Item& item, Factory& factory) {
    const auto looks = attributes::looks(*item, factory, 4);
    // The looks come in the order up, down, over, disabled. The text starts empty because the
    // caption is set next.
    auto button = std::make_shared<SUSButton>(looks[0], QString(), looks[1], looks[2], looks[3]);
    button->setCaptionOf(*item, UIHelper::defaultUICompFontName);
    return button;
}

}  // namespace plumo
