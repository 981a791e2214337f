#pragma once

#include "praxo/board/TileContainer.h"

namespace praxo::imagerecorder {

class PicItem : public board::Card {
public:
    /// The position of the component that it shows.
    int component = 0;
};

/// The place of a picture, or a numbered slot.
class PicContainer : public board::Card {};

/// Pictures in one or two rows, above a row of slots.
class ItemContainer : public board::TileContainer {
public:
    static constexpr int MOST_IN_ONE_ROW = 5;

    void createItem(Factory& factory, int pictures, int slotCount, bool isTeens);
};

}  // namespace praxo::imagerecorder
