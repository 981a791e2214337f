#pragma once

#include "praxo/board/TileContainer.h"

namespace praxo::letterRearrange {

class WordItem : public board::Card {};
class WordContainer : public board::Card {};

/// A row of letters above a row of slots; those of a long word are narrower.
class ItemContainer : public board::TileContainer {
public:
    void createItem(Factory& factory, const QStringList& letters, bool isTeens);
};

}  // namespace praxo::letterRearrange
