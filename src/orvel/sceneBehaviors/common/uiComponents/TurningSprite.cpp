/*
 * Turns a container about an upright axis and shows it in perspective. project() maps a flat point
 * to where the eye sees it; bounds and drawing go through it, and hitTest() goes the opposite way.
 * At a _rotationY of 0 these three fall back to the plain sprite. flip() queues a turn as page
 * steps.
 */
#include "orvel/sceneBehaviors/common/uiComponents/TurningSprite.h"

#include "runtime/display/Painter.h"

#include <numbers>

namespace orvel {
namespace {

/// From there the content's width fills one radian.
constexpr double EYE_DISTANCE = 937;
/// The painter knows no perspective, so the picture is drawn in upright strips.
constexpr int STRIPS = 48;
/// Keeps the turned edges smooth.
constexpr QMarginsF CLEAR_BORDER{2, 2, 2, 2};
constexpr double HALF_FLIP_SECONDS = 0.5;
constexpr double EDGE_ON = std::numbers::pi / 2;

}  // namespace

void TurningSprite::setRotationY(double radians) {
    if (std::exchange(_rotationY, radians) != radians) invalidate();
}

rt::NumberProperty TurningSprite::numberProperty(const QString& name) {
    if (name != "rotationY") return rt::Sprite::numberProperty(name);
    return {[this] { return _rotationY; }, [this](double radians) { setRotationY(radians); }};
}

// After atEdge the angle jumps from a right angle to minus a right angle and runs on to 0, so the
// motion keeps its direction and the content is not mirrored. The axis is read when the first step
// runs, not when flip() is called.
PageSteps& TurningSprite::flip(PageSteps& steps, std::function<void()> atEdge) {
    const Ptr self = rt::shared(this);
    return steps.then([self] { self->movePivotTo(self->flipAxis()); })
        .tween(self, HALF_FLIP_SECONDS, {{"rotationY", EDGE_ON}}, "easeInBack")
        .then(std::move(atEdge))
        .then([self] { self->setRotationY(-EDGE_ON); })
        .tween(self, HALF_FLIP_SECONDS, {{"rotationY", 0}}, "easeOutBack")
        .then([self] { self->endFlip(); });
}

void TurningSprite::endFlip() {
    setRotationY(0);
    movePivotTo(0);
}

void TurningSprite::movePivotTo(double pivot) {
    // Makes up for the new pivot so that the picture stays put: at scale 1, a pivot moved from 0
    // to 100 moves x by 100 too.
    setX(x() + (pivot - pivotX()) * scaleX());
    setPivotX(pivot);
}

QPointF TurningSprite::localEye() const {
    return eye ? transformation().inverted().map(*eye) : flatArea().center();
}

QPointF TurningSprite::project(QPointF point, QPointF from) const {
    const double arm = point.x() - pivotX();
    // An arm of 100 turned by 30 degrees is 937 - 50 = 887 away, so it is drawn about 1.06 times
    // as large. The floor of 1 keeps the divisor above 0.
    const double distance = std::max(EYE_DISTANCE - arm * std::sin(_rotationY), 1.0);
    const QPointF turned(pivotX() + arm * std::cos(_rotationY), point.y());
    return from + (turned - from) * EYE_DISTANCE / distance;
}

QRectF TurningSprite::transformedBounds(const rt::Matrix& matrix) const {
    if (_rotationY == 0) return rt::Sprite::transformedBounds(matrix);
    const QRectF area = flatArea();
    const auto seen = [&, from = localEye()](QPointF at) { return matrix.map(project(at, from)); };
    return rt::boundsOf({seen(area.topLeft()), seen(area.topRight()), seen(area.bottomLeft()),
                         seen(area.bottomRight())});
}

rt::DisplayObject::Ptr TurningSprite::hitTest(QPointF point, bool forTouch) {
    if (_rotationY == 0) return rt::Sprite::hitTest(point, forTouch);
    const QPointF from = localEye();
    const QPointF ray = point - from;
    const double sine = std::sin(_rotationY);
    // Solves project() for the arm: with the eye over the axis and a turn of 30 degrees, a point
    // seen at about 91.5 comes back as 100.
    const double arm = EYE_DISTANCE * (point.x() - pivotX()) /
                       (EYE_DISTANCE * std::cos(_rotationY) + ray.x() * sine);
    const double distance = EYE_DISTANCE - arm * sine;
    // A line of sight along the plane gives no finite arm, and a distance of 0 or less is not in
    // front of the eye.
    if (!std::isfinite(arm) || distance <= 0) return nullptr;
    return rt::Sprite::hitTest({pivotX() + arm, from.y() + ray.y() * distance / EYE_DISTANCE},
                               forTouch);
}

void TurningSprite::render(rt::Painter& painter) {
    if (_rotationY == 0) return rt::Sprite::render(painter);
    if (painter.visiblePart(transformedBounds({})).isEmpty()) return;
    const QRectF area = flatArea() + CLEAR_BORDER;
    const auto picture = painter.capture(area, [&] { rt::Sprite::render(painter); });
    if (!picture) return;

    // Neighbouring strips share their corners, so no gap opens between them; corner 48 is the
    // right edge of the last strip.
    const auto corner = [&, from = localEye()](int strip, double down) {
        const double across = double(strip) / STRIPS;
        const QPointF flat(area.x() + across * area.width(), area.y() + down * area.height());
        return rt::Painter::Corner{project(flat, from), {across, down}};
    };
    for (int i = 0; i < STRIPS; ++i)
        painter.drawQuad(picture.get(),
                         {corner(i, 0), corner(i + 1, 0), corner(i, 1), corner(i + 1, 1)});
}

}  // namespace orvel
