#pragma once

#include "orvel/sceneBehaviors/common/PageSteps.h"
#include "runtime/display/Sprite.h"

namespace orvel {

/// A container that turns about the upright line through its pivot, in perspective. While it is
/// turned, touches find its children but their coordinates are those of the flat one.
class TurningSprite : public rt::Sprite {
public:
    using Ptr = std::shared_ptr<TurningSprite>;

    /// Radians; above 0 the right side comes nearer. Tweens know it as "rotationY".
    double rotationY() const { return _rotationY; }
    void setRotationY(double radians);
    /// The point of the parent in front of which the eye is; its own middle without one.
    std::optional<QPointF> eye;
    /// The axis of flip(); half its width without one.
    std::optional<int> middle;

    /// Adds the steps that turn it over about its middle, in 1 s. `atEdge` is called when it cannot
    /// be seen. Afterwards its pivot is at its left edge; so it is after endFlip().
    PageSteps& flip(PageSteps& steps, std::function<void()> atEdge = {});
    /// Lays it flat after steps that were cancelled.
    void endFlip();

    QRectF transformedBounds(const rt::Matrix& matrix) const override;
    rt::DisplayObject::Ptr hitTest(QPointF point, bool forTouch = false) override;
    void render(rt::Painter& painter) override;
    rt::NumberProperty numberProperty(const QString& name) override;

private:
    QRectF flatArea() const { return rt::Sprite::transformedBounds({}); }
    int flipAxis() const { return middle.value_or(int(flatArea().width()) / 2); }
    QPointF localEye() const;
    QPointF project(QPointF point, QPointF localEye) const;
    void movePivotTo(double x);

    double _rotationY = 0;
};

}  // namespace orvel
