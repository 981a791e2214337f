/*
 * Compares two objects as upright boxes on the stage. Each box is reduced to its centre and its
 * size, the overlap is found for each axis by itself, and the product of both is the shared area.
 */
#include "orvel/sceneBehaviors/common/utils/HitTestUtil.h"

#include "plumo/UIHelper.h"

namespace orvel {
namespace {

using plumo::UIHelper;

// Lengths of 100 and 60 with centres 50 apart share 80 - 50 = 30. The shorter length is the limit
// when one lies within the other.
double overlap(double one, double other, double distance) {
    return std::max(0.0, std::min({UIHelper::half(one + other) - std::abs(distance), one, other}));
}

// The size includes the scale, but localToGlobal wants a point from before scaling.
int halfUnscaled(double size, double scale) {
    return scale == 0 ? 0 : UIHelper::half(size / scale);
}

}  // namespace

QPointF HitTestUtil::getHitTestPoint(const rt::DisplayObject& object) {
    return object.localToGlobal(QPoint(halfUnscaled(object.width(), object.scaleX()),
                                       halfUnscaled(object.height(), object.scaleY())));
}

double HitTestUtil::hitTestArea(const rt::DisplayObject& curTarget,
                                const rt::DisplayObject& target) {
    const QPointF distance = getHitTestPoint(curTarget) - getHitTestPoint(target);
    return overlap(curTarget.width(), target.width(), distance.x()) *
           overlap(curTarget.height(), target.height(), distance.y());
}

bool HitTestUtil::hitTest(const rt::DisplayObject& curTarget, const rt::DisplayObject& target) {
    return hitTestArea(curTarget, target) > 0;
}

double HitTestUtil::hitTestPercent(const rt::DisplayObject& curTarget,
                                   const rt::DisplayObject& target) {
    const double whole = target.width() * target.scaleX() * target.height() * target.scaleY();
    return whole == 0 ? 0 : hitTestArea(curTarget, target) / whole;
}

}  // namespace orvel
