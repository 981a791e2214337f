#include "praxo/pararecorder/ItemContainer.h"

namespace praxo::pararecorder {

namespace {

struct Measures {
    double homeX, slotX, top, pitch;
};
constexpr Measures KIDS{68, 585, 244, 67};
constexpr Measures TEENS{60, 598, 234, 71};
constexpr double SENTENCE_SIZE = 25;
constexpr double WORD_SIZE = 35;

}  // namespace

void ItemContainer::createItem(Factory& factory, const QStringList& texts, bool hasSerial,
                               bool isTeens) {
    const Measures& measures = isTeens ? TEENS : KIDS;
    for (int row = 0; row < texts.size(); ++row) {
        const double y = measures.top + measures.pitch * row;
        addTarget(factory, {measures.slotX, y});
        board::Card& strip = addTile(factory, {measures.homeX, y});
        strip.setText(texts[row]);
        strip.textField()->setBold(!hasSerial);
        strip.textField()->setHAlign(hasSerial ? "left" : "center");
    }
    board::shareFontSize(tiles(), hasSerial ? SENTENCE_SIZE : WORD_SIZE);
}

}  // namespace praxo::pararecorder
