#pragma once

#include "runtime/display/DisplayObject.h"

namespace orvel {

/// How far a dragged object lies over another, judged by their centres and sizes. It is exact while
/// their parents are not scaled.
struct HitTestUtil {
    /// Its centre on the stage, taking its origin for its top left corner.
    static QPointF getHitTestPoint(const rt::DisplayObject& object);
    static double hitTestArea(const rt::DisplayObject& curTarget, const rt::DisplayObject& target);
    static bool hitTest(const rt::DisplayObject& curTarget, const rt::DisplayObject& target);
    /// The covered share of the target; its scale counts twice.
    static double hitTestPercent(const rt::DisplayObject& curTarget,
                                 const rt::DisplayObject& target);
};

}  // namespace orvel
