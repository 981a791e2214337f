#include "plumo/VantuTextField.h"

namespace plumo {

void VantuTextField::setTextColorByArray(const std::vector<TextRange>& ranges) {
    if (!ranges.empty()) keepRanges(ranges);
}

double VantuTextField::shareAbove() const {
    // A box without room for the gutters holds all of its text only in the middle.
    return isAutoSizeByText ? 0.5 : shellui::VantuTextField::shareAbove();
}

}  // namespace plumo
