/*
 * Lays out a row of slots and, above it, the pictures in one or two rows. The number of cards and
 * the age group choose the margins, from which a Row gets its start and its pitch in whole pixels.
 * Each card is first put at its place in the row and then scaled about its middle, so the pitch
 * stays even at any scale.
 */
#include "praxo/imagerecorder/ItemContainer.h"

namespace praxo::imagerecorder {

namespace {

struct Measures {
    int itemWidth;
    int slotStart[3];     // for 4, 5 and more slots
    double slotScale[2];  // for 7 and 8
    double scaleInTwoRows;
    int rowStart, rowY;
};
constexpr Measures KIDS{160, {125, 70, 15}, {0.8, 0.7}, 0.95, 70, 240};
constexpr Measures TEENS{151, {180, 100, 20}, {0.9, 0.8}, 1, 80, 235};

constexpr int WIDTH = 1020;
constexpr int SLOT_Y = 482;
constexpr int PITCH_OF_FEW_SLOTS = 250;
constexpr int START_OF_THREE = 160;
constexpr int TWO_ROWS_Y[] = {135, 290};
constexpr int TWO_ROWS_START = 180;
constexpr int LONG_ROW_END = 70;
/// What a card takes of its place in a row that is too long for the measures above.
constexpr double SHARE_IN_LONG_ROW = 0.94;

struct Row {
    int start, pitch;

    QPointF place(int column, int y) const { return QPointF(start + pitch * column, y); }
};

// Three cards of width 160 start at (1020 - 160 - 500) / 2 = 180 and stand at 180, 430 and 680.
Row centred(int count, int width) {
    return {(WIDTH - width - PITCH_OF_FEW_SLOTS * (count - 1)) / 2, PITCH_OF_FEW_SLOTS};
}

Row spread(int count, int width, int left, int right) {
    // A single card has no pitch, and count - 1 would divide by zero.
    if (count == 1) return centred(count, width);
    return {left, (WIDTH - left - right - width) / (count - 1)};
}

Row slotRow(int count, const Measures& measures) {
    if (count < 4) return centred(count, measures.itemWidth);
    // Six and more slots share the last margin. Four slots of width 160 start at 125 with a pitch
    // of (1020 - 250 - 160) / 3 = 203.
    const int margin = measures.slotStart[std::min(count - 4, 2)];
    return spread(count, measures.itemWidth, margin, margin);
}

Row pictureRow(int columns, bool isOneRow, const Measures& measures) {
    if (isOneRow) {
        const int margin = columns == 3 ? START_OF_THREE : measures.rowStart;
        return spread(columns, measures.itemWidth, margin, margin);
    }
    const int right = columns == 3 ? TWO_ROWS_START : LONG_ROW_END;
    return spread(columns, measures.itemWidth, TWO_ROWS_START, right);
}

double scaleToFit(const Row& row, const Measures& measures) {
    return SHARE_IN_LONG_ROW * row.pitch / measures.itemWidth;
}

void scaleAboutMiddle(board::Card& card, double scale) {
    // Taken from the width before the scale is set. It serves both directions, so the middle stays
    // in place for a square card: 160 wide at 0.8 moves by 16.
    const double shift = card.area().width() * (1 - scale) / 2;
    card.setScale(scale);
    card.putAt(card.corner() + QPointF(shift, shift));
}

}  // namespace

void ItemContainer::createItem(Factory& factory, int pictures, int slotCount, bool isTeens) {
    const Measures& measures = isTeens ? TEENS : KIDS;
    const bool isOneRow = pictures <= MOST_IN_ONE_ROW;
    const double usualScale = isOneRow ? 1 : measures.scaleInTwoRows;

    const Row lower = slotRow(slotCount, measures);
    // Nine slots of width 160 have a pitch of 103 and get 0.94 * 103 / 160, about 0.6. Up to six
    // slots are scaled like the pictures.
    const double slotScale = slotCount > 8    ? scaleToFit(lower, measures)
                             : slotCount >= 7 ? measures.slotScale[slotCount - 7]
                                              : usualScale;
    for (int slot = 0; slot < slotCount; ++slot)
        scaleAboutMiddle(addTarget(factory, lower.place(slot, SLOT_Y)), slotScale);

    // The upper row takes the odd one: seven pictures make four columns, with four above and three
    // below.
    const int columns = isOneRow ? pictures : (pictures + 1) / 2;
    const Row upper = pictureRow(columns, isOneRow, measures);
    const double scale = columns > MOST_IN_ONE_ROW ? scaleToFit(upper, measures) : usualScale;
    for (int picture = 0; picture < pictures; ++picture) {
        const int y = isOneRow ? measures.rowY : TWO_ROWS_Y[picture / columns];
        addTile(factory, upper.place(picture % columns, y));
        scaleAboutMiddle(*homes().back(), scale);
    }
}

}  // namespace praxo::imagerecorder
