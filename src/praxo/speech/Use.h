#pragma once

#include "clientlib/shellui/UIHelper.h"

namespace praxo::speech {

/// How a control looks and whether it takes touches.
enum class Use {
    Usable,
    Lit,  // in colour, but busy
    Grey,
    Held,  // takes no touches, and looks as before
};

inline Use usableIf(bool condition) {
    return condition ? Use::Usable : Use::Grey;
}

/// Null is passed over.
inline void setUse(const rt::DisplayObject::Ptr& control, Use use) {
    if (!control) return;
    if (use == Use::Grey) return shellui::UIHelper::btnDisable(control.get());
    if (use != Use::Held) control->setFilter(nullptr);
    control->setTouchable(use == Use::Usable);
}

}  // namespace praxo::speech
