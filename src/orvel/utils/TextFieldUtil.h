#pragma once

#include "runtime/text/TextField.h"

namespace orvel {

struct TextFieldUtil {
    static constexpr int SMALLEST_SIZE = 4;

    /// Lowers the font size until no word has to be broken and the text fits its box; answers it.
    static int autoScaleTextField(rt::TextField& field);

    /// Gives all fields the smallest size that any of them is drawn at, `largest` at most, and
    /// answers it. They have been fitted before, or shrink by themselves; null ones are passed
    /// over.
    static double shareSmallestSize(const std::vector<rt::TextField::Ptr>& fields,
                                    double largest = 100);

    /// The text as the field lays it out, to ask where characters stand. Its first line is at the
    /// top of the box, however the field aligns it.
    static rt::NativeText measured(const rt::TextField& field);
};

}  // namespace orvel
