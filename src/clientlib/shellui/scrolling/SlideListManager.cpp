/*
 * Moves a looping row of items by drag and by glide. A drag runs from startDragMove() through
 * dragMove() and updateVelocityData() to stopDragMove(), which turns the measured speed into a
 * glide. Both ways end in realMove(), which derives slots, order and index from the single sum
 * _offsetSum. That sum is in design units: 0 is the first position, and further ones are negative.
 */
#include "clientlib/shellui/scrolling/SlideListManager.h"

#include "runtime/base/Clock.h"
#include "runtime/display/Screen.h"

#include <algorithm>
#include <cmath>

namespace shellui {

namespace {

constexpr size_t MAXIMUM_SAVED_VELOCITY_COUNT = 4;
constexpr double CURRENT_VELOCITY_WEIGHT = 2.33;
// Newest first, matching the front of _previousVelocity.
constexpr double VELOCITY_WEIGHTS[MAXIMUM_SAVED_VELOCITY_COUNT] = {2, 1.66, 1.33, 1};

// Design units for each millisecond.
constexpr double MINIMUM_VELOCITY = 0.02;
constexpr double MAX_VELOCITY = 2;
/// What is left of the velocity after each millisecond.
constexpr double FRICTION = 0.998;

constexpr double glideSeconds = 0.5;

/// The number that a glide animates.
class GlideValue : public rt::SharedObject {
public:
    GlideValue(double value, std::function<void(double)> moveBy)
        : _value(value), _moveBy(std::move(moveBy)) {}

    rt::NumberProperty numberProperty(const QString&) override {
        // The tween writes absolute values but realMove() takes steps: going from -100 to -120
        // passes on -20.
        return {[this] { return _value; },
                [this](double value) { _moveBy(value - std::exchange(_value, value)); }};
    }

private:
    double _value;
    std::function<void(double)> _moveBy;
};

}  // namespace

SlideListManager::SlideListManager(Items items, double duration, bool isHorizontal, bool isReverse,
                                   double scaleFactor)
    : SlidePageManager(std::move(items), duration, isHorizontal, isReverse, scaleFactor) {
    // The order at offset 0, from which realMove() works out each later one.
    _oldShowList = _showList;
}

void SlideListManager::setMaxSlideNum(int slots) {
    _maxSlideNum = slots < 0 ? 1 : slots;
}

void SlideListManager::setCurIndex(int index) {
    SlidePageManager::setCurIndex(index);
    // Keeps the sum in step with the index: index 3 with a slop of 200 gives -600 and a ratio of
    // -3.
    _offsetSum = -index * _slop;
    _curtRatio = -index;
}

void SlideListManager::moveToLast() {
    _oldShowList = _showList;
    setCurIndex(_maxSlideNum);
}

void SlideListManager::startDragMove() {
    // A running glide has to be ended by stopTween() before a drag can start.
    if (_isDragging || _isTweening) return;
    _isDragging = true;
    _velocity = 0;
    _previousTime = rt::clock().runTime();
}

void SlideListManager::updateVelocityData(double offset) {
    const qint64 now = rt::clock().runTime();
    const qint64 passed = now - _previousTime;
    // Two calls within one millisecond would divide by zero.
    if (passed <= 0) return;
    _previousVelocity.push_front(_velocity);
    if (_previousVelocity.size() > MAXIMUM_SAVED_VELOCITY_COUNT) _previousVelocity.pop_back();
    // 30 pixels in 10 milliseconds at a scale factor of 2 make 1.5 units per millisecond.
    _velocity = offset / _scaleFactor / double(passed);
    _previousTime = now;
}

void SlideListManager::dragMove(double offset) {
    if (_isDragging && offset != 0) realMove(offset / _scaleFactor);
}

void SlideListManager::realMove(double delta) {
    // Allows one slot beyond either end, from where release() leads back.
    _offsetSum = std::clamp(_offsetSum + delta, maxOffsetPosition() - _slop, _slop);
    const double ratio = _offsetSum / _slop;
    if (ratio == _curtRatio) return;
    _curtRatio = ratio;

    // With a slop of 200 and a sum of -340 the ratio is -1.7: passed is -1, nearest is -2 and the
    // index becomes 2. Items are drawn 0.7 of the way from the slot of passed, while the order
    // already follows nearest.
    const int passed = int(ratio);
    const int nearest = int(std::floor(ratio + 0.5));
    const int count = int(_oldShowList.size());
    const auto slotOf = [&](int item, int shift) {
        // The remainder of a negative number is negative in C++, hence the added count: item 0
        // shifted by -2 among 5 lands in slot 3.
        return size_t(((item + shift) % count + count) % count);
    };
    Items order(_oldShowList.size());
    for (int i = 0; i < count; ++i) {
        const rt::DisplayObject::Ptr& item = _oldShowList[size_t(i)];
        shift(*item, slotOf(i, passed), ratio < 0, std::abs(ratio - passed), nearest != passed);
        order[slotOf(i, nearest)] = item;
    }
    // A long way in one frame can lead to the same order with other entries.
    const bool isNews = order != _showList || _curIndex != -nearest;
    _showList = order;
    // Called through a copy, so the handler may replace or clear the member. At this point
    // _showList is new, but _curIndex is still the old one.
    if (const auto call = onOffsetChangeHandler) call();
    if (!isNews) return;
    _curIndex = -nearest;
    if (const auto call = onOrderChanged) call();
}

double SlideListManager::calculateVelocity() {
    // A weighted mean: 1 now and 0.5 before give (2.33 + 1) / 4.33, about 0.77.
    double sum = _velocity * CURRENT_VELOCITY_WEIGHT;
    double weights = CURRENT_VELOCITY_WEIGHT;
    for (size_t i = 0; i < _previousVelocity.size(); ++i) {
        sum += _previousVelocity[i] * VELOCITY_WEIGHTS[i];
        weights += VELOCITY_WEIGHTS[i];
    }
    _previousVelocity.clear();
    return sum / weights;
}

void SlideListManager::stopDragMove(bool operate) {
    if (!_isDragging) return;
    _isDragging = false;
    // Without operate the list stays where it is, and onComplete is not called.
    if (operate) release(std::clamp(calculateVelocity(), -MAX_VELOCITY, MAX_VELOCITY));
}

void SlideListManager::release(double velocity) {
    const double last = maxOffsetPosition();
    const auto isBeyondAnEnd = [&](double offset) { return offset > 0 || offset < last; };
    const double speed = std::abs(velocity);
    // Too slow to glide: the list returns from beyond an end or is finished on the spot, even
    // between two slots.
    if (speed <= MINIMUM_VELOCITY) {
        if (isBeyondAnEnd(_offsetSum))
            throwToPosition(std::clamp(_offsetSum, last, 0.0), glideSeconds);
        else
            compleHandler();
        return;
    }
    // The way covered while friction brings the speed down to the minimum; a speed of 1 goes about
    // 490 units.
    const double way = (speed - MINIMUM_VELOCITY) / -std::log(FRICTION);
    const double target = _offsetSum + std::copysign(way, velocity);
    if (!isBeyondAnEnd(target)) return throwToPosition(target, glideSeconds);

    const double end = std::clamp(target, last, 0.0);
    // The list was pulled past an end and thrown back too weakly: from 100 at -0.1 it would halt
    // near 60, so it is taken on to 0.
    const bool fallsShortOfList = (end - target) * velocity > 0;
    if (fallsShortOfList) return throwToPosition(end, 0);

    // The list arrives at its end with speed left: how many milliseconds does that take?
    double left = std::copysign(1, velocity) * (end - _offsetSum);
    int steps = 0;
    // Each round is a millisecond: 100 units at a speed of 1 take about 112. If the list is
    // already past the end, left is negative and the shortest glide applies.
    for (double v = speed; v > MINIMUM_VELOCITY && left >= 0; v *= FRICTION, ++steps)
        left -= v;
    throwToPosition(end, _scaleFactor * steps / 1000);
}

void SlideListManager::throwToPosition(double target, double seconds) {
    constexpr double shortest = 0.1;
    if (_isTweening) return;
    _isTweening = true;
    const auto value = std::make_shared<GlideValue>(
        _offsetSum, _life.bind([this](double delta) { realMove(delta); }));
    _curtTween = std::make_shared<rt::Tween>(value, std::max(seconds, shortest), "easeOut");
    _curtTween->animate("tweenValue", target);
    _curtTween->onComplete = _life.bind([this] { compleHandler(); });
    rt::Screen::current().juggler().add(_curtTween);
}

void SlideListManager::stopTween() {
    if (!_curtTween) return;
    // Ends the glide where it is, without onComplete.
    rt::Screen::current().juggler().remove(_curtTween);
    _curtTween.reset();
    _isTweening = false;
}

void SlideListManager::compleHandler() {
    // Cleared before the call, so that onComplete can start another drag or glide.
    _isTweening = false;
    _curtTween.reset();
    if (const auto call = onComplete) call();
}

void SlideListManager::destroy() {
    // Comes first, so that no glide moves items while the base class clears up.
    stopTween();
    _previousVelocity.clear();
    onOffsetChangeHandler = {};
    SlidePageManager::destroy();
}

}  // namespace shellui
