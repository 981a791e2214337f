#pragma once

#include <algorithm>
#include <cmath>

namespace shellui {

/// The nearest ratio from 0 to 1; what is no number counts as nothing.
inline double limitedRatio(double ratio) {
    return ratio > 0 ? std::min(ratio, 1.0) : 0;
}

/// The steps in which bars show it.
inline double inHundredths(double ratio) {
    return std::round(ratio * 100) / 100;
}

}  // namespace shellui
