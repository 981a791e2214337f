/*
 * Draws a dot for every page and moves the selection by one when a tap lands before or after the
 * selected dot. Changes to the count or the selection ask for a layout, in which lineUp() matches
 * the images in _dots to the pages and places them, and layout() then aligns the whole row inside
 * the control. Every dot has a cell that fits the larger of both textures, so the row keeps its
 * length whichever page is selected.
 */
#include "runtime/controls/PageIndicator.h"

#include "runtime/controls/DefaultSkins.h"
#include "runtime/display/HandCursor.h"
#include "runtime/display/Image.h"
#include "runtime/text/TextFormat.h"

namespace rt {

namespace {

constexpr double fingerMargin = 15;
constexpr double dotSize = 12;
constexpr quint32 dotColor = 0x3D3560;
constexpr double unselectedAlpha = 0.3;

double shareOfRoomBefore(const QString& align) {
    return align == "middle" ? 0.5 : shareBefore(align);
}

}  // namespace

PageIndicator::PageIndicator(Style style)
    : _style(std::move(style)), _dots(std::make_shared<Sprite>()) {
    if (!_style.dot) _style.dot = dotTexture(dotSize, dotColor, unselectedAlpha);
    if (!_style.selectedDot) _style.selectedDot = dotTexture(dotSize, dotColor);
    addChild(_dots);
    _touchMargin = fingerMargin;
    useHandCursor(*this, _life);
    on(events::TOUCH, _life, [this](const TouchEvent& event) { onTouch(event); });
}

void PageIndicator::setPageCount(int count) {
    _pageCount = std::max(0, count);
    requireLayout();
    // Fewer pages can leave the selection past the end. With index 4 selected, a count of 3 brings
    // it to 2 and sends "change"; an index that still fits sends nothing.
    setSelectedIndex(_selectedIndex);
}

void PageIndicator::setSelectedIndex(int index) {
    // Without pages the upper bound is held at 0, since clamp() needs bounds in order.
    const int limited = std::clamp(index, 0, std::max(0, _pageCount - 1));
    if (limited == _selectedIndex) return;
    _selectedIndex = limited;
    requireLayout();
    dispatchEventWith(events::CHANGE);
}

QSizeF PageIndicator::cell() const {
    return {std::max(_style.dot->width(), _style.selectedDot->width()),
            std::max(_style.dot->height(), _style.selectedDot->height())};
}

QPointF PageIndicator::step() const {
    return _style.isVertical ? QPointF(0, cell().height() + _style.gap)
                             : QPointF(cell().width() + _style.gap, 0);
}

void PageIndicator::lineUp() {
    while (_dots->numChildren() > _pageCount)
        _dots->removeChildAt(_dots->numChildren() - 1, true);
    while (_dots->numChildren() < _pageCount)
        _dots->addChild(std::make_shared<Image>(nullptr));
    for (int page = 0; page < _pageCount; ++page) {
        auto& dot = static_cast<Image&>(*_dots->getChildAt(page));
        dot.setTexture(page == _selectedIndex ? _style.selectedDot : _style.dot);
        // The textures may differ in size, so the image takes on that of its new one before its
        // width and height are used to centre it in the cell.
        dot.readjustSize();
        dot.setPosition(step().x() * page + (cell().width() - dot.width()) / 2,
                        step().y() * page + (cell().height() - dot.height()) / 2);
    }
}

void PageIndicator::layout() {
    lineUp();
    // Three dots of 12 with a gap of 8 take 12 + 2 * 20 = 52. No pages is a case of its own,
    // because the sum would take a step away.
    const QSizeF dots =
        _pageCount == 0 ? QSizeF(0, 0) : cell() + QSizeF(step().x(), step().y()) * (_pageCount - 1);
    const QSizeF needed = dots.grownBy(_style.padding);
    setMeasuredSize(needed.width(), needed.height());
    const QSizeF free = QSizeF(ownWidth(), ownHeight()) - needed;
    _dots->setPosition(
        _style.padding.left() + free.width() * shareOfRoomBefore(_style.horizontalAlign),
        _style.padding.top() + free.height() * shareOfRoomBefore(_style.verticalAlign));
}

void PageIndicator::onTouch(const TouchEvent& event) {
    if (_press.follow(event, *this) != Press::Change::Tapped || _pageCount == 0) return;
    // Tapped is reported only for a touch that ended, so that is the phase to look up. Its place
    // is taken within _dots, where page 0 starts at 0.
    const QPointF place = event.touch(*this, TouchPhase::Ended)->location(*_dots);
    const QPointF start = step() * _selectedIndex;
    const double along = _style.isVertical ? place.y() - start.y() : place.x() - start.x();
    // With dots of 12, a gap of 8 and page 2 selected, the dot starts at 40: a tap at 35 goes
    // back, one at 45 does nothing and one at 60 goes on.
    if (along < 0)
        setSelectedIndex(_selectedIndex - 1);
    else if (along > (_style.isVertical ? cell().height() : cell().width()))
        setSelectedIndex(_selectedIndex + 1);
}

}  // namespace rt
