/*
 * Moves a content sprite inside a viewport, by finger, by bar or by call. Touches pass from
 * onTouch() through touchBegan(), touchMoved() and letGo() into the motions of the two axes, which
 * hold the positions. While _isScrolling is set, a ticker on the juggler calls advance(), which
 * steps the motions, shows the new position and calls rest() once nothing moves and no finger
 * drags. Layout settles view area, ranges and bars together; refresh() comes before ranges are
 * used, because content size and policies can change without notice.
 */
#include "runtime/controls/Scroller.h"

#include "runtime/controls/Press.h"
#include "runtime/display/Screen.h"
#include "runtime/display/Tween.h"

namespace rt {

namespace {

// A finger that moved less may still tap.
constexpr double dragDistance = 12;
// Units in a millisecond: a touch on content that moves faster only stops it.
constexpr double catchSpeed = 0.1;

}  // namespace

/// Moves the scroller with the frames until it rests.
class Scroller::Ticker : public Animatable {
public:
    Ticker(Scroller& scroller, const Lifetime& life) : _scroller(scroller), _life(life.token()) {}
    void advanceTime(double seconds) override {
        // A listener may drop the scroller.
        const auto held = shared(&_scroller);
        _scroller.advance(seconds);
    }
    // The juggler shares the ticker and may keep it longer than the scroller lives, so the
    // lifetime is asked before the reference is used.
    bool isFinished() const override { return _life.expired() || !_scroller._isScrolling; }

private:
    Scroller& _scroller;
    Lifetime::Token _life;
};

Scroller::Scroller()
    : _skinLayer(std::make_shared<Sprite>()),
      _viewport(std::make_shared<Sprite>()),
      _content(std::make_shared<Sprite>()),
      _barLayer(std::make_shared<Sprite>()),
      _ticker(std::make_shared<Ticker>(*this, _life)) {
    _viewport->addChild(_content);
    // Added from back to front, so the bars lie above the content and the skin below it.
    addChild(_skinLayer);
    addChild(_viewport);
    addChild(_barLayer);
    _barLayer->setAlpha(0);
    _barLayer->setTouchable(false);
    on(events::TOUCH, _life, [this](const TouchEvent& event) { onTouch(event); });
}

void Scroller::setBarMode(BarMode mode) {
    if (mode == _barMode) return;
    _barMode = mode;
    // Over the content a bar would catch the fingers that mean to drag it.
    _barLayer->setTouchable(mode == BarMode::Fixed);
    if (_fade) _fade->stop();
    // A fixed bar stays visible; a floating one shows at once if the mode changes in the middle of
    // a scroll.
    _barLayer->setAlpha(mode == BarMode::Fixed || _isScrolling ? 1 : 0);
    requireLayout();
}

void Scroller::setBarMaker(std::function<ScrollBar::Ptr(bool)> make) {
    _makeBar = std::move(make);
    // The bars are dropped here and not rebuilt: roomForBar() asks the new maker when the next
    // layout needs one.
    _barLayer->removeChildren(true);
    _horizontal.bar.reset();
    _vertical.bar.reset();
    requireLayout();
}

void Scroller::setClipsContent(bool clipsContent) {
    _clipsContent = clipsContent;
    requireLayout();
}

void Scroller::setBackground(DisplayObject::Ptr skin) {
    _skinLayer->removeChildren();
    _background = std::move(skin);
    if (_background) _skinLayer->addChild(_background);
    requireLayout();
}

void Scroller::setPadding(double top, double right, double bottom, double left) {
    _padding = {left, top, right, bottom};
    requireLayout();
}

void Scroller::setEnabled(bool isEnabled) {
    // Comes first, so that a drag still sends its endInteraction before the control is disabled.
    if (!isEnabled) stopScrolling();
    Control::setEnabled(isEnabled);
}

double Scroller::positionOf(const Axis& axis) const {
    const double position = axis.motion.position();
    // Rounds to device pixels, not units: at a pixel scale of 2, position 10.3 becomes 21 pixels,
    // which is 10.5. The motion itself keeps the exact value.
    return snapsToPixels ? std::round(position * pixelScale()) / pixelScale() : position;
}

double Scroller::maxHorizontalPosition() const {
    refresh();
    return _horizontal.motion.maximum();
}

double Scroller::maxVerticalPosition() const {
    refresh();
    return _vertical.motion.maximum();
}

Scroller::Policy Scroller::policyOf(const Axis& axis) const {
    return axis.isHorizontal ? horizontalPolicy : verticalPolicy;
}

bool Scroller::canScroll(const Axis& axis) const {
    const Policy policy = policyOf(axis);
    // On counts even when nothing is hidden, so its bar shows and a finger can start a drag; Auto
    // needs a range above 0.
    return policy == Policy::On || (policy == Policy::Auto && axis.motion.maximum() > 0);
}

void Scroller::refresh() const {
    validate();
    // The policies are public fields and content may grow by itself, so neither asks for a layout.
    // Both are compared with what the last layout used.
    const bool isSame = contentSize() == _laidOut.content &&
                        horizontalPolicy == _laidOut.horizontal &&
                        verticalPolicy == _laidOut.vertical;
    if (isSame) return;
    const_cast<Scroller*>(this)->requireLayout();
    validate();
}

void Scroller::layout() {
    // A fixed bar takes room from the content, which may then need the other bar too.
    QSizeF bars(0, 0);
    // Ends because bars only grows. Example with fixed bars 10 thick: content of 95 x 150 in a
    // view of 100 x 100 needs the vertical bar, which leaves a width of 90. Now 5 units are hidden
    // sideways, so the horizontal bar comes too, and the third pass finds nothing new.
    while (true) {
        fitView(bars);
        const QSizeF needed = bars.expandedTo({roomForBar(_vertical), roomForBar(_horizontal)});
        if (needed == bars) break;
        bars = needed;
    }
    // Measured after the loop, since the content size may depend on the view area it settled on.
    // An older size would make refresh() lay out again.
    _laidOut = {contentSize(), horizontalPolicy, verticalPolicy};

    _viewport->setPosition(_viewArea.topLeft());
    std::optional<QRectF> window;
    // The window starts at 0, 0 because the viewport itself already sits at the corner of the view
    // area.
    if (_clipsContent) window = QRectF({0, 0}, _viewArea.size());
    if (_viewport->clipRect() != window) _viewport->setClipRect(window);
    if (_background) {
        _background->setWidth(ownWidth());
        _background->setHeight(ownHeight());
    }
    placeContent();
}

void Scroller::fitView(const QSizeF& bars) {
    const double around = _padding.left() + _padding.right() + bars.width();
    const double above = _padding.top() + _padding.bottom() + bars.height();
    // Set before contentSize() is asked, as a text wraps to this width. An explicit width of 200
    // with 10 of padding on both sides and a bar of 8 leaves 172; a side without explicit size
    // then takes that of the content.
    _viewArea = {_padding.left(), _padding.top(), std::max(0.0, explicitWidth() - around),
                 std::max(0.0, explicitHeight() - above)};
    const QSizeF size = contentSize();
    if (!hasExplicitWidth()) _viewArea.setWidth(size.width());
    if (!hasExplicitHeight()) _viewArea.setHeight(size.height());
    setMeasuredSize(_viewArea.width() + around, _viewArea.height() + above);

    fitAxis(_horizontal, size.width(), _viewArea.width());
    fitAxis(_vertical, size.height(), _viewArea.height());
}

void Scroller::fitAxis(Axis& axis, double contentLength, double viewLength) {
    axis.contentLength = contentLength;
    axis.viewLength = viewLength;
    // Fractions of a unit are nothing to scroll.
    const double hidden = contentLength - viewLength;
    // With 100.6 units of content in a view of 100 the range is 0, so Policy::Auto neither scrolls
    // nor shows a bar.
    axis.motion.setRange(hidden >= 1 ? hidden : 0, viewLength);
}

double Scroller::roomForBar(Axis& axis) {
    const bool isNeeded = _barMode != BarMode::None && canScroll(axis);
    // A bar that is not needed is hidden and kept, ready for when the content grows again.
    if (axis.bar) axis.bar->setVisible(isNeeded);
    if (!isNeeded) return 0;
    if (!axis.bar) makeBar(axis);
    // A floating bar is made all the same, but it lies over the content and takes no room.
    if (_barMode != BarMode::Fixed) return 0;
    return axis.isHorizontal ? axis.bar->height() : axis.bar->width();
}

void Scroller::makeBar(Axis& axis) {
    // The maker has to return a bar, since it is used right away.
    axis.bar =
        _makeBar ? _makeBar(axis.isHorizontal) : std::make_shared<ScrollBar>(axis.isHorizontal);
    axis.bar->on(events::CHANGE, _life, [this, &axis] {
        // The bar speaks in shares of the content: 0.25 of a length of 800 scrolls to 200. The
        // other axis keeps its position.
        const double position = axis.bar->position() * axis.contentLength;
        if (axis.isHorizontal)
            scrollTo(position, verticalPosition());
        else
            scrollTo(horizontalPosition(), position);
    });
    _barLayer->addChild(axis.bar);
}

void Scroller::placeBar(Axis& axis) {
    if (!axis.bar || !axis.bar->visible()) return;
    ScrollBar& bar = *axis.bar;
    const bool isFixed = _barMode == BarMode::Fixed;
    if (axis.isHorizontal) {
        bar.setWidth(_viewArea.width());
        // A fixed bar begins where the view ends, in the room that layout() kept free; a floating
        // one lies inside the edge.
        bar.setPosition(_viewArea.x(), _viewArea.bottom() - (isFixed ? 0 : bar.height()));
    } else {
        bar.setHeight(_viewArea.height());
        bar.setPosition(_viewArea.right() - (isFixed ? 0 : bar.width()), _viewArea.y());
    }
    // A stretched view counts as longer, so the thumb gives way at the ends.
    const double position = axis.motion.position();
    const double rest = std::clamp(position, 0.0, axis.motion.maximum());
    // With content 400, view 100 and position 320, which is 20 past the maximum of 300, the length
    // is 420. The thumb covers 100 / 420 and starts at 320 / 420, so it shrinks and still touches
    // the end.
    const double length = axis.contentLength + std::abs(position - rest);
    if (length > 0)
        bar.setRange(std::min(1.0, axis.viewLength / length), std::max(0.0, position) / length);
}

void Scroller::placeContent() {
    // The content moves against the position: scrolled down by 50, it lies at -50. Each layout
    // ends here too, so onScrolled() also runs when only sizes changed, without a "scroll" event.
    _content->setPosition(-horizontalPosition(), -verticalPosition());
    placeBar(_horizontal);
    placeBar(_vertical);
    onScrolled();
}

void Scroller::showPosition() {
    placeContent();
    dispatchEventWith("scroll");
}

void Scroller::scrollTo(double x, double y, double seconds) {
    // The ranges have to be current before a target is handed to the motions.
    refresh();
    endDrag();
    const QPointF before(horizontalPosition(), verticalPosition());
    _horizontal.motion.glideTo(x, seconds * 1000);
    _vertical.motion.glideTo(y, seconds * 1000);
    // With a duration the ticker takes over, and advance() reports the moves and the end.
    if (seconds > 0) return startMotion();
    if (QPointF(horizontalPosition(), verticalPosition()) != before) showPosition();
    // Sends "scrollComplete" if an earlier glide or throw was cut short by this jump, and does
    // nothing if the scroller was at rest.
    rest();
}

void Scroller::stopScrolling() {
    endDrag();
    _horizontal.motion.stop();
    _vertical.motion.stop();
    // An axis may still be moving after stop(); then the ticker goes on and advance() calls rest()
    // later.
    if (!_horizontal.motion.isMoving() && !_vertical.motion.isMoving()) rest();
}

void Scroller::startMotion() {
    Screen::current().juggler().add(_ticker);
    // A throw that is caught, or a glide that gets a new target, goes on as the same scroll, so
    // "scrollStart" is not sent twice.
    if (std::exchange(_isScrolling, true)) return;
    // A fade left from the last rest would go on hiding the bars that are shown now.
    if (_fade) _fade->stop();
    if (_barMode != BarMode::None) _barLayer->setAlpha(1);
    dispatchEventWith("scrollStart");
}

void Scroller::rest() {
    // The flag falls before the event, so a listener sees the scroller at rest and can start a new
    // scroll. It also lets the ticker finish.
    if (!std::exchange(_isScrolling, false)) return;
    if (_barMode == BarMode::Float && Screen::exists()) {
        _fade = std::make_shared<Tween>(_barLayer, barFadeSeconds, barFadeTransition);
        _fade->fadeTo(0);
        _fade->delay = 0.4;
        Screen::current().juggler().add(_fade);
    }
    dispatchEventWith("scrollComplete");
}

void Scroller::advance(double seconds) {
    if (_finger && isFingerLost()) endDrag();
    const QPointF before(horizontalPosition(), verticalPosition());
    _horizontal.motion.advance(seconds * 1000);
    _vertical.motion.advance(seconds * 1000);
    if (QPointF(horizontalPosition(), verticalPosition()) != before) showPosition();
    // A finger that holds still moves nothing, yet the scroll is not over until it lets go.
    if (!isDragging() && !_horizontal.motion.isMoving() && !_vertical.motion.isMoving()) rest();
}

/// Touches on what has left the stage are not reported any more.
bool Scroller::isFingerLost() const {
    const auto target = _finger->target.lock();
    return !target || !target->stage();
}

void Scroller::onTouch(const TouchEvent& event) {
    if (isClaimOf(event, *this)) return;
    for (const Touch& touch : event.touchesOn(*this)) {
        // A finger on a bar belongs to the bar and must not drag the content as well.
        if (touch.isOn(*_barLayer)) continue;
        if (touch.phase == TouchPhase::Began)
            touchBegan(touch);
        else if (!_finger || _finger->id != touch.id)
            continue;
        else if (touch.phase == TouchPhase::Moved)
            touchMoved(touch);
        else if (touch.phase == TouchPhase::Ended)
            letGo(touch);
        else if (touch.phase == TouchPhase::Cancelled)
            endDrag();
    }
}

void Scroller::touchBegan(const Touch& touch) {
    // A second finger is ignored while the first is followed, unless the first one's target is
    // gone.
    if (_finger && _finger->id != touch.id && !isFingerLost()) return;
    refresh();
    endDrag();
    for (ScrollAxis* motion : {&_horizontal.motion, &_vertical.motion}) {
        // The public settings are copied to the motions here, so a change to them reaches a drag
        // with the next touch that begins.
        motion->isElastic = isElastic;
        motion->snapsToPages = snapsToPages;
        motion->feel = feel;
    }
    _horizontal.motion.pageLength = pageSize.width();
    _vertical.motion.pageLength = pageSize.height();
    _finger = Finger{touch.id, touch.location(*this), touch.time, touch.target};
    const double speed = std::max(_horizontal.motion.speed(), _vertical.motion.speed());
    // On slow or resting content the finger may still mean a tap, so touchMoved() waits for
    // isDrag(). Above the limit, 100 units a second, the drag starts with the touch.
    if (speed <= catchSpeed) return;
    claimFinger(touch, shared(this));
    startDrag(touch);
}

void Scroller::touchMoved(const Touch& touch) {
    if (!_finger->isDragging && !isDrag(touch)) return;
    // Also when the drag began with the touch itself: what lies around this scroller heard of the
    // finger after it.
    if (!_finger->isClaimed && !claimFinger(touch, shared(this))) return;
    // Asked again, because endDrag() may have run during the claim and cleared the finger.
    if (!_finger) return;
    _finger->isClaimed = true;
    if (!_finger->isDragging) startDrag(touch);

    const QPointF location = touch.location(*this);
    _horizontal.motion.drag({location.x(), touch.time});
    _vertical.motion.drag({location.y(), touch.time});
    showPosition();
}

/// A finger that means to scroll moves mostly along a direction in which there is something to see.
bool Scroller::isDrag(const Touch& touch) const {
    const QPointF way = touch.location(*this) - _finger->start;
    const double across = std::abs(way.x());
    const double down = std::abs(way.y());
    // The way along an axis must exceed half the way across it. A finger 14 across and 30 down
    // does not drag sideways, as 14 is less than 15; at 20 across it does.
    return (canScroll(_horizontal) && across > dragDistance && across > down / 2) ||
           (canScroll(_vertical) && down > dragDistance && down > across / 2);
}

void Scroller::startDrag(const Touch& touch) {
    const QPointF location = touch.location(*this);
    const QPointF start = _finger->start;
    const qint64 startTime = _finger->startTime;
    // Set before the events below, so that isDragging() already holds for their listeners. An axis
    // that cannot scroll is not grabbed.
    _finger->isDragging = true;
    if (canScroll(_horizontal))
        _horizontal.motion.grab({location.x(), touch.time}, {start.x(), startTime});
    if (canScroll(_vertical))
        _vertical.motion.grab({location.y(), touch.time}, {start.y(), startTime});
    startMotion();
    dispatchEventWith("beginInteraction");
}

void Scroller::letGo(const Touch& touch) {
    // The release must come before endDrag(), which stops an axis that is still held and would end
    // the throw before it began.
    _horizontal.motion.release(touch.time);
    _vertical.motion.release(touch.time);
    endDrag();
}

void Scroller::endDrag() {
    if (!_finger) return;
    const bool wasDragging = _finger->isDragging;
    // Cleared before the event, so a listener that calls scrollTo() or stopScrolling() does not
    // end the same drag twice.
    _finger.reset();
    if (_horizontal.motion.isHeld()) _horizontal.motion.stop();
    if (_vertical.motion.isHeld()) _vertical.motion.stop();
    if (wasDragging) dispatchEventWith("endInteraction");
}

void Scroller::onStageChanged(bool isOnStage) {
    if (isOnStage || !_isScrolling) return;
    // Without a duration this ends drag and glide at the present position and sends
    // "scrollComplete".
    scrollTo(horizontalPosition(), verticalPosition());
}

void Scroller::render(Painter& painter) {
    refresh();
    Control::render(painter);
}

void Scroller::dispose() {
    // Clears the state without sending the closing events; the cleared flag lets the ticker
    // finish.
    _finger.reset();
    _isScrolling = false;
    if (_fade) _fade->stop();
    Control::dispose();
}

}  // namespace rt
