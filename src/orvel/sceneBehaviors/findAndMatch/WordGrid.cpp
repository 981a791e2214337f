/*
 * Hides words in a square grid of letters and follows a selection of cells until it spells one of
 * them. fill lays out the words and puts random letters in the cells left over; tap then changes
 * the selection and tests it. The selection is kept sorted and in one straight run, on which both
 * extendsRun and the reading of the word depend.
 */
#include "orvel/sceneBehaviors/findAndMatch/WordGrid.h"

#include "runtime/base/Logger.h"
#include "runtime/base/Random.h"

#include <QRect>

#include <algorithm>

namespace orvel::findAndMatch {

namespace {

constexpr int CELLS = WordGrid::SIZE * WordGrid::SIZE;
constexpr QRect AREA(0, 0, WordGrid::SIZE, WordGrid::SIZE);
constexpr QChar EMPTY = u' ';
/// Tried in turn from a random one; the first is no direction and hands on to the second.
constexpr std::array<QPoint, 4> STEPS{{{0, 0}, {0, 1}, {1, 0}, {1, 1}}};
/// Long words block each other in a few grids of a hundred.
constexpr int MOST_GRIDS = 50;

void logDropped(const QString& word) {
    static const rt::Logger log("FindAndMatchBehavior");
    log.debug("Word '" + word + "' dropped, too long or no suitable space left.");
}

}  // namespace

void WordGrid::fill(const QStringList& words) {
    QStringList fitting;
    for (const QString& word : words) {
        // A space marks a free cell, so the cell of a space inside a word would count as free for
        // the next word.
        const bool fits = !word.isEmpty() && word.size() <= SIZE && !word.contains(EMPTY);
        fits ? fitting.append(word) : logDropped(word);
    }
    QStringList homeless;
    // Starts a whole new grid when a word finds no room, up to 50 grids in all; the last one
    // stays, and the words without a place in it are logged.
    for (int grids = 0; grids == 0 || (!homeless.isEmpty() && grids < MOST_GRIDS); ++grids) {
        *this = {};
        _letters.fill(EMPTY, CELLS);
        homeless.clear();
        for (const QString& word : fitting)
            if (!place(word)) homeless << word;
    }
    std::ranges::for_each(homeless, logDropped);
    for (QChar& letter : _letters)
        if (letter == EMPTY) letter = QChar(rt::randomInt('a', 'z'));
}

bool WordGrid::place(const QString& word) {
    const int first = rt::randomInt(0, CELLS - 1);
    for (int tried = 0; tried < CELLS; ++tried)
        if (addWord(word, cellAt((first + tried) % CELLS))) return true;
    return false;
}

bool WordGrid::addWord(const QString& word, QPoint start) {
    // The area is tested first, so letterAt gets no cell beyond it. Words do not cross, not even
    // in a shared letter.
    const auto isFree = [this](QPoint cell) {
        return AREA.contains(cell) && letterAt(cell) == EMPTY;
    };
    const size_t first = size_t(rt::randomInt(0, STEPS.size() - 1));
    for (size_t tried = 0; tried < STEPS.size(); ++tried) {
        const QPoint step = STEPS[(first + tried) % STEPS.size()];
        Cells cells;
        for (int k = 0; k < word.size(); ++k)
            cells.push_back(start + k * step);
        if (step.isNull() || !std::ranges::all_of(cells, isFree)) continue;
        for (int k = 0; const QPoint cell : cells)
            _letters[indexOf(cell)] = word[k++];
        _hidden.push_back({word, cells});
        return true;
    }
    return false;
}

WordGrid::Tap WordGrid::tap(QPoint cell) {
    const int click = select(cell);
    // Taking a cell back from a run of SIZE cells gives SIZE + 1, which starts again at 1.
    return {click > SIZE ? 1 : click, checkWordComplete()};
}

int WordGrid::select(QPoint cell) {
    const int before = int(_selection.size());
    if (const auto place = std::ranges::find(_selection, cell); place != _selection.end()) {
        // In a run A B C D, tapping A removes just A, while tapping C removes C and D. Either way
        // the number returned is 5.
        _selection.erase(place, place == _selection.begin() ? place + 1 : _selection.end());
        return before + 1;
    }
    if (!extendsRun(cell)) _selection.clear();
    _selection.push_back(cell);
    std::ranges::sort(_selection, {}, indexOf);
    return int(_selection.size());
}

bool WordGrid::extendsRun(QPoint cell) const {
    if (_selection.empty()) return false;
    const QPoint first = _selection.front();
    if (_selection.size() == 1)
        return std::abs(cell.x() - first.x()) <= 1 && std::abs(cell.y() - first.y()) <= 1;
    // The first two cells give the direction: after (2,3) and (3,3), only (1,3) or (4,3) extends
    // the run.
    const QPoint step = _selection[1] - first;
    return cell == first - step || cell == _selection.back() + step;
}

std::optional<FindWord> WordGrid::checkWordComplete() {
    QString forwards, backwards;
    for (const QPoint cell : _selection) {
        forwards.append(letterAt(cell));
        backwards.prepend(letterAt(cell));
    }
    // Forwards first: "top" must not count as "pot" where both are hidden.
    for (const QString& read : {forwards, backwards}) {
        if (std::ranges::find(_hidden, read, &FindWord::word) == _hidden.end()) continue;
        ++_foundNum;
        // Empties the selection as it hands the cells over, so that the next tap starts a new one.
        return FindWord{read, std::exchange(_selection, {})};
    }
    return {};
}

}  // namespace orvel::findAndMatch
