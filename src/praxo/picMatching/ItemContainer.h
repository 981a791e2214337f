#pragma once

#include "praxo/board/PairItem.h"
#include "praxo/common/view/SlidingContainer.h"

namespace praxo::picMatching {

class PicItem : public board::PairItem {};
class WordItem : public board::PairItem {};
/// A button with its speaker, "mcMic".
class SoundItem : public board::PairItem {};

/// A row of pictures, "item_0" …, below a row of partners of one kind.
class ItemContainer : public SlidingContainer {
public:
    using Item = board::PairItem::Ptr;

    void onCreateComplete() override;

    const board::PairItems& pictures() const { return _pictures; }
    const board::PairItems& partners() const { return _partners; }
    // Null where the skin has none.
    Item getPItemByIndex(int index) const { return itemOf("item_", index); }
    Item getQItemByIndex(int index) const { return itemOf("picitem_", index); }
    Item getSItemByIndex(int index) const { return itemOf("sounditem_", index); }
    Item getWItemByIndex(int index) const { return itemOf("worditem_", index); }

private:
    using Series = Item (ItemContainer::*)(int) const;

    Item itemOf(const QString& prefix, int index) const;
    void takeSeries(Series series, board::PairItems& row);

    board::PairItems _pictures, _partners;
};

}  // namespace praxo::picMatching
