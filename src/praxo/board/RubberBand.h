#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "praxo/board/Pairing.h"

#include <limits>

namespace praxo::board {

struct BandRules {
    static constexpr double ENDLESS = std::numeric_limits<double>::infinity();

    /// From the first side towards the second, one unit long.
    QPointF direction;
    /// The band shows once the finger is further than this towards the other side,
    double threshold = 0;
    /// and follows it that far from each side.
    std::array<double, 2> reach{ENDLESS, ENDLESS};
};

/// The skin's "dashline" from an item's point to the finger, with "moviepointblue" at its end.
class RubberBand {
public:
    RubberBand(const shellui::SUContainer& skin, rt::Sprite& space, const BandRules& rules);
    RubberBand(const RubberBand&) = delete;
    ~RubberBand() { hide(); }

    void drawDashLine(Pairing::Side side, QPointF from, QPointF finger);
    void hide();

private:
    rt::DisplayObject::Ptr _line, _point;
    rt::Sprite& _space;
    BandRules _rules;
};

}  // namespace praxo::board
