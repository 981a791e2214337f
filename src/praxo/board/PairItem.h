#pragma once

#include "praxo/board/Card.h"

namespace praxo::board {

/// A card with a point where a line ends: "pointwhite" while it is free, "pointblue" when it is
/// picked or joined, "pointgray" when it is wrong. An item of the first side has the "line", with a
/// blue and a grey frame.
class PairItem : public Card {
public:
    using Ptr = std::shared_ptr<PairItem>;

    void showLook(Look look) override;
    /// Its line blinks.
    void WrongShow(int step) override;
    /// Shows at the next showLook().
    void setJoined(bool isJoined) { _isJoined = isJoined; }

    /// The line lies behind all items, in the parent.
    void drawLine(const PairItem& partner);
    void lineHidden();

    // In the parent's space.
    QPointF point() const { return pointArea().center(); }
    bool isUnder(QPointF finger) const;
    /// Whether nobody can tell them apart. Buttons with a sound show nothing.
    bool looksLike(const PairItem& other) const {
        return this == &other || (!content().isEmpty() && content() == other.content());
    }

    /// The position of the cell that it shows a half of.
    int cell = 0;

private:
    QRectF pointArea() const;

    bool _isJoined = false;
};

using PairItems = std::vector<PairItem::Ptr>;

}  // namespace praxo::board
