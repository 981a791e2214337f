#pragma once

#include <QRectF>

#include <optional>
#include <vector>

namespace praxo::sentenceRecorder {

/// Where a held word would go among those of the answer line.
struct Insertion {
    /// Counted without the held word.
    int position;
    /// The top of the gap; none in a line that has no word near.
    std::optional<QPointF> gap{};

    /// `line`: the other words in their order, in rows from the top.
    static Insertion of(const QRectF& held, const std::vector<QRectF>& line);
};

}  // namespace praxo::sentenceRecorder
