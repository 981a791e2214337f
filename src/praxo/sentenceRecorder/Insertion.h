#pragma once

#include <QRectF>

#include <optional>
#include <vector>

namespace praxo::sentenceRecorder {

/// Where a held word would go in the answer line: into the row that is nearest to it.
struct Insertion {
    /// Before the word of that number, or after the last one.
    int position = 0;
    /// The top of the gap; none in an empty line.
    std::optional<QPointF> gap{};

    /// `line`: the places of its words, in rows from the top. One may be that of the held word.
    static Insertion of(const QRectF& held, const std::vector<QRectF>& line);
};

}  // namespace praxo::sentenceRecorder
