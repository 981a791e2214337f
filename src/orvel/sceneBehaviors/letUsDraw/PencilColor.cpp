/*
 * Turns a list of colour names into eight pencil colours, slot by slot. The row of a name in
 * ColorConst::COLOR_NAMES picks both its main colour and its tones, so those tables must keep the
 * same order.
 */
#include "orvel/sceneBehaviors/letUsDraw/PencilColor.h"

#include "orvel/sceneBehaviors/common/colouring/ColorConst.h"

namespace orvel::letUsDraw {
namespace {

// Each must be a name that ColorConst knows, since listOf() uses its row unchecked.
constexpr std::array<const char*, PencilColor::SLOTS> USUAL{"black",  "blue", "green",  "yellow",
                                                            "orange", "red",  "purple", "indigo"};

/// Light, middle and dark, in the order of ColorConst.
constexpr quint32 TONES[ColorConst::COLOR_UINTS.size()][3]{
    {0xFF4733, 0xF20D0D, 0xC92121}, {0x5F79E4, 0x4262E1, 0x3D4DD3}, {0xFFF288, 0xFFEA33, 0xF8B418},
    {0x7ABF33, 0x6DA129, 0x639133}, {0xFF9900, 0xF27300, 0xD96700}, {0x9864E8, 0x693DD3, 0x4B25A7},
    {0xD5641A, 0xA74F14, 0x783910}, {0xFFFFFF, 0xF7F7F7, 0xEAEAEA}, {0x333333, 0x222222, 0x000000},
    {0xFE92B3, 0xFF6F9A, 0xFF3C77}, {0xD9D9D9, 0xCCCCCC, 0xAEAEAE}, {0xF2B151, 0xDA9514, 0xC87B13},
    {0xBED2DA, 0xA8BFCE, 0x8A9DB9}, {0xF262E4, 0xC738D8, 0xA7259A}, {0x42D5F9, 0x12BBE4, 0x1AA4B3}};

qsizetype rowOf(const QString& name) {
    // Courseware spells it both ways.
    return ColorConst::COLOR_NAMES.indexOf(name == "voilet" ? "violet" : name);
}

}  // namespace

std::array<PencilColor, PencilColor::SLOTS> PencilColor::listOf(const QString& names) {
    std::array<PencilColor, SLOTS> colors;
    for (size_t slot = 0; slot < SLOTS; ++slot) {
        // In "red,,blue" slot 1 is empty and falls back to blue, and slot 3, past the end, falls
        // back to yellow.
        const qsizetype named =
            rowOf(names.section(',', qsizetype(slot), qsizetype(slot)).trimmed());
        const auto row = size_t(named < 0 ? rowOf(USUAL[slot]) : named);
        colors[slot] = {ColorConst::COLOR_UINTS[row], TONES[row][0], TONES[row][1], TONES[row][2]};
    }
    return colors;
}

}  // namespace orvel::letUsDraw
