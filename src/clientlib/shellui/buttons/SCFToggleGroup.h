#pragma once

#include "runtime/controls/Toggle.h"

namespace shellui {

/// Toggles of which the selected one takes no touches.
class SCFToggleGroup : public rt::ToggleGroup {
public:
    void setSelectedIndex(int index) override;
};

}  // namespace shellui
