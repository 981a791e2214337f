/*
 * Lays out a word as columns, each with a tile, its home and a slot below. One width is worked out
 * for the whole row before the cards are added.
 */
#include "praxo/letterRearrange/ItemContainer.h"

namespace praxo::letterRearrange {

namespace {

struct Measures {
    int tileWidth;
    double homeY, slotY;
    int marginOfLongRow;
};
constexpr Measures KIDS{83, 380, 512, 16};
constexpr Measures TEENS{81, 325, 450, 28};
constexpr int WIDTH = 1028;
constexpr double NORMAL_FONTSIZE = 45;

}  // namespace

void ItemContainer::createItem(Factory& factory, const QStringList& letters, bool isTeens) {
    const Measures& measures = isTeens ? TEENS : KIDS;
    const int count = int(letters.size());
    const int centred = (WIDTH - measures.tileWidth * count) / 2;
    // For kids, 6 letters start at 265 and stay 83 wide. 13 letters would need 1079, so the row
    // starts at the margin of 16 and each gets 996 / 13, about 76.6.
    const int start = centred < 0 ? measures.marginOfLongRow : centred;
    const double width = double(WIDTH - 2 * start) / count;
    for (int column = 0; column < count; ++column) {
        const double x = start + width * column;
        addTile(factory, {x, measures.homeY}).setText(letters[column]);
        addTarget(factory, {x, measures.slotY});
        // back() is the card just added, so this has to happen within the loop.
        for (const board::Cards* row : {&tiles(), &homes(), &targets()})
            row->back()->resize(width);
    }
    // Comes last, when all tiles have their final width and text.
    board::shareFontSize(tiles(), NORMAL_FONTSIZE);
}

}  // namespace praxo::letterRearrange
