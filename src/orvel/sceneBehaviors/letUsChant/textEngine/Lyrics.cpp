/*
 * Turns parsed chant lines into plain line records and renders them as coloured HTML for a moment
 * of the song. The constructor runs the markup through LyricsParser and keeps only times and
 * units; placeAt then maps a time to a line and a number of sung units, and html paints that
 * place.
 */
#include "orvel/sceneBehaviors/letUsChant/textEngine/Lyrics.h"

#include "orvel/sceneBehaviors/letUsChant/textEngine/blocks/LyricsBlock.h"
#include "orvel/sceneBehaviors/letUsChant/textEngine/parser/LyricsParser.h"

namespace orvel::letUsChant {
namespace {

const QString ADD_LINE = "<br><br>";
const QString SPACE = " ";
const QString PREPARE_COLOR = "#000000";
const QString FOCUS_COLOR = "#FF0000";
const QString NORMAL_COLOR = "#D8D8D8";

QString run(const QString& color, const QString& text) {
    return "<font color=\"" + color + "\">" + text + "</font>";
}

QString spaced(const QStringList& units) {
    return units.isEmpty() ? QString() : SPACE + units.join(SPACE);
}

Lyrics::Line lineOf(const text::TextGroup& group) {
    // The parser puts a head and a tail into each group, so front() and back() exist.
    const auto edges = text::blocksOfKind<LyricsHeadAndTailBlock>(group.textBlocks());
    Lyrics::Line line{edges.front()->time, edges.back()->time};
    for (const auto& unit : text::blocksOfKind<LyricsContentBlock>(group.textBlocks())) {
        line.units << unit->text();
        line.times.push_back(unit->time);
    }
    return line;
}

}  // namespace

Lyrics::Lyrics(const QStringList& markup) {
    LyricsParser parser;
    for (const QString& line : markup)
        parser.parse(line);
    for (const text::TextGroup::Ptr& group : parser.groups())
        _lines.push_back(lineOf(*group));
}

// Finds the first line whose end is not before the time, which needs ends in ascending order. With
// units at 1400 and 2200 and the end at 3000, time 1500 gives one sung unit, and 1400 still gives
// none, as a unit counts only once its start has passed. At 3001 the search moves on to the next
// line.
Lyrics::Place Lyrics::placeAt(int time, int fromLine) const {
    if (_lines.empty()) return {0, 0};
    size_t line = fromLine < 0 ? _lines.size() - 1 : fromLine < count() ? size_t(fromLine) : 0;
    while (line > 0 && time <= _lines[line].end && time <= _lines[line - 1].end)
        --line;
    while (line < _lines.size() && time > _lines[line].end)
        ++line;
    if (line == _lines.size()) return {count(), 0};

    const std::vector<int>& times = _lines[line].times;
    const auto due = std::ranges::find_if(times, [time](int start) { return start >= time; });
    return {int(line), int(due - times.begin())};
}

QString Lyrics::getText(int first, int last) const {
    QString text;
    for (int line = first; line <= std::min(last, count() - 1); ++line)
        text += spaced(_lines[size_t(line)].units) + ADD_LINE;
    return text;
}

QString Lyrics::html() const {
    return run(PREPARE_COLOR, getText(0, count() - 1));
}

// The place must be on a line: at() throws for the place after the last one. Ranges that run off
// either end give empty text.
QString Lyrics::html(const Place& place, bool isPaused) const {
    const QString& others = isPaused ? PREPARE_COLOR : NORMAL_COLOR;
    const QStringList& units = _lines.at(size_t(place.line)).units;
    return run(others, getText(0, place.line - 1)) +
           run(FOCUS_COLOR, spaced(units.mid(0, place.sungUnits))) +
           run(PREPARE_COLOR, spaced(units.mid(place.sungUnits)) + ADD_LINE) +
           run(PREPARE_COLOR, getText(place.line + 1, place.line + 1)) +
           run(others, getText(place.line + 2, count() - 1));
}

}  // namespace orvel::letUsChant
