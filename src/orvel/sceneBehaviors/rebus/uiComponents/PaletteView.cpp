/*
 * Links each pen on the palette to its frame index and its colour.
 */
#include "orvel/sceneBehaviors/rebus/uiComponents/PaletteView.h"

namespace orvel::rebus {
namespace {

/// In the order of the frames of "penMic".
constexpr std::pair<const char*, quint32> PENS[] = {
    {"penRed", 0xFE5656},    {"penBrown", 0x793406},      {"penGreen", 0x50BD06},
    {"penBlue", 0x09AFF7},   {"penWhite", 0xEAEAEA},      {"penPink", 0xFFC4C4},
    {"penYellow", 0xFDFC68}, {"penLightGreen", 0xBCF383}, {"penLightBlue", 0x5CE9F8},
    {"penDark", 0x000000}};

}  // namespace

void PaletteView::onCreateComplete() {
    int index = 0;
    // The index is the place in PENS, so penRed gets 0 and penDark 9; reordering the table changes
    // the frames.
    for (const auto& [name, color] : PENS)
        _pens[getItem(name)] = {index++, color};
}

}  // namespace orvel::rebus
