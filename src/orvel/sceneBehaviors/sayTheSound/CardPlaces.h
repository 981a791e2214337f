#pragma once

#include <QPointF>

#include <vector>

namespace orvel::sayTheSound {

/// The side of the square cards, and their top left corners in the order in which they appear.
struct CardPlaces {
    /// More than two letters or six options stand in two plain rows, as large as fits.
    static CardPlaces of(int letters, int options);

    double size = 0;
    std::vector<QPointF> letters, options;
};

}  // namespace orvel::sayTheSound
