/*
 * Lets a theme item describe the runtime's page indicator; it adds a builder and no state.
 */
#pragma once

#include "plumo/SUContainer.h"
#include "runtime/controls/PageIndicator.h"

namespace plumo {

class SUFPageIndicator : public rt::PageIndicator {
public:
    using rt::PageIndicator::PageIndicator;
    static std::shared_ptr<SUFPageIndicator> build(const Item& item, Factory& factory);
};

}  // namespace plumo
