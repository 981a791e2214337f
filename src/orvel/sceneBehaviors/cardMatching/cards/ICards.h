#pragma once

namespace orvel::cardMatching {

/// What a line joins, and what a card holds on each side.
using IBaseCardView = class BaseCardView;
using ILineView = class LineView;

enum Column { LEFT, CENTER, RIGHT };

// On a page of three columns, a card is a face and one of these roles.
struct ILeftCardView {
    static constexpr Column COLUMN = LEFT;
};
struct ICenterCardView {
    static constexpr Column COLUMN = CENTER;
};
struct IRightCardView {
    static constexpr Column COLUMN = RIGHT;
};

}  // namespace orvel::cardMatching
