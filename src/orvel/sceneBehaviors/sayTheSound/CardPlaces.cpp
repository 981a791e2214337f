/*
 * Works out where square letter and option cards stand on the page. Small counts take their
 * measures from a table, and options may share the upper row with the letters; other counts go to
 * plainRows(). Both ways leave the spacing to row().
 */
#include "orvel/sceneBehaviors/sayTheSound/CardPlaces.h"

#include <algorithm>
#include <array>

namespace orvel::sayTheSound {
namespace {

constexpr double PAGE_WIDTH = 1024, UP_Y = 190, DOWN_Y = 455;
constexpr double PLAIN_SIZE = 180, PLAIN_GAP = 20;

struct Rows {
    double size, upperStart, lowerStart;
};

/// By the number of slots; a single letter takes two.
constexpr int FEWEST_SLOTS = 3;
constexpr std::array<Rows, 6> ROWS{{{250, 105, 105},
                                    {220, 225, 225},
                                    {220, 280, 150},
                                    {180, 315, 95},
                                    {180, 95, 200},
                                    {180, 95, 95}}};
constexpr Rows ONE_PAIR{300, 195, 195};

/// Evenly, with `start` left free at both ends.
std::vector<QPointF> row(int count, double size, double start, double y) {
    // A single card divides by 1 and stands at `start`; a count of zero gives no places.
    const double step = (PAGE_WIDTH - 2 * start - size) / std::max(count - 1, 1);
    std::vector<QPointF> places;
    for (int i = 0; i < count; ++i)
        places.emplace_back(start + i * step, y);
    return places;
}

CardPlaces plainRows(int letters, int options) {
    // The 1 keeps two empty rows from dividing by zero. Seven options get room 1004 / 7, about
    // 143, and so a size of about 123.
    const double room = (PAGE_WIDTH - PLAIN_GAP) / std::max({letters, options, 1});
    const double size = std::min(PLAIN_SIZE, room - PLAIN_GAP);
    const auto centred = [size](int count, double y) {
        return row(count, size, (PAGE_WIDTH - count * (size + PLAIN_GAP) + PLAIN_GAP) / 2, y);
    };
    return {size, centred(letters, UP_Y), centred(options, DOWN_Y)};
}

}  // namespace

CardPlaces CardPlaces::of(int letters, int options) {
    if (letters < 1 || letters > 2 || options < 1 || options > 6)
        return plainRows(letters, options);
    const int total = options + 2;
    const bool isOneRow = total == FEWEST_SLOTS;
    // Five options make seven slots, hence entry 4: size 180, upper row at 95, 313, 531 and 749,
    // lower row at 200, 422 and 644.
    const Rows rows = isOneRow && letters == 1 ? ONE_PAIR : ROWS[size_t(total - FEWEST_SLOTS)];
    const bool hasOptionsBeside = total > 6;
    const int upperSlots = isOneRow ? letters + 1 : hasOptionsBeside ? 4 : 2;

    CardPlaces places{rows.size, row(upperSlots, rows.size, rows.upperStart, UP_Y), {}};
    // The outer places of the upper row go to options, first the left and then the right, which
    // leaves the middle two to the letters.
    if (hasOptionsBeside) {
        places.options.push_back(places.letters.front());
        places.letters.erase(places.letters.begin());
    }
    if (hasOptionsBeside || isOneRow) {
        places.options.push_back(places.letters.back());
        places.letters.pop_back();
    }
    // One letter stands midway between two places; when only one is left, front and back are the
    // same and it stays there.
    if (letters == 1) places.letters = {(places.letters.front() + places.letters.back()) / 2};
    const int below = options - int(places.options.size());
    for (const QPointF& place : row(below, rows.size, rows.lowerStart, DOWN_Y))
        places.options.push_back(place);
    return places;
}

}  // namespace orvel::sayTheSound
