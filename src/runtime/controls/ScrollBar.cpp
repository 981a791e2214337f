/*
 * Shows which part of a content is in view and lets a finger move it. The visible share and the
 * position are fractions of the whole content, so the position goes from 0 to 1 - _visibleShare.
 * layout() turns them into the length and place of the thumb; onTouch() goes the other way through
 * moveThumbTo(), which stores the new position with setRange() and sends "change" for listeners to
 * act on. A drag claims the finger at its first move.
 */
#include "runtime/controls/DefaultSkins.h"
#include "runtime/controls/Press.h"
#include "runtime/controls/Scroller.h"
#include "runtime/controls/SlicedImage.h"

namespace rt {

namespace {

constexpr double shortestThumb = 24;

DisplayObject::Ptr defaultThumb(bool isHorizontal) {
    constexpr double thickness = 8;
    return std::make_shared<Scale3Image>(dotTexture(thickness, 0x3D3560, 0.45), thickness / 2 - 0.5,
                                         1, isHorizontal);
}

}  // namespace

ScrollBar::ScrollBar(bool isHorizontal) : _isHorizontal(isHorizontal) {
    on(events::TOUCH, _life, [this](const TouchEvent& event) { onTouch(event); });
}

double ScrollBar::thicknessOf(const DisplayObject::Ptr& part) const {
    if (!part) return 0;
    return _isHorizontal ? part->height() : part->width();
}

void ScrollBar::setThumb(DisplayObject::Ptr thumb) {
    exchangePart(_thumb, std::move(thumb), true);
}

void ScrollBar::setTrack(DisplayObject::Ptr track) {
    exchangePart(_track, std::move(track));
}

void ScrollBar::setPadding(double top, double right, double bottom, double left) {
    _padding = {left, top, right, bottom};
    requireLayout();
}

void ScrollBar::setRange(double visibleShare, double position) {
    // A listener may hand back the very position that the bar has just sent; this ends the round
    // without another layout.
    if (visibleShare == _visibleShare && position == _position) return;
    _visibleShare = visibleShare;
    _position = position;
    requireLayout();
}

double ScrollBar::trackLength() const {
    return _isHorizontal ? ownWidth() - _padding.left() - _padding.right()
                         : ownHeight() - _padding.top() - _padding.bottom();
}

double ScrollBar::thumbLength() const {
    // On a track of 200 a share of 0.05 would make 10, which is raised to 24. On a track shorter
    // than that the thumb fills it, so the lower bound can't pass the upper one.
    return std::clamp(_visibleShare * trackLength(), std::min(shortestThumb, trackLength()),
                      std::max(0.0, trackLength()));
}

void ScrollBar::layout() {
    // The plain thumb is made only at layout, so one that was set before is kept, and its padding
    // yields to one already given.
    if (!_thumb) {
        setThumb(defaultThumb(_isHorizontal));
        if (_padding.isNull()) _padding = {2, 2, 2, 2};
    }
    const double thickness = std::max(thicknessOf(_thumb), thicknessOf(_track));
    const QSizeF around(_padding.left() + _padding.right(), _padding.top() + _padding.bottom());
    setMeasuredSize(around.width() + thickness, around.height() + thickness);

    const double hidden = 1 - _visibleShare;
    // With a visible share of 0.25, position 0.375 is half of the hidden 0.75, so a thumb of 50 on
    // a track of 200 starts at 75. If nothing is hidden, there is nothing to divide by and the
    // thumb stays at the start.
    const double share = hidden > 0 ? std::clamp(_position / hidden, 0.0, 1.0) : 0;
    place(_track, 0, trackLength(), thickness);
    place(_thumb, share * (trackLength() - thumbLength()), thumbLength(), thickness);
}

/// `start` and `length` run along the bar.
void ScrollBar::place(const DisplayObject::Ptr& part, double start, double length,
                      double thickness) {
    if (!part) return;
    // The thinner of thumb and track is centred on the other.
    const double aside = (thickness - thicknessOf(part)) / 2;
    if (_isHorizontal) {
        part->setWidth(length);
        part->setPosition(_padding.left() + start, _padding.top() + aside);
    } else {
        part->setHeight(length);
        part->setPosition(_padding.left() + aside, _padding.top() + start);
    }
}

void ScrollBar::onTouch(const TouchEvent& event) {
    // The bar's own claim comes back to it as a cancelled touch, which would end the drag below.
    if (isClaimOf(event, *this)) return;
    for (const Touch& touch : event.touchesOn(*this)) {
        const double start = _isHorizontal ? _thumb->x() : _thumb->y();
        const QPointF location = touch.location(*this);
        const double along = _isHorizontal ? location.x() : location.y();
        if (touch.phase == TouchPhase::Began && (!_finger || _finger == touch.id)) {
            _finger = touch.id;
            _isClaimed = false;
            const bool isOnThumb = along >= start && along <= start + thumbLength();
            // A finger on the thumb keeps hold of the point it touched. One beside it gets the
            // middle of the thumb, which jumps there at once.
            _grip = isOnThumb ? along - start : thumbLength() / 2;
            moveThumbTo(along - _grip);
        } else if (_finger == touch.id && touch.phase == TouchPhase::Moved) {
            // The exchange lets only the first move of a press claim the finger.
            if (!std::exchange(_isClaimed, true)) claimFinger(touch, shared(this));
            moveThumbTo(along - _grip);
        } else if (_finger == touch.id && touch.phase != TouchPhase::Stationary) {
            _finger.reset();
        }
    }
}

// The reverse of the sum in layout(): with a padding of 2, a track of 200, a thumb of 50 and a
// quarter visible, a start of 77 is half the way and gives 0.375.
void ScrollBar::moveThumbTo(double start) {
    const double before = _isHorizontal ? _padding.left() : _padding.top();
    const double way = trackLength() - thumbLength();
    const double share = way > 0 ? std::clamp((start - before) / way, 0.0, 1.0) : 0;
    const double position = share * (1 - _visibleShare);
    // Rounding on the way there and back leaves tiny differences, which should not count as a
    // change.
    if (std::abs(position - _position) < 1e-9) return;
    setRange(_visibleShare, position);
    dispatchEventWith(events::CHANGE);
}

}  // namespace rt
