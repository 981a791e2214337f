/*
 * Lays out one strip, its home and a slot for each text, row by row, and shrinks the rows when
 * they would not fit above the buttons.
 */
#include "praxo/pararecorder/ItemContainer.h"

namespace praxo::pararecorder {

namespace {

struct Measures {
    double homeX, slotX, top, pitch;
};
constexpr Measures KIDS{68, 585, 244, 67};
constexpr Measures TEENS{60, 598, 234, 71};
constexpr double ROOM_IN_ROWS = 6;  // above the buttons
constexpr double SENTENCE_SIZE = 25;
constexpr double WORD_SIZE = 35;

}  // namespace

// Eight rows give 0.75, so the kids' pitch of 67 becomes 50.25; up to six rows keep full size.
double ItemContainer::scaleFor(qsizetype rows) {
    return std::min(ROOM_IN_ROWS / double(rows), 1.0);
}

void ItemContainer::createItem(Factory& factory, const QStringList& texts, bool hasSerial,
                               bool isTeens) {
    const Measures& measures = isTeens ? TEENS : KIDS;
    const double scale = scaleFor(texts.size());
    for (int row = 0; row < texts.size(); ++row) {
        const double y = measures.top + measures.pitch * scale * row;
        addTarget(factory, {measures.slotX, y});
        board::Card& strip = addTile(factory, {measures.homeX, y});
        strip.setText(texts[row]);
        strip.textField()->setBold(!hasSerial);
        strip.textField()->setHAlign(hasSerial ? "left" : "center");
        for (const board::Cards* column : {&tiles(), &homes(), &targets()}) {
            // Widening by 1 / scale cancels the scaling: 200 becomes 266.7, and at 0.75 shows as
            // 200 again.
            column->back()->resize(column->back()->area().width() / scale);
            column->back()->setScale(scale);
        }
    }
    // Needs every strip, at its final width.
    board::shareFontSize(tiles(), hasSerial ? SENTENCE_SIZE : WORD_SIZE);
}

}  // namespace praxo::pararecorder
