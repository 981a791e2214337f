#pragma once

#include <QPoint>
#include <QStringList>

#include <array>
#include <optional>
#include <vector>

namespace orvel::findAndMatch {

/// A word, and the cells that it was written into.
struct FindWord {
    QString word;
    std::vector<QPoint> cells;
};

/// The rules of the word search. A cell's x is its column and its y its row.
class WordGrid {
public:
    static constexpr int SIZE = 8;
    using Cells = std::vector<QPoint>;

    struct Tap {
        /// Which of the click sounds, from 1 to SIZE.
        int click;
        /// The selection has become these cells' word, and is empty now.
        std::optional<FindWord> found{};
    };

    /// Hides the words anew: to the right, down or both, and never crossing. One that is longer
    /// than a row or has a blank is left out.
    void fill(const QStringList& words);
    const std::vector<FindWord>& hidden() const { return _hidden; }
    QChar letterAt(QPoint cell) const { return _letters[indexOf(cell)]; }

    /// Begins, extends or shortens the straight run that is selected.
    Tap tap(QPoint cell);
    /// From left to right, or else from top to bottom.
    const Cells& selection() const { return _selection; }
    int foundNum() const { return _foundNum; }
    bool isComplete() const { return _foundNum >= std::ssize(_hidden); }

    static int indexOf(QPoint cell) { return cell.x() * SIZE + cell.y(); }
    static QPoint cellAt(int index) { return {index / SIZE, index % SIZE}; }

private:
    bool place(const QString& word);
    bool addWord(const QString& word, QPoint start);
    /// Answers the click.
    int select(QPoint cell);
    bool extendsRun(QPoint cell) const;
    std::optional<FindWord> checkWordComplete();

    QString _letters;
    std::vector<FindWord> _hidden;
    Cells _selection;
    int _foundNum = 0;
};

}  // namespace orvel::findAndMatch
