#pragma once

#include "runtime/base/Error.h"
#include "runtime/base/Random.h"
#include "runtime/base/Value.h"

namespace orvel {

struct ArrayUtil {
    /// In place; the order may stay what it was. rt::FixedRandom fixes it for a test.
    template <class List>
    static List& shuffle(List& list) {
        rt::shuffle(list);
        return list;
    }

    /// Throws ArgumentError for what is no list.
    static rt::Value& shuffle(rt::Value& list) {
        if (!list.isList()) throw rt::ArgumentError("input must be Array or Vector.<*>");
        int index = 0;
        for (const rt::Value& item : rt::shuffled(list.items()))
            list.setAt(index++, item);
        return list;
    }
};

}  // namespace orvel
