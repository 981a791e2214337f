#pragma once

#include "runtime/display/PixelMask.h"

/// Dims the screen but for a hole, which shows the pupil where to look.
class MaskView : public rt::Sprite {
public:
    MaskView();

    /// Adds a rectangle. With a radius the hole becomes a circle whose bounds begin at holeX,
    /// holeY.
    void drawMaskWithCircleHole(double maskW, double maskH, quint32 maskColor = 0,
                                double maskAlpha = 0.5, double holeX = 0, double holeY = 0,
                                double radius = 0);
    /// The opaque pixels of the target become the hole; null is ignored.
    void setMaskHoleImage(const rt::DisplayObject::Ptr& target);

private:
    rt::PixelMask::Ptr _mask = std::make_shared<rt::PixelMask>();
};
