#pragma once

#include <algorithm>

namespace text {

/// Lowers a font size point by point until `fits(size)` holds or `least` is reached, and answers
/// that size. It is always the last one that `fits` was asked for, so a text that `fits` formats is
/// left in it.
template <class Condition>
int shrinkFontUntil(int size, Condition fits, int least = 1) {
    size = std::max(size, least);
    while (!fits(size) && size > least)
        --size;
    return size;
}

}  // namespace text
