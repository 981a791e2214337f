#pragma once

#include "plumo/SUContainer.h"
#include "runtime/display/Image.h"

namespace orvel::letUsChant {

/// Three blue points, of which one turns red in each of the last seconds before the first line.
class CountDownView : public plumo::SUContainer {
public:
    static constexpr quint32 COLOR_BLUE = 0x32C8ED;
    static constexpr quint32 COLOR_RED = 0xFF0000;

    /// So many stay blue.
    void setCurCountDown(int count) {
        const auto points = getItem<plumo::SUContainer>("pointContainer");
        for (int point = 1; point <= POINTS; ++point)
            points->getItem<rt::Image>("pointImg" + QString::number(point))
                ->setColor(point > POINTS - count ? COLOR_BLUE : COLOR_RED);
    }

    void onCreateComplete() override { setCurCountDown(POINTS); }

private:
    static constexpr int POINTS = 3;
};

}  // namespace orvel::letUsChant
