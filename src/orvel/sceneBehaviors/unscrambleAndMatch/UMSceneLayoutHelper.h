#pragma once

#include <algorithm>
#include <array>

namespace orvel::unscrambleAndMatch {

/// Where the rows of a page stand, one for each question. It is made for three to five: fewer take
/// the upper places of three, and more share the room of five.
struct UMSceneLayoutHelper {
    struct Measures {
        double topPadding, bottomPadding, itemHeight;
    };
    /// For three, four and five rows.
    using Table = std::array<Measures, 3>;

    static constexpr Table UNSCRAMBLE{{{170, 152, 120}, {150, 126, 110}, {134, 90, 103}}};
    static constexpr double horizontalPadding = 77;
    static constexpr double answerItemWidth = 610;
    static constexpr double width = 1024 - 2 * horizontalPadding;

    explicit UMSceneLayoutHelper(int count, const Table& table = UNSCRAMBLE) {
        const Measures& measures = table[std::clamp(count, 3, 5) - 3];
        const int rows = std::max(count, 3);
        topPadding = measures.topPadding;
        bottomPadding = measures.bottomPadding;
        height = 768 - topPadding - bottomPadding;
        itemHeight = std::min(measures.itemHeight, double(int(height) / rows));
        gap = (height - itemHeight * rows) / (rows - 1);
    }

    /// Below topPadding.
    double rowY(int row) const { return (itemHeight + gap) * row; }

    double topPadding, bottomPadding, itemHeight, height, gap;
};

struct CMSceneLayoutHelper : UMSceneLayoutHelper {
    static constexpr Table CHOOSE{{{170, 150, 120}, {143, 101, 120}, {134, 94, 100}}};

    explicit CMSceneLayoutHelper(int count) : UMSceneLayoutHelper(count, CHOOSE) {}
};

}  // namespace orvel::unscrambleAndMatch
