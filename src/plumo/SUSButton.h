/*
 * Gives the shell's button a place in layouts and a constructor that takes four looks.
 */
#pragma once

#include "clientlib/shellui/buttons/SUSButton.h"
#include "plumo/SUContainer.h"

namespace plumo {

class SUSButton : public shellui::SUSButton, public ILayoutItem {
public:
    using Ptr = std::shared_ptr<SUSButton>;

    // Looks left out are passed on as null.
    explicit SUSButton(rt::Texture::Ptr up, const QString& text = {},
                       rt::Texture::Ptr down = nullptr, rt::Texture::Ptr over = nullptr,
                       rt::Texture::Ptr disabled = nullptr);
    static Ptr build(const Item& item, Factory& factory);
};

}  // namespace plumo
