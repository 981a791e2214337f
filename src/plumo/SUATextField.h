#pragma once

#include "plumo/SUContainer.h"
#include "plumo/VantuTextField.h"

namespace plumo {

/// A VantuTextField for layouts. It is no built-in type: scenes make it, or register it.
class SUATextField : public VantuTextField, public ILayoutItem {
public:
    using Ptr = std::shared_ptr<SUATextField>;

    SUATextField(int width, int height, const QString& text,
                 const QString& fontName = "Courier Bold", double fontSize = 12, quint32 color = 0,
                 bool bold = false)
        : VantuTextField(width, height, text, fontName, fontSize, color, bold) {}
    static Ptr build(const Item& item, Factory& factory);

    /// The name of its item.
    QString keyword;
};

}  // namespace plumo
