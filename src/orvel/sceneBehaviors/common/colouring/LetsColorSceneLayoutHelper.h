#pragma once

#include <QString>

#include <algorithm>
#include <array>

namespace orvel {

/// Where so many paints stand along the bottom of a page. More than seven go on like seven.
class LetsColorSceneLayoutHelper {
public:
    static constexpr int PaletteBottomPadding = 14;

    explicit LetsColorSceneLayoutHelper(int count) : _count(std::clamp(count, 1, MOST)) {}

    int getPaletteX(int index) const {
        return PaletteStartXs[size_t(_count - 1)] + PaletteGapXs[size_t(_count - 1)] * index;
    }
    /// From 1, the largest, to 3.
    int sizeStep() const { return _count <= 3 ? 1 : _count <= 5 ? 2 : 3; }
    QString paletteComponentName() const { return "paletteView" + QString::number(sizeStep()); }

private:
    static constexpr int MOST = 7;
    static constexpr std::array<int, MOST> PaletteStartXs{388, 214, 143, 175, 143, 139, 139};
    static constexpr std::array<int, MOST> PaletteGapXs{0, 417, 290, 215, 177, 149, 128};

    int _count;
};

}  // namespace orvel
