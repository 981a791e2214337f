/*
 * Chooses the row nearest in height to the held word, then walks along the line until a word's
 * centre lies to the right of the held one's.
 */
#include "praxo/sentenceRecorder/Insertion.h"

namespace praxo::sentenceRecorder {

Insertion Insertion::of(const QRectF& held, const std::vector<QRectF>& line) {
    Insertion found;
    if (line.empty()) return found;
    const auto distanceTo = [&](const QRectF& word) { return std::abs(word.y() - held.y()); };
    const double row = std::ranges::min(line, {}, distanceTo).y();
    for (const QRectF& word : line) {
        if (word.y() > row) break;
        if (word.y() == row) {
            if (!found.gap) found.gap = word.topLeft();
            // With words from 0 to 100 and from 100 to 200 and a held centre at 120, the first is
            // passed and the second stops the walk: position 1, gap at 100.
            if (word.center().x() > held.center().x()) break;
            found.gap = word.topRight();
        }
        // Words in the rows above count too, as the position is one in the whole line.
        ++found.position;
    }
    return found;
}

}  // namespace praxo::sentenceRecorder
