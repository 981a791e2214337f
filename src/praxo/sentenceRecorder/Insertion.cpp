#include "praxo/sentenceRecorder/Insertion.h"

namespace praxo::sentenceRecorder {

namespace {

/// Above the first row only that one counts, between rows the one below the word's top, and from
/// the last on all of them.
bool isInReach(const QRectF& word, const QRectF& held, const std::vector<QRectF>& line) {
    if (held.y() <= line.front().y()) return word.y() == line.front().y();
    const bool isOverMiddleRow = held.bottom() < line.back().y();
    return !isOverMiddleRow || (word.y() > held.y() && word.y() <= held.bottom());
}

bool comesBefore(const QRectF& word, const QRectF& held) {
    return word.center().y() <= held.y() || word.center().x() <= held.center().x();
}

}  // namespace

Insertion Insertion::of(const QRectF& held, const std::vector<QRectF>& line) {
    Insertion found{int(line.size())};
    for (int position = 0; position < std::ssize(line); ++position) {
        const QRectF& word = line[position];
        if (!isInReach(word, held, line)) continue;
        if (!comesBefore(word, held))
            return found.gap ? found : Insertion{position, word.topLeft()};
        found = {position + 1, word.topRight()};
    }
    return found;
}

}  // namespace praxo::sentenceRecorder
