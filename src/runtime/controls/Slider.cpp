/*
 * Lets a finger choose a value between two limits, by dragging a thumb or by touching the track.
 * Every change goes through setValue(), which rounds and limits it, asks for a layout and sends
 * the change event; layout() then places thumb and tracks from the value. One finger is followed
 * at a time, from touchBegan() to endDrag(), with "beginInteraction" and "endInteraction" around
 * it.
 */
#include "runtime/controls/Slider.h"

#include "runtime/display/HandCursor.h"

namespace rt {

namespace {

// Used as the touch margin of the whole slider and as slack on either side of the thumb.
constexpr double fingerMargin = 15;

}  // namespace

Slider::Slider() {
    useHandCursor(*this, _life);
    _touchMargin = fingerMargin;
    on(events::TOUCH, _life, [this](const TouchEvent& event) { onTouch(event); });
}

void Slider::setValue(double value) {
    // Keeps the limits in order for the clamp below even if maximum is less than minimum.
    const double highest = std::max(minimum, maximum);
    double taken = value;
    // The end is reached even where no step falls on it.
    if (step > 0 && value < highest) taken = minimum + std::round((value - minimum) / step) * step;
    // Rounding can pass the end: from 0 to 10 in steps of 6, a value of 9.5 rounds to 12 and is
    // brought back to 10.
    taken = std::clamp(taken, minimum, highest);
    if (taken == _value) return;
    _value = taken;
    requireLayout();
    dispatchEventWith(events::CHANGE);
}

void Slider::setThumb(DisplayObject::Ptr thumb) {
    exchangePart(_thumb, std::move(thumb), true);
}

void Slider::setTracks(DisplayObject::Ptr minimumTrack, DisplayObject::Ptr maximumTrack) {
    exchangePart(_minimumTrack, std::move(minimumTrack));
    exchangePart(_maximumTrack, std::move(maximumTrack));
    // Taken now, because layout() changes the widths of the tracks.
    _trackLength = std::max(_minimumTrack ? _minimumTrack->width() : 0,
                            _maximumTrack ? _maximumTrack->width() : 0);
}

double Slider::thumbWidth() const {
    return _thumb ? _thumb->width() : 0;
}

void Slider::layout() {
    double height = 0;
    for (const DisplayObject::Ptr& part : {_thumb, _minimumTrack, _maximumTrack})
        if (part) height = std::max(height, part->height());
    setMeasuredSize(std::max(_trackLength, thumbWidth()), height);

    const double range = maximum - minimum;
    const double share = range > 0 ? std::clamp((_value - minimum) / range, 0.0, 1.0) : 0;
    const double way = std::max(0.0, ownWidth() - thumbWidth());
    // The thumb's middle, where the tracks meet. In a width of 200 a thumb of 20 has a way of 180,
    // so a share of 0.5 puts the middle at 100.
    const double middle = way * share + thumbWidth() / 2;
    const auto place = [&](const DisplayObject::Ptr& part, double x) {
        if (part) part->setPosition(x, (ownHeight() - part->height()) / 2);
    };
    if (_minimumTrack) _minimumTrack->setWidth(_maximumTrack ? middle : ownWidth());
    if (_maximumTrack) _maximumTrack->setWidth(ownWidth() - middle);
    place(_minimumTrack, 0);
    place(_maximumTrack, middle);
    place(_thumb, middle - thumbWidth() / 2);
}

double Slider::valueAt(double x) const {
    const double way = ownWidth() - thumbWidth();
    // The reverse of layout(): with the same sizes, x = 100 gives (100 - 10) / 180 = 0.5. Without
    // any way to go it gives the minimum.
    const double share = way > 0 ? std::clamp((x - thumbWidth() / 2) / way, 0.0, 1.0) : 0;
    return minimum + (maximum - minimum) * share;
}

void Slider::onTouch(const TouchEvent& event) {
    if (isClaimOf(event, *this)) return;
    for (const Touch& touch : event.touchesOn(*this)) {
        if (touch.phase == TouchPhase::Began && !_finger) return touchBegan(touch);
        if (_finger != touch.id) continue;
        if (touch.phase == TouchPhase::Moved) return touchMoved(touch);
        if (touch.phase != TouchPhase::Stationary) return endDrag();
    }
}

void Slider::touchBegan(const Touch& touch) {
    // The thumb must lie where the current value puts it before the finger is compared with it.
    validate();
    _finger = touch.id;
    _isClaimed = false;
    dispatchEventWith("beginInteraction");

    const double x = touch.location(*this).x();
    // Without a thumb the touch counts as being on it, so the value first changes when the finger
    // moves.
    const double middle = _thumb ? _thumb->x() + thumbWidth() / 2 : x;
    const bool isOnThumb = std::abs(x - middle) <= thumbWidth() / 2 + fingerMargin;
    _movesThumb = isOnThumb || page <= 0;
    _grip = isOnThumb ? x - middle : 0;
    // Beside the thumb the value goes one page towards the finger, and later moves are ignored.
    // Without a page the thumb jumps to the finger and follows it. On the thumb nothing changes
    // yet, and the grip keeps it from jumping at the first move.
    if (!isOnThumb) setValue(_movesThumb ? valueAt(x) : _value + (x < middle ? -page : page));
}

void Slider::touchMoved(const Touch& touch) {
    if (!_movesThumb) return;
    // Not earlier: the scrollers around the slider learn of a finger after it.
    if (!std::exchange(_isClaimed, true)) claimFinger(touch, shared(this));
    setValue(valueAt(touch.location(*this).x() - _grip));
}

void Slider::endDrag() {
    if (!_finger) return;
    _finger.reset();
    dispatchEventWith("endInteraction");
}

void Slider::setEnabled(bool isEnabled) {
    // Runs for either state, so a drag under way ends with its event.
    endDrag();
    Control::setEnabled(isEnabled);
}

void Slider::onStageChanged(bool isOnStage) {
    if (!isOnStage) endDrag();
}

}  // namespace rt
