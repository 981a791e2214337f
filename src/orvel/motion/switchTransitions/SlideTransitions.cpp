/*
 * Slides the outgoing view, the incoming view or both along one axis, then puts them back. A play
 * turns the direction into one offset and notes where both views stand. Updates compute positions
 * from those notes and the progress, so rounding does not build up from frame to frame. The stop
 * uses the same notes to undo the offsets, and also the layer swap and the shadow.
 */
#include "orvel/motion/switchTransitions/SlideTransitions.h"

#include "runtime/base/Error.h"
#include "runtime/base/Random.h"
#include "runtime/display/Filter.h"
#include "runtime/display/Sprite.h"

namespace orvel {

using Slide = SlideBaseSwitchTransition;

void Slide::setProperties(const SwitchTransitionProps& props) {
    const QString direction = props.direction.value_or(_direction);
    if (!QStringList{LEFT, RIGHT, TOP, BOTTOM, RANDOM, HORIZONTAL, VERTICAL}.contains(direction))
        throw rt::ArgumentError("direction is illegal");
    // The direction is checked before this call, so an illegal one throws with no property
    // changed.
    SwitchTransition::setProperties(props);
    _direction = direction;
    // The axis's own distance wins over the common one, and with neither the old value stays. The
    // cast drops fractions: 80.9 becomes 80.
    _horizontalDistance =
        int(props.horizontalDistance.value_or(props.distance.value_or(_horizontalDistance)));
    _verticalDistance =
        int(props.verticalDistance.value_or(props.distance.value_or(_verticalDistance)));
    _hasShadow = props.hasShadow.value_or(_hasShadow);
}

QString Slide::resolvedDirection() const {
    const bool isForward = nextTargetIndex >= currentTargetIndex;
    if (_direction == RANDOM) return QStringList{LEFT, RIGHT, TOP, BOTTOM}.at(rt::randomInt(0, 3));
    if (_direction == HORIZONTAL) return isForward ? LEFT : RIGHT;
    if (_direction == VERTICAL) return isForward ? TOP : BOTTOM;
    return _direction;
}

void Slide::onTweenPlay() {
    const QString direction = resolvedDirection();
    _way = direction == LEFT    ? QPointF(-_horizontalDistance, 0)
           : direction == RIGHT ? QPointF(_horizontalDistance, 0)
           : direction == TOP   ? QPointF(0, _verticalDistance)
                                : QPointF(0, -_verticalDistance);
    _currentOrigin = {currentTarget->x(), currentTarget->y()};
    _nextOrigin = {nextTarget->x(), nextTarget->y()};
    if (_moving != Moving::Both) raiseMovingView();
}

void Slide::raiseMovingView() {
    const rt::Sprite* parent = currentTarget->parent();
    if (!parent || parent != nextTarget->parent())
        throw rt::Error("curTarget and nextTarget can't be in different parents");
    const bool isNextAbove =
        parent->getChildIndex(nextTarget.get()) > parent->getChildIndex(currentTarget.get());
    // The moving view has to be the upper one. If the next view moves but lies below, false !=
    // true asks for a swap; if it already lies above, true != true leaves the order alone.
    _isSwapped = isNextAbove != (_moving == Moving::Next);
    if (_isSwapped) swapViews();
    if (_hasShadow) movingView().setFilter(rt::ShadowFilter::dropShadow());
}

void Slide::swapViews() const {
    rt::Sprite* parent = currentTarget->parent();
    if (parent && parent == nextTarget->parent()) parent->swapChildren(currentTarget, nextTarget);
}

void Slide::place(QPointF current, QPointF next) const {
    if (_moving != Moving::Next) currentTarget->setPosition(current);
    if (_moving != Moving::Current) nextTarget->setPosition(next);
}

void Slide::onTweenUpdate(double progress) {
    // With a way of -800 and both origins at 0, the current view goes from 0 to -800 while the
    // next one goes from 800 through 400 at half time to 0.
    place(_currentOrigin + _way * progress, _nextOrigin - _way * (1 - progress));
}

void Slide::onTweenStop() {
    if (std::exchange(_isSwapped, false)) swapViews();
    if (_moving != Moving::Both) movingView().setFilter(nullptr);
    place(_currentOrigin, _nextOrigin);
}

}  // namespace orvel
