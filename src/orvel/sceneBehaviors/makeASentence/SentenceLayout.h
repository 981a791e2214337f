#pragma once

#include <QRectF>

#include <functional>
#include <vector>

namespace orvel::makeASentence {

/// Where the parts of a sentence stand, at the largest size of letters at which they fit.
struct SentenceLayout {
    static constexpr int BASE_FONT_SIZE = 25;
    static constexpr double PART_HEIGHT = 50;

    /// For each part, the width of its widest text at a size.
    using Measure = std::function<std::vector<double>(int fontSize)>;

    /// Centred in the area. What fits at no size stands out of it at size 1.
    static SentenceLayout calculate(const Measure& measure, const QRectF& area, bool isMultiLine);

    int fontSize;
    std::vector<QRectF> parts;
};

}  // namespace orvel::makeASentence
