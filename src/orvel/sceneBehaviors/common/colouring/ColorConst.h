/*
 * Finds the colour value for a paint's name through two parallel lists. They are matched by
 * position, so an entry has to be added, moved or removed in both alike.
 */
#pragma once

#include <QStringList>

#include <array>

namespace orvel {

/// The paints that courseware can name.
struct ColorConst final {
    static inline const QStringList COLOR_NAMES{"red",    "blue",  "yellow", "green",  "orange",
                                                "purple", "brown", "white",  "black",  "pink",
                                                "gray",   "gold",  "silver", "violet", "indigo"};
    static constexpr std::array<quint32, 15> COLOR_UINTS{
        0xF20D0D, 0x4262E1, 0xFFEA33, 0x6DA129, 0xF27300, 0x4B25A7, 0xA74F14, 0xF7F7F7,
        0x222222, 0xFF6F9A, 0xAEAEAE, 0xCC9922, 0x8FA2BC, 0xC738D8, 0x12BBE4};

    /// 0, which no paint is, for any other name.
    static quint32 getColorUintByName(const QString& name = {}) {
        // "yellow" is at index 2 and gives 0xFFEA33. The comparison is case-sensitive, so "Yellow"
        // gives 0.
        const qsizetype index = COLOR_NAMES.indexOf(name);
        return index < 0 ? 0 : COLOR_UINTS[size_t(index)];
    }
};

}  // namespace orvel
