/*
 * Scrolls a homework's units through a few rows that are used again. SlideListManager holds the
 * position and moves the rows; it calls refresh() when their order changes and showOffset() when
 * they move, which sets the bar, the tips and the lowest row's alpha. show() sets the list up,
 * then startDragMove(), dragMove() and stopDragMove() follow a finger. The handlers hold `this`,
 * so the object must stay where it was built.
 */
#include "shell/exercise/homework/HomeworkRows.h"

#include "runtime/display/Steps.h"
#include "shell/lists/Pager.h"

namespace {

// Seconds
constexpr double glideTime = 0.8;
constexpr double barInTime = 0.2;
constexpr double barOutTime = 0.5;

constexpr int rowsInView = 2;
/// In rows.
constexpr double fadeWay = 0.2;

QRectF rectangleOf(const QString& numbers) {
    // "10,20,300,200" gives x 10, y 20, width 300 and height 200; a number that is missing or
    // unreadable becomes 0.
    const auto number = [&](int index) { return numbers.section(',', index, index).toDouble(); };
    return {number(0), number(1), number(2), number(3)};
}

}  // namespace

HomeworkRows::HomeworkRows(const shellui::SUContainer& card)
    : _card(card),
      _viewport(rectangleOf(card.getPayload("itemViewport"))),
      _list(Pager::itemsOf(card, "item_"), glideTime, false),
      _scrollBar(std::make_shared<rt::ScrollBar>(false)) {
    const auto container = card.getItem<rt::Sprite>("container");
    container->setClipRect(_viewport);
    for (const HomeworkItemView::Ptr& row : rows())
        container->addChild(row);
    buildScrollBar();
    _list.onOrderChanged = [this] { refresh(); };
    _list.onOffsetChangeHandler = [this] { showOffset(); };
    _list.onComplete = [this] {
        rows().back()->setAlpha(1);
        fadeScrollBar(false);
    };
}

void HomeworkRows::buildScrollBar() {
    const auto track = _card.getItem("track");
    _scrollBar->setName("scrollBar");
    _scrollBar->setPosition(track->x(), track->y());
    _scrollBar->setHeight(track->height());
    _scrollBar->setPadding(0, 0, 0, 1);
    _scrollBar->setTouchable(false);
    track->parent()->addChild(_scrollBar);
    _scrollBar->setTrack(track);
    _scrollBar->setThumb(_card.getItem("bar"));
    halt();
}

std::vector<HomeworkItemView::Ptr> HomeworkRows::rows() const {
    std::vector<HomeworkItemView::Ptr> rows;
    for (const rt::DisplayObject::Ptr& row : _list.showList())
        rows.push_back(std::static_pointer_cast<HomeworkItemView>(row));
    return rows;
}

void HomeworkRows::show(const rt::Value& units, int position) {
    halt();
    _units = units;
    const int last = std::max(0, units.size() - 1);
    _list.setMaxSlideNum(last);
    // With 5 units, position 4 becomes 3, so that units 3 and 4 fill the view. Without units both
    // limits are 0.
    const int lastFull = std::max(0, units.size() - rowsInView);
    _list.setCurIndex(std::clamp(position, 0, lastFull));
    _list.resetItems();
    refresh();
    showOffset();
}

void HomeworkRows::refresh() {
    // At curIndex 2 the rows take units 1, 2 and 3. At 0 the upper row asks for unit -1, before
    // the list.
    int index = _list.curIndex() - 1;
    for (const HomeworkItemView::Ptr& row : rows())
        row->updateData(_units.at(index++));
}

void HomeworkRows::showOffset() {
    const double position = -_list.offsetSum() / _list.slop();
    const double positions = _list.maxSlideNum() + 1;
    // With 5 units and position 2 this passes 0.2 and 0.4. An empty list has 0 as its highest
    // index, so nothing is divided by zero.
    _scrollBar->setRange(1 / positions, position / positions);
    _card.getItem("tipAbove")->setVisible(_list.curIndex() > 0);
    _card.getItem("tipBelow")->setVisible(_list.curIndex() + rowsInView < _units.size());

    // The lowest row comes into the list half a row below its place, where it can be seen already.
    const double wayIn = position - (_list.curIndex() - 0.5);
    // Position 1.6 at curIndex 2 gives wayIn 0.1 and alpha 0.5; from 1.7 on the row is opaque.
    rows().back()->setAlpha(std::clamp(wayIn / fadeWay, 0.0, 1.0));
}

void HomeworkRows::startDragMove() {
    _list.stopTween();
    _list.startDragMove();
    fadeScrollBar(true);
}

void HomeworkRows::dragMove(double pixels) {
    _list.updateVelocityData(pixels);
    _list.dragMove(pixels);
}

void HomeworkRows::halt() {
    _list.stopTween();
    _list.stopDragMove();
    _fade.restart();
    _scrollBar->setAlpha(0);
    _scrollBar->setVisible(false);
}

void HomeworkRows::fadeScrollBar(bool isShown) {
    // A fade that still runs is ended, or its last step could hide a bar that is called back.
    _fade.restart();
    _scrollBar->setVisible(true);
    rt::Steps(_fade)
        .tween(_scrollBar, isShown ? barInTime : barOutTime, {{"alpha", isShown ? 1 : 0}})
        .then([this, isShown] { _scrollBar->setVisible(isShown); })
        .run();
}
