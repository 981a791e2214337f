/*
 * Moves a row of views between the fixed places they had at first, so that a few views page
 * through many pages. A drag runs through startDragMove(), dragMove() and stopDragMove(), a single
 * step through step(). Both save the order in _oldShowList and leave the rest of the way to
 * move(), whose tweens report to compleHandler(). Comparing _showList with the saved order tells
 * whether the outer view has already changed ends. _isDragging and _isTweening keep a new movement
 * from starting during another.
 */
#include "clientlib/shellui/scrolling/SlidePageManager.h"

#include "runtime/base/Error.h"
#include "runtime/display/Screen.h"
#include "runtime/display/Tween.h"

#include <QScopeGuard>

#include <algorithm>
#include <cmath>

namespace shellui {

SlidePageManager::SlidePageManager(Items items, double duration, bool isHorizontal, bool isReverse,
                                   double scaleFactor)
    : _showList(std::move(items)),
      _scaleFactor(scaleFactor < 0 ? rt::Screen::current().contentScaleFactor() : scaleFactor),
      _duration(duration),
      _isReverse(isReverse) {
    const size_t count = _showList.size();
    if (count < 2) throw rt::ArgumentError("a row of pages needs two views");
    for (const auto& item : _showList)
        _slots.push_back({item->x(), item->y(), item->scaleX(), item->scaleY(), item->alpha()});

    double Place::*const along = isHorizontal ? &Place::x : &Place::y;
    // With slots at 0, 100 and 200 the borders lie at -50 and 250, with the scale and alpha of the
    // end slots.
    _startBorder = _slots.front();
    _startBorder.*along -= (_slots[1].*along - _slots[0].*along) / 2;
    _endBorder = _slots.back();
    _endBorder.*along += (_slots[count - 1].*along - _slots[count - 2].*along) / 2;

    // Views of one row may differ in size; the two in the middle tell their distance.
    const auto middle = [&](size_t i) {
        const double size = isHorizontal ? _showList[i]->width() : _showList[i]->height();
        return _slots[i].*along + (count % 2 == 1 ? size / 2 : 0);
    };
    // Five views compare the centres of slots 2 and 3, four views the coordinates of slots 1 and
    // 2.
    const size_t first = count % 2 == 1 ? count / 2 : count / 2 - 1;
    _slop = std::abs(middle(first) - middle(first + 1));
}

void SlidePageManager::updateItemProerties(rt::DisplayObject& item, const Place& place) {
    item.setPosition(place.x, place.y);
    item.setScaleX(place.scaleX);
    item.setScaleY(place.scaleY);
    item.setAlpha(place.alpha);
}

void SlidePageManager::updateItemPropertiesByRatio(rt::DisplayObject& item, const Place& from,
                                                   const Place& to, double ratio) {
    const auto between = [&](double Place::*property) {
        return from.*property + (to.*property - from.*property) * ratio;
    };
    updateItemProerties(item, {between(&Place::x), between(&Place::y), between(&Place::scaleX),
                               between(&Place::scaleY), between(&Place::alpha)});
}

SlidePageManager::Way SlidePageManager::way(bool isForward) const {
    const size_t last = _slots.size() - 1;
    return isForward ? Way{-1, 0, _startBorder, _endBorder, last}
                     : Way{1, last, _endBorder, _startBorder, 0};
}

// The outer view has two half ways to go, hence the doubled ratio: 0.25 puts it midway to the exit
// border, 0.75 midway from the entrance border to its new slot.
void SlidePageManager::shift(rt::DisplayObject& item, size_t slot, bool isForward, double ratio,
                             bool isPastHalf) const {
    const Way way = this->way(isForward);
    if (slot != way.wrapping)
        updateItemPropertiesByRatio(item, _slots[slot], _slots[slot + way.step], ratio);
    else if (isPastHalf)
        updateItemPropertiesByRatio(item, way.entrance, _slots[way.newSlot], ratio * 2 - 1);
    else
        updateItemPropertiesByRatio(item, _slots[slot], way.exit, ratio * 2);
}

SlidePageManager::Items SlidePageManager::showList() const {
    return _isReverse ? Items(_showList.rbegin(), _showList.rend()) : _showList;
}

void SlidePageManager::startDragMove() {
    if (_isDragging || _isTweening || _showList.empty()) return;
    _isDragging = true;
    _oldShowList = _showList;
    _oldIndex = _curIndex;
    _offsetSum = 0;
}

void SlidePageManager::dragMove(double offset) {
    if (!_isDragging || _isTweening || offset == 0) return;
    double step = offset / _scaleFactor;
    // Less than a slot for each call, so that a drag cannot jump from past half on one side to
    // past half on the other, where isWrapped() would see no change. With a _slop of 100 that
    // takes more than 100, and 99 is the most.
    if (std::abs(step) >= _slop) step = std::copysign(_slop - 1, step);
    // A call that would reach a full slot is dropped whole, which keeps the ratio below 1.
    if (std::abs(_offsetSum + step) >= _slop) return;
    _offsetSum += step;

    const double ratio = std::abs(_offsetSum) / _slop;
    const bool isForward = _offsetSum < 0;
    const bool isPastHalf = ratio > 0.5;
    for (size_t i = 0; i < _slots.size(); ++i)
        shift(*_oldShowList[i], i, isForward, ratio, isPastHalf);
    // The order changes after the loop, since the handler may call destroy(), which empties the
    // lists.
    if (isPastHalf == isWrapped()) return;
    if (isPastHalf)
        changeOrder(isForward);
    else
        resetOrder();
}

void SlidePageManager::stopDragMove(bool operate) {
    if (!_isDragging) return;
    _isDragging = false;
    _isTweening = true;
    // Every view is on its slot, so the count of 1 ends the movement at once, even with `operate`.
    if (_offsetSum == 0) {
        _count = 1;
        compleHandler();
        return;
    }
    // The time fits the way that is left: at a ratio of 0.75 and a duration of 0.8, going on takes
    // 0.1 seconds and going back 0.3.
    const double ratio = std::abs(_offsetSum) / _slop;
    _count = int(_slots.size());
    move(_offsetSum < 0, operate, (operate ? 1 - ratio : ratio) * _duration / 2);
}

void SlidePageManager::tweenToNext(double duration) {
    step(true, duration);
}
void SlidePageManager::tweenToPre(double duration) {
    step(false, duration);
}

void SlidePageManager::step(bool isForward, double duration) {
    if (_isDragging || _isTweening || _showList.empty()) return;
    if (duration > 0) _duration = duration;
    _isTweening = true;
    _oldShowList = _showList;
    // The view that changes the end may still be on its way when the step counts as done.
    _count = int(_slots.size()) - 1;
    move(isForward, true, _duration);
}

/// From where a drag left them, the views go on to their next slots or back to their own.
void SlidePageManager::move(bool isForward, bool goesOn, double seconds) {
    const Way way = this->way(isForward);
    const auto done = [this] { compleHandler(); };
    for (size_t i = 0; i < _slots.size(); ++i)
        if (i != way.wrapping)
            tween(_oldShowList[i], _slots[goesOn ? i + way.step : i], seconds, done);

    const rt::DisplayObject::Ptr& wrapping = _oldShowList[way.wrapping];
    // Going on needs the outer view at its new end, going back at its old one. Otherwise it leaves
    // by the border next to it and crosses; going back after a forward wrap is a backward
    // crossing.
    const bool isAtItsEnd = goesOn == isWrapped();
    if (isAtItsEnd) {
        tween(wrapping, _slots[goesOn ? way.newSlot : way.wrapping], seconds, done);
        return;
    }
    tween(wrapping, goesOn ? way.exit : way.entrance, seconds / 2,
          [this, wrapping, crossesForward = goesOn == isForward, seconds] {
              cross(wrapping, crossesForward, seconds / 2);
          });
}

/// The view has left the row at one end and comes in at the other.
void SlidePageManager::cross(const rt::DisplayObject::Ptr& item, bool isForward, double seconds) {
    const Way way = this->way(isForward);
    updateItemProerties(*item, way.entrance);
    const rt::Lifetime::Token life = _life.token();
    changeOrder(isForward);
    // If the handler has called destroy(), _slots is empty and must not be read.
    if (life.expired()) return;
    if (item->visible()) {
        tween(item, _slots[way.newSlot], seconds, [this] { compleHandler(); });
    } else {
        // A hidden view needs no tween but is still counted: after a drag the movement ends only
        // when each view has reported.
        updateItemProerties(*item, _slots[way.newSlot]);
        compleHandler();
    }
}

void SlidePageManager::tween(const rt::DisplayObject::Ptr& item, const Place& place, double seconds,
                             std::function<void()> done) {
    const auto tween = std::make_shared<rt::Tween>(item, seconds);
    tween->moveTo(place.x, place.y);
    tween->animate("scaleX", place.scaleX);
    tween->animate("scaleY", place.scaleY);
    tween->fadeTo(place.alpha);
    tween->onComplete = _life.bind(std::move(done));
    rt::Screen::current().juggler().add(tween);
}

void SlidePageManager::changeOrder(bool isForward) {
    const auto end = isForward ? _showList.begin() + 1 : _showList.end() - 1;
    // Forward turns A, B, C into B, C, A; backward turns it into C, A, B.
    std::rotate(_showList.begin(), end, _showList.end());
    _curIndex += isForward != _isReverse ? 1 : -1;
    // The copy keeps the function alive while it runs, even if it clears onOrderChanged through
    // destroy().
    if (const auto call = onOrderChanged) call();
}

void SlidePageManager::resetOrder() {
    _showList = _oldShowList;
    _curIndex = _oldIndex;
    if (const auto call = onOrderChanged) call();
}

void SlidePageManager::compleHandler() {
    --_count;
    if (!_isTweening || _count > 0) return;
    // The flag falls only after onComplete, so step() still finds it set during the call. The
    // token prevents a write to `this` once the handler has ended its life.
    const auto end = qScopeGuard([this, life = _life.token()] {
        if (!life.expired()) _isTweening = false;
    });
    if (const auto call = onComplete) call();
}

void SlidePageManager::resetItems() {
    for (size_t i = 0; i < _showList.size(); ++i)
        updateItemProerties(*_showList[i], _slots[i]);
}

// A step halted before its view has crossed falls back to the old page; one halted later lands on
// the new one, as _curIndex changes together with _showList.
void SlidePageManager::halt() {
    if (!_isDragging && !_isTweening) return;
    _isDragging = _isTweening = false;
    for (const rt::DisplayObject::Ptr& item : _showList)
        rt::Screen::current().juggler().removeTweens(item.get());
    resetItems();
}

void SlidePageManager::destroy() {
    _life.end();
    _showList.clear();
    _oldShowList.clear();
    _slots.clear();
    _isDragging = false;
    onComplete = {};
    onOrderChanged = {};
}

}  // namespace shellui
