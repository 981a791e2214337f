/*
 * Shows a long row or column of equally sized entries with a small set of renderers that are used
 * again and again. contentSize() measures an entry when the room across the list has changed, and
 * onScrolled() turns the scroll position into a range of indexes, hides the renderers that left it
 * and fills the places that came in. Renderers wander between _visible, keyed by index, and
 * _spare. New items, a new gap or a new measurement set the visible ones aside first, so that they
 * are placed afresh.
 */
#include "runtime/controls/List.h"

#include "runtime/base/Error.h"

namespace rt {

List::List(Direction direction) : _direction(direction) {
    (isVertical() ? horizontalPolicy : verticalPolicy) = Policy::Off;
    on(events::TOUCH, _life, [this](const TouchEvent& event) { onTouch(event); });
}

void List::setItemMaker(std::function<ItemRenderer::Ptr()> make) {
    // Renderers of the former maker must not serve the new one, so both stores are emptied before
    // it is taken over.
    _visible.clear();
    _spare.clear();
    content()->removeChildren(true);
    _make = std::move(make);
    _measuredAcross = -1;
    requireLayout();
}

void List::setItems(std::vector<Value> items) {
    // The keys of _visible are indexes into the old items, so it is emptied before these are
    // exchanged.
    setAllAside();
    _items = std::move(items);
    _measuredAcross = -1;
    requireLayout();
    if (horizontalPosition() != 0 || verticalPosition() != 0) scrollTo(0, 0);
    // -1 passes checkIndex() even when the list is empty, and "change" goes out only if something
    // was selected.
    setSelectedIndex(-1);
}

void List::updateItemAt(int index, const Value& item) {
    checkIndex(index, 0);
    _items[size_t(index)] = item;
    if (const auto renderer = rendererAt(index)) show(*renderer, index);
}

void List::setGap(double gap) {
    _gap = gap;
    setAllAside();
    requireLayout();
}

void List::checkIndex(int index, int lowest) const {
    // The size is cast to int because -1, compared with an unsigned size, would count as a huge
    // number.
    if (index < lowest || index >= int(_items.size()))
        throw ArgumentError("the list has no entry " + QString::number(index));
}

void List::setSelectedIndex(int index) {
    checkIndex(index, -1);
    if (index == _selectedIndex) return;
    const int former = std::exchange(_selectedIndex, index);
    // _selectedIndex is already the new one here, so show() takes the mark off the former entry
    // and puts it on the other. For -1 and for entries out of sight there is no renderer to
    // update.
    for (const int changed : {former, index})
        if (const auto renderer = rendererAt(changed)) show(*renderer, changed);
    dispatchEventWith(events::CHANGE);
}

void List::scrollToIndex(int index, double seconds) {
    checkIndex(index, 0);
    validate();
    const double length = isVertical() ? _itemSize.height() : _itemSize.width();
    const double view = isVertical() ? viewArea().height() : viewArea().width();
    const double start = index * stride();
    const double present = isVertical() ? verticalPosition() : horizontalPosition();
    // With entries of 50, no gap and a view of 200, entry 10 starts at 500 and is whole from
    // position 350 on. Coming from 0 the list stops at 350, from 800 at 500, and from 400 it
    // stays.
    const double position = std::min(std::max(present, start + length - view), start);
    if (isVertical())
        scrollTo(0, position, seconds);
    else
        scrollTo(position, 0, seconds);
}

ItemRenderer::Ptr List::rendererAt(int index) const {
    const auto found = _visible.find(index);
    return found == _visible.end() ? nullptr : found->second;
}

double List::stride() const {
    return (isVertical() ? _itemSize.height() : _itemSize.width()) + _gap;
}

QSizeF List::contentSize() const {
    if (_items.empty() || !_make) return {0, 0};
    const_cast<List*>(this)->measureItem();
    // There is one gap fewer than there are entries: three of 50 with a gap of 10 take 3 * 60 - 10
    // = 170.
    const double length = std::max(0.0, double(_items.size()) * stride() - _gap);
    return isVertical() ? QSizeF(_itemSize.width(), length) : QSizeF(length, _itemSize.height());
}

void List::measureItem() {
    const double across = isVertical() ? viewArea().width() : viewArea().height();
    if (across == _measuredAcross) return;
    // Stored before show() runs, since that gives this value to the renderer as its width or
    // height.
    _measuredAcross = across;
    setAllAside();
    const ItemRenderer::Ptr renderer = takeRenderer();
    // Entry 0 lies at 0 whatever the stride is, so an outdated _itemSize does not matter here.
    // contentSize() has made sure that the entry exists.
    show(*renderer, 0);
    _itemSize = {renderer->width(), renderer->height()};
    setAside(renderer);
}

void List::onScrolled() {
    if (_items.empty() || !_make || stride() <= 0) return;
    const double start = isVertical() ? verticalPosition() : horizontalPosition();
    const double length = isVertical() ? viewArea().height() : viewArea().width();
    const int first = std::max(0, int(std::floor(start / stride())));
    // With a stride of 60, a view of 200 and position 130, the first is floor(2.17) = 2 and the
    // last ceil(5.5) - 1 = 5.
    const int last = std::min(int(_items.size()), int(std::ceil((start + length) / stride()))) - 1;

    for (auto it = _visible.begin(); it != _visible.end();) {
        const bool isInSight = it->first >= first && it->first <= last;
        // Setting aside comes before the loop below, so that the entries coming in can reuse these
        // renderers instead of having new ones made.
        if (!isInSight) setAside(it->second);
        it = isInSight ? std::next(it) : _visible.erase(it);
    }
    for (int index = first; index <= last; ++index) {
        if (_visible.contains(index)) continue;
        const ItemRenderer::Ptr renderer = takeRenderer();
        _visible[index] = renderer;
        show(*renderer, index);
    }
}

ItemRenderer::Ptr List::takeRenderer() {
    if (_spare.empty()) {
        const ItemRenderer::Ptr renderer = _make();
        if (!renderer) throw ArgumentError("the maker of a list made no renderer");
        content()->addChild(renderer);
        return renderer;
    }
    const ItemRenderer::Ptr renderer = _spare.back();
    _spare.pop_back();
    renderer->setVisible(true);
    return renderer;
}

void List::setAside(const ItemRenderer::Ptr& renderer) {
    renderer->setVisible(false);
    _spare.push_back(renderer);
}

void List::setAllAside() {
    for (const auto& [index, renderer] : _visible)
        setAside(renderer);
    _visible.clear();
}

void List::show(ItemRenderer& renderer, int index) {
    const double start = index * stride();
    renderer.setPosition(isVertical() ? 0 : start, isVertical() ? start : 0);
    if (_measuredAcross > 0) {
        if (isVertical())
            renderer.setWidth(_measuredAcross);
        else
            renderer.setHeight(_measuredAcross);
    }
    renderer._index = index;
    renderer._data = _items[size_t(index)];
    renderer._isSelected = index == _selectedIndex;
    renderer.update();
}

void List::onTouch(const TouchEvent& event) {
    if (isDragging()) return _press.drop();
    // The entry is chosen only while no press is down; a second finger can't move the press
    // elsewhere.
    if (!_press.isDown())
        for (const auto& [index, renderer] : _visible)
            if (event.touch(*renderer, TouchPhase::Began)) _pressedIndex = index;

    const ItemRenderer::Ptr pressed = rendererAt(_pressedIndex);
    if (!pressed || _press.follow(event, *pressed) != Press::Change::Tapped) return;
    // Copied first, because a listener to "change" may make the renderer move on to another entry
    // before "itemTriggered" is sent.
    const int index = pressed->index();
    if (isSelectable) setSelectedIndex(index);
    dispatchEventWith("itemTriggered", false, index);
}

}  // namespace rt
