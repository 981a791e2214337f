#pragma once

#include <QStringList>

#include <vector>

namespace orvel::letUsChant {

/// The lines of a chant with their times in ms, and how they look at each moment of the song.
class Lyrics {
public:
    struct Line {
        int start = 0, end = 0;
        QStringList units{};
        std::vector<int> times{};
    };
    /// How far the song has come.
    struct Place {
        /// The number of lines when all are over.
        int line = -1;
        int sungUnits = -1;
        bool operator==(const Place&) const = default;
    };

    /// Throws as LyricsParser does.
    explicit Lyrics(const QStringList& markup = {});

    const std::vector<Line>& lines() const { return _lines; }
    int count() const { return int(_lines.size()); }

    /// The search begins at that line.
    Place placeAt(int time, int fromLine = -1) const;
    /// All black. An empty row follows each line.
    QString html() const;
    /// What is sung of the line is red, its rest and the next line black, all others grey unless
    /// the song is paused.
    QString html(const Place& place, bool isPaused) const;

private:
    QString getText(int first, int last) const;

    std::vector<Line> _lines;
};

}  // namespace orvel::letUsChant
