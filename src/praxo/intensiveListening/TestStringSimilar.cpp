/*
 * Finds which words of a transcript were typed, in the same order, as a longest common
 * subsequence. Both texts are cut into words without the punctuation around them, a table counts
 * the pairs for all their beginnings, and a walk back from its best cell yields the pairs. The
 * transcript's separators are kept beside its words, so that the text can be put together again.
 */
#include "praxo/intensiveListening/TestStringSimilar.h"


namespace praxo::intensiveListening {

namespace {

using Pair = TestStringSimilar::Pair;

/// For each two beginnings of the texts, how many of their words can be paired.
class Table {
public:
    // Rows are the transcript's words and columns the typed ones. The table keeps references to
    // both lists, so they must outlive it.
    Table(const QStringList& rows, const QStringList& columns)
        : _rows(rows), _columns(columns), _counts((rows.size() + 1) * (columns.size() + 1)) {
        for (int i = 0; i < rows.size(); ++i) {
            for (int j = 0; j < columns.size(); ++j) {
                const int count =
                    rows[i] == columns[j] ? at(i - 1, j - 1) + 1 : std::max(at(i - 1, j), at(i, j - 1));
                _counts[placeOf(i, j)] = count;
                // Only a greater count moves the best cell, so the earliest of equal ones stays.
                // Without any like words it stays at (-1, -1), where the count is 0 and the path
                // is empty.
                if (count > at(_best.first, _best.second)) _best = {i, j};
            }
        }
    }

    /// Of equally long ones, that which ends first.
    std::vector<Pair> longestPath() const {
        std::vector<Pair> path;
        for (Pair cell = _best; at(cell.first, cell.second) > 0; cell = sourceOf(cell))
            if (addsPair(cell)) path.push_back(cell);
        std::ranges::reverse(path);
        return path;
    }

private:
    // Shifted by one, so that an index of -1 reaches the zeros and the edges need no case of their
    // own.
    size_t placeOf(int i, int j) const { return size_t(i + 1) * (_columns.size() + 1) + (j + 1); }
    int at(int i, int j) const { return _counts[placeOf(i, j)]; }

    /// A first word is paired with its first like.
    bool addsPair(Pair cell) const {
        const auto [i, j] = cell;
        if (_rows[i] != _columns[j]) return false;
        // In the first row or column a like word may have been counted before. If "the" meets "the
        // the", the second cell has a 1 to its left and adds nothing, and the walk goes on to the
        // first.
        return (i > 0 && j > 0) || (at(i - 1, j) == 0 && at(i, j - 1) == 0);
    }

    Pair sourceOf(Pair cell) const {
        const auto [i, j] = cell;
        const int diagonal = at(i - 1, j - 1), upper = at(i - 1, j), left = at(i, j - 1);
        // Where all three neighbours are equal, a diagonal step loses no pair. Else the walk
        // follows the greater count, and goes left if upper and left are equal.
        if (addsPair(cell) || (diagonal == upper && upper == left)) return {i - 1, j - 1};
        return upper > left ? Pair(i - 1, j) : Pair(i, j - 1);
    }

    const QStringList& _rows;
    const QStringList& _columns;
    std::vector<int> _counts;  // with a row and a column of zeros before the first
    Pair _best{-1, -1};
};

QStringList separatorsOf(const QString& transcript, const QStringList& words) {
    QStringList separators;
    qsizetype from = 0;
    for (const QString& word : words) {
        // Nothing but separators lies between two words and no word begins with one, so the first
        // hit is the word itself.
        const qsizetype begin = transcript.indexOf(word, from);
        separators += transcript.mid(from, begin - from);
        from = begin + word.size();
    }
    // One more than there are words: "Yes, we can." gives an empty one, a comma with a blank, a
    // blank and the full stop.
    return separators << transcript.mid(from);
}

}  // namespace

const TestStringSimilar& TestStringSimilar::instance() {
    static const TestStringSimilar comparer;
    return comparer;
}

bool TestStringSimilar::isSeparator(QChar character) {
    return QStringView(u" \t\n\r\f.,?:!;\"").contains(character);
}

QStringList TestStringSimilar::getClearArr(const QString& text) {
    QStringList words;
    // Only blanks part words, and only their ends are cleared: "3.5" stays one word, and so does
    // "yes,no".
    for (QStringView piece : QStringView(text).split(u' ')) {
        while (!piece.isEmpty() && isSeparator(piece.front()))
            piece = piece.sliced(1);
        while (!piece.isEmpty() && isSeparator(piece.back()))
            piece.chop(1);
        if (!piece.isEmpty()) words += piece.toString();
    }
    return words;
}

TestStringSimilar::Comparison TestStringSimilar::doCompare(const QString& compareStr,
                                                           const QString& right) const {
    const QStringList base = getClearArr(right);
    // A new line is a blank, unless the transcript has words that only a new line parts.
    const bool hasLines = base.join(' ').contains('\n');
    const QStringList typed =
        getClearArr(hasLines ? compareStr : QString(compareStr).replace('\n', ' '));
    // Words are compared as they are, so "Tea" and "tea" make no pair.
    return {base, typed, Table(base, typed).longestPath(), separatorsOf(right, base)};
}

}  // namespace praxo::intensiveListening
