#pragma once

#include "clientlib/shellui/texts/TTF.h"

namespace plumo {

struct TTF : shellui::TTF {
    static inline const QString HEITI_IOS = "STHeiti";
    static inline const QString HEITI_WIN = "黑体";
    static inline const QString HEITI_MAC = "Heiti SC";
    static inline const QString DROID_SANS_FALLBACK = "Droid Sans Fallback";

    /// What a box needs beyond the measured size of its text.
    static constexpr int HORIZONTAL_GAPPING = 6;
    static constexpr int VERTICAL_GAPPING = 5;
};

}  // namespace plumo
