#pragma once

#include "runtime/base/Random.h"

#include <algorithm>

namespace learning {

struct NumberUtilities {
    static int random(int minimum, int maximum) { return rt::randomInt(minimum, maximum); }
};

struct ArrayUtilities {
    /// The items in another order than they have, so that a puzzle does not start solved. Only
    /// where all are equal can it be the same.
    template <class List>
    static List randomize(List items) {
        constexpr int attempts = 3;
        for (int attempt = 0; attempt < attempts; ++attempt)
            if (List mixed = rt::shuffled(items); mixed != items) return mixed;
        if (List reversed(items.rbegin(), items.rend()); reversed != items) return reversed;
        // "mum" reads the same from its end.
        if (!items.empty()) std::rotate(items.begin(), items.begin() + 1, items.end());
        return items;
    }
};

}  // namespace learning
