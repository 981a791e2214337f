/*
 * Works out where one card of a grid stands, in a single row or in two, with equal gaps across the
 * page.
 */
#include "orvel/sceneBehaviors/makeAWord/CardRows.h"

namespace orvel::makeAWord {
namespace {

/// A single row stands halfway between this and the lower edge.
constexpr double BAND_TOP = 485;
constexpr double ABOVE_Y = 500;
constexpr double THREE_BELOW_Y = 605;
constexpr double TWO_BELOW_Y = 625;

}  // namespace

QPointF CardRows::placeOf(int index, QSizeF card, QSizeF page) const {
    const bool isAbove = index < _inFirstRow;
    // Five cards stand as three above two. On a page 900 wide, three cards of 200 leave gaps of
    // 75, so x is 75, 350 and 625.
    const int columns = (isAbove ? _inFirstRow : _count - _inFirstRow) == 2 ? 2 : 3;
    const double gap = (page.width() - columns * card.width()) / (columns + 1);
    const double x = gap + (gap + card.width()) * (isAbove ? index : index - _inFirstRow);
    if (_count == _inFirstRow) return {x, (BAND_TOP + page.height() - card.height()) / 2};
    return {x, isAbove ? ABOVE_Y : areSmall() ? THREE_BELOW_Y : TWO_BELOW_Y};
}

}  // namespace orvel::makeAWord
