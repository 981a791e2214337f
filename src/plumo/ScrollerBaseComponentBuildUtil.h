#pragma once

#include "plumo/SUContainer.h"
#include "runtime/controls/Scroller.h"

namespace plumo {

/// What an item says about scrolling: direction, padding, edges, pages and the bar.
struct ScrollerBaseComponentBuildUtil {
    static void build(rt::Scroller& scroller, const rt::XmlElement& item, const Factory& factory);
};

}  // namespace plumo
