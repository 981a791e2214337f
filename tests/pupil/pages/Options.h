#pragma once

#include "orvel/sceneBehaviors/common/uiComponents/OptionBlock.h"
#include "pupil/pages/Pages.h"

namespace ways {

/// A right or a wrong option block that has not been judged yet.
inline Thing openOption(bool isKey) {
    return {isKey ? "a right option" : "a wrong option", [isKey](const rt::DisplayObject& object) {
                const auto* option = dynamic_cast<const orvel::OptionBlock*>(&object);
                return option && option->isKey == isKey &&
                       option->look() == orvel::OptionBlock::Look::NORMAL;
            }};
}

inline Thing speakerOf(const Thing& owner) {
    return Thing("bg_btn").in(owner);
}

}  // namespace ways
