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
    void onCreateComplete() override;

    const board::PairItems& pictures() const { return _pictures; }
    const board::PairItems& partners() const { return _partners; }

private:
    void takeSeries(const QString& prefix, board::PairItems& row);

    board::PairItems _pictures, _partners;
};

}  // namespace praxo::picMatching
