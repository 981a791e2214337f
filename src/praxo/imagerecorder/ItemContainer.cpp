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

struct Row {
    int start, pitch;

    QPointF place(int column, int y) const { return QPointF(start + pitch * column, y); }
};

Row centred(int count, int width) {
    return {(WIDTH - width - PITCH_OF_FEW_SLOTS * (count - 1)) / 2, PITCH_OF_FEW_SLOTS};
}

Row spread(int count, int width, int left, int right) {
    if (count == 1) return centred(count, width);
    return {left, (WIDTH - left - right - width) / (count - 1)};
}

Row slotRow(int count, const Measures& measures) {
    if (count < 4) return centred(count, measures.itemWidth);
    const int margin = measures.slotStart[std::min(count - 4, 2)];
    return spread(count, measures.itemWidth, margin, margin);
}

QPointF placeOfPicture(int index, int count, const Measures& measures) {
    if (count <= ItemContainer::MOST_IN_ONE_ROW) {
        const int margin = count == 3 ? START_OF_THREE : measures.rowStart;
        return spread(count, measures.itemWidth, margin, margin).place(index, measures.rowY);
    }
    const int columns = (count + 1) / 2;
    const int right = columns == 3 ? TWO_ROWS_START : LONG_ROW_END;
    return spread(columns, measures.itemWidth, TWO_ROWS_START, right)
        .place(index % columns, TWO_ROWS_Y[index / columns]);
}

void scaleAboutMiddle(board::Card& card, double scale) {
    const double shift = card.area().width() * (1 - scale) / 2;
    card.setScale(scale);
    card.putAt(card.corner() + QPointF(shift, shift));
}

}  // namespace

void ItemContainer::createItem(Factory& factory, int pictures, int slotCount, bool isTeens) {
    const Measures& measures = isTeens ? TEENS : KIDS;
    const double scale = pictures > MOST_IN_ONE_ROW ? measures.scaleInTwoRows : 1;
    const double slotScale = slotCount >= 7 ? measures.slotScale[slotCount - 7] : scale;
    const Row row = slotRow(slotCount, measures);
    for (int slot = 0; slot < slotCount; ++slot)
        scaleAboutMiddle(addTarget(factory, row.place(slot, SLOT_Y)), slotScale);
    for (int picture = 0; picture < pictures; ++picture) {
        addTile(factory, placeOfPicture(picture, pictures, measures));
        scaleAboutMiddle(*homes().back(), scale);
    }
}

}  // namespace praxo::imagerecorder
