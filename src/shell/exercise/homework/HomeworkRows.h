#pragma once

#include "clientlib/shellui/scrolling/SlideListManager.h"
#include "runtime/controls/Scroller.h"
#include "shell/exercise/homework/HomeworkItemView.h"

/// The units on a homework's card: a list that scrolls, shown by three rows of which the first lies
/// above what is seen.
class HomeworkRows {
public:
    explicit HomeworkRows(const shellui::SUContainer& card);
    ~HomeworkRows() { _list.destroy(); }

    /// With that unit at the top, unless it is the last: then it ends the list.
    void show(const rt::Value& units, int position);
    void refresh();
    std::vector<HomeworkItemView::Ptr> rows() const;
    /// Where the list is seen, on the card.
    const QRectF& viewport() const { return _viewport; }

    void startDragMove();
    void dragMove(double pixels);
    void stopDragMove() { _list.stopDragMove(true); }
    /// Ends a glide and hides the bar at once.
    void halt();

private:
    void buildScrollBar();
    void showOffset();
    void fadeScrollBar(bool isShown);

    const shellui::SUContainer& _card;
    QRectF _viewport;
    rt::Value _units;
    shellui::SlideListManager _list;
    rt::ScrollBar::Ptr _scrollBar;
    rt::Lifetime _fade;
};
