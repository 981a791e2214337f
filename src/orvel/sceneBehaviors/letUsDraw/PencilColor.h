#pragma once

#include <QString>

#include <array>

namespace orvel::letUsDraw {

/// What a pencil paints with, and the three tones in which it is drawn.
struct PencilColor {
    static constexpr size_t SLOTS = 8;

    /// From names between commas. A missing or unknown one gives its slot's usual colour.
    static std::array<PencilColor, SLOTS> listOf(const QString& names);

    quint32 main = 0, light = 0, middle = 0, dark = 0;
};

}  // namespace orvel::letUsDraw
