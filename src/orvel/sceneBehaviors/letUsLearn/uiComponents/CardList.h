#pragma once

#include "orvel/sceneBehaviors/letUsLearn/CardVO.h"
#include "orvel/sceneBehaviors/letUsLearn/uiComponents/CardView.h"
#include "runtime/controls/Scroller.h"

namespace orvel::letUsLearn {

/// All cards, as words or as pictures, four to a page.
class CardList : public PageView {
public:
    /// It takes the list and the page buttons out of the layout.
    void build(const plumo::SUContainer& layout, const std::vector<CardVO>& cards, bool isForTots);

    /// The card that was tapped looks chosen by then.
    std::function<void(size_t index)> onChosen;
    void unchoose(size_t index);
    /// The cards of the page give way to their twins.
    void playMoveAnimation();
    /// The first page of the words; nothing is chosen.
    void reset();

private:
    struct Column {
        rt::Sprite::Ptr holder;
        std::vector<CardView::Ptr> cards;
    };

    template <class Card>
    std::shared_ptr<Card> addCard(Column& column, const QString& component);
    void addCards(const std::vector<CardVO>& cards, bool isForTots);
    void addSpacer();
    void wirePaging(const plumo::SUContainer& layout);
    PageSteps slide(const CardView::Ptr& card, double delay, double toX, double toAlpha);
    static void settle(Column& column, bool isShown);

    int count() const { return int(_words.cards.size()); }
    int lastPage() const;
    void turnPage(int by);
    void checkCurPageIndex();
    void scrollToPageIndex(int page);
    void endDrag();

    std::shared_ptr<rt::Scroller> _scroller;
    rt::DisplayObject::Ptr _previous, _next;
    Column _words, _pictures;
    int _pageIndex = 0;
    /// The scroll position at which the present drag began.
    std::optional<int> _dragStart;
};

}  // namespace orvel::letUsLearn
