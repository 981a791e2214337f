#pragma once

#include "clientlib/shellui/SUComponentFactory.h"
#include "praxo/board/PairItem.h"
#include "praxo/common/view/SlidingContainer.h"

namespace praxo::matching {

class WordItem : public board::PairItem {};

/// Two columns of cards, built from the skin's "leftCard" and "rightCard", below the question line.
class ItemContainer : public SlidingContainer {
public:
    static constexpr int FEWEST_ROWS = 3;
    static constexpr int MOST_ROWS = 6;

    void onCreateComplete() override;

    /// Words stand in the middle of their cards, sentences on the left.
    void createItems(shellui::SUComponentFactory& factory, int rows, bool isWord);
    /// Once the cards have their texts.
    void setFontSize();
    void removeAll();

    const board::PairItems& litems() const { return _left; }
    const board::PairItems& ritems() const { return _right; }
    rt::TextField::Ptr txtQuestion() const { return getItem<rt::TextField>("question_txt"); }

private:
    board::Cards cards() const;

    board::PairItems _left, _right;
    double _questionY = 0;
};

}  // namespace praxo::matching
