#pragma once

#include "runtime/display/Sprite.h"

namespace orvel {

struct StampHelper {
    /// The last step of building a page. What pupils get carries no stamp.
    static void addVersionStamp(rt::Sprite&) {}
};

}  // namespace orvel
