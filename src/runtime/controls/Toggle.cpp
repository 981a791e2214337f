/*
 * Turns taps into a selection, shows it with a sliding thumb and holds a group of toggles to one
 * choice. A tap ends in setSelected, which stores the state, asks for a layout and sends "change".
 * ToggleSwitch::layout then reads the state to place its parts, while a ToggleGroup, which listens
 * to its items, answers in onItemChange and goes through setSelectedIndex to select. In a group
 * _selectedIndex decides: select makes the items agree with it, and _isUpdating keeps their own
 * "change" events from being taken for taps.
 */
#include "runtime/controls/Toggle.h"

#include "runtime/base/Error.h"
#include "runtime/display/HandCursor.h"
#include "runtime/display/LastTap.h"
#include "runtime/display/Screen.h"
#include "runtime/display/Tween.h"

#include <QScopedValueRollback>

namespace rt {

Toggle::Toggle() {
    useHandCursor(*this, _life);
    on(events::TOUCH, _life, [this](const TouchEvent& event) { onTouch(event); });
}

void Toggle::setSelected(bool isSelected) {
    // Setting the same state again sends nothing, so select can run over a whole group and only
    // the items that differ report a change.
    if (isSelected == _isSelected) return;
    _isSelected = isSelected;
    requireLayout();
    dispatchEventWith(events::CHANGE);
}

void Toggle::setEnabled(bool isEnabled) {
    _press.drop();
    Control::setEnabled(isEnabled);
}

void Toggle::onStageChanged(bool isOnStage) {
    if (isOnStage) return;
    _press.drop();
    requireLayout();
}

void Toggle::onTouch(const TouchEvent& event) {
    const Press::Change change = _press.follow(event, *this);
    if (change == Press::Change::None) return;
    requireLayout();
    if (change != Press::Change::Tapped) return;

    LastTap::current().changeMeaning();
    const bool wasSelected = _isSelected;
    dispatchEventWith(events::TRIGGERED, true);
    // A listener, such as that of a tab bar, may have decided already.
    if (isToggle && _isSelected == wasSelected) setSelected(!wasSelected);
}

void ToggleSwitch::setThumb(DisplayObject::Ptr thumb) {
    exchangePart(_thumb, std::move(thumb), true);
    // The next layout puts the new thumb straight at its side instead of sliding it there.
    _isPlaced = false;
}

void ToggleSwitch::setTracks(DisplayObject::Ptr on, DisplayObject::Ptr off) {
    exchangePart(_onTrack, std::move(on));
    exchangePart(_offTrack, std::move(off));
}

void ToggleSwitch::layout() {
    double width = 0, height = 0;
    // The hidden track counts too, so turning the switch does not change its size: a thumb 20 wide
    // with tracks of 50 and 60 measures 60, and at that width the thumb rests at 0 or 40.
    for (const DisplayObject::Ptr& part : {_thumb, _onTrack, _offTrack}) {
        if (!part) continue;
        width = std::max(width, part->width());
        height = std::max(height, part->height());
    }
    setMeasuredSize(width, height);
    for (const DisplayObject::Ptr& track : {_onTrack, _offTrack}) {
        if (!track) continue;
        if (hasExplicitWidth()) track->setWidth(ownWidth());
        track->setPosition((ownWidth() - track->width()) / 2, (ownHeight() - track->height()) / 2);
        track->setVisible(track == (isSelected() ? _onTrack : _offTrack));
    }
    if (!_thumb) return;
    _thumb->setY((ownHeight() - _thumb->height()) / 2);
    moveThumbTo(isSelected() ? ownWidth() - _thumb->width() : 0);
}

void ToggleSwitch::moveThumbTo(double x) {
    // Layout can run again during a slide. With the same goal the slide goes on; a new one would
    // start its time afresh.
    const bool isUnderWay = _slide && !_slide->isFinished() && x == _thumbGoal;
    if (isUnderWay) return;
    if (_slide) _slide->stop();
    _slide.reset();
    // Worked out before _isPlaced is set below, so that the first placement jumps, as does one off
    // the stage.
    const bool slides = _isPlaced && stage() && _thumb->x() != x;
    _isPlaced = true;
    _thumbGoal = x;
    if (!slides) return _thumb->setX(x);

    _slide = std::make_shared<Tween>(_thumb, 0.15, "easeOut");
    _slide->animate("x", x);
    Screen::current().juggler().add(_slide);
}

ToggleGroup::ToggleGroup() : _itemListener(_life, [this](Event& event) { onItemChange(event); }) {}

int ToggleGroup::indexOf(const EventDispatcher* item) const {
    for (size_t i = 0; i < _items.size(); ++i)
        if (_items[i].get() == item) return int(i);
    return -1;
}

void ToggleGroup::addItem(const std::shared_ptr<Toggle>& item) {
    if (!item) throw ArgumentError("there is no toggle to add");
    if (indexOf(item.get()) >= 0) return;
    _items.push_back(item);
    item->addEventListener(events::CHANGE, _itemListener);
    // An item that joins already selected follows the group, not the reverse: unless it becomes
    // the choice here, select turns it off.
    if (_selectedIndex < 0 && isSelectionRequired)
        setSelectedIndex(int(_items.size()) - 1);
    else
        select(_selectedIndex);
}

void ToggleGroup::removeItem(const std::shared_ptr<Toggle>& item) {
    const int index = indexOf(item.get());
    if (index < 0) return;
    item->removeEventListener(events::CHANGE, _itemListener);
    _items.erase(_items.begin() + index);
    if (index < _selectedIndex)
        --_selectedIndex;
    else if (index == _selectedIndex) {
        // Cleared first, so that setSelectedIndex sees a change even when the next item has moved
        // up to the same index: of three items, removing the selected 1 gives min(1, 1) = 1.
        // Removing a selected 2 gives 1, and a group left empty gives -1.
        _selectedIndex = -1;
        const int next = isSelectionRequired ? std::min(index, int(_items.size()) - 1) : -1;
        if (next >= 0)
            setSelectedIndex(next);
        else
            dispatchEventWith(events::CHANGE);
    }
}

void ToggleGroup::setSelectedIndex(int index) {
    if (index < -1 || index >= int(_items.size()))
        throw ArgumentError("there is no toggle " + QString::number(index));
    // Compared before select overwrites the index. select runs for an unchanged index too, which
    // turns the choice on again after a tap has turned it off.
    const bool isNew = index != _selectedIndex;
    select(index);
    if (isNew) dispatchEventWith(events::CHANGE);
}

void ToggleGroup::select(int index) {
    _selectedIndex = index;
    const QScopedValueRollback<bool> updating(_isUpdating, true);
    // A copy, because setSelected calls listeners, and these may add or remove items during the
    // loop.
    const auto items = _items;
    for (size_t i = 0; i < items.size(); ++i)
        items[i]->setSelected(int(i) == index);
}

std::shared_ptr<Toggle> ToggleGroup::selectedItem() const {
    return _selectedIndex < 0 ? nullptr : _items[size_t(_selectedIndex)];
}

void ToggleGroup::setSelectedItem(const std::shared_ptr<Toggle>& item) {
    // Null, or a toggle that is not in the group, gives -1 and so clears the selection.
    setSelectedIndex(indexOf(item.get()));
}

void ToggleGroup::onItemChange(const Event& event) {
    const int index = indexOf(event.currentTarget());
    if (_isUpdating || index < 0) return;
    const bool isPresent = index == _selectedIndex;
    // An item that went on becomes the choice. The present choice going off is put back if a
    // selection is required and otherwise leaves none; another item going off changes nothing.
    if (_items[size_t(index)]->isSelected() || (isPresent && isSelectionRequired))
        setSelectedIndex(index);
    else if (isPresent)
        setSelectedIndex(-1);
}

}  // namespace rt
