/*
 * Lets a stamp be dragged, pinched and turned around its own centre. The work is split: dragging
 * and turning change the container, while pinching scales the display inside it. The two flags,
 * kept by the gestures' begin and end events, hold dragging back meanwhile.
 */
#include "orvel/sceneBehaviors/rebus/uiComponents/StampContainer.h"

#include "runtime/display/HandCursor.h"

namespace orvel::rebus {
namespace {

constexpr double SMALLEST_SCALE = 0.2;
/// The picture grows by this share of what the fingers spread.
constexpr double ZOOM_SPEED = 0.5;

}  // namespace

template <class Gesture>
std::shared_ptr<Gesture> StampContainer::recognise(bool& isUnderWay,
                                                   std::function<void()> onChange) {
    const auto gesture = std::make_shared<Gesture>(display);
    gesture->on(Gesture::BEGAN, _life, [&isUnderWay] { isUnderWay = true; });
    gesture->on(Gesture::CHANGED, _life, std::move(onChange));
    for (const QString& end : {Gesture::ENDED, Gesture::CANCELLED})
        gesture->on(end, _life, [&isUnderWay] { isUnderWay = false; });
    return gesture;
}

void StampContainer::onInit() {
    CustomPlumoView::onInit();
    const QRectF area = display->getBounds(display.get());
    display->setPivotX(area.center().x());
    display->setPivotY(area.center().y());
    addChildAt(display, 0);
    // Makes up for the centred pivot: a stamp of 100 by 80 in an unscaled holder at (200, 150)
    // moves the holder to (250, 190), and its corner stays at (200, 150).
    setPosition(x() + area.width() * scaleX() / 2, y() + area.height() * scaleY() / 2);

    rt::useHandCursor(*display, _life);
    display->on(rt::events::TOUCH, _life, [this](rt::TouchEvent& event) { drag(event); });
    _zoom = recognise<rt::ZoomGesture>(_isZooming, [this] { zoom(_zoom->scale()); });
    _zoom->shouldRecognizeSimultaneously = [](const auto&, const auto&) { return true; };
    _rotation = recognise<rt::RotateGesture>(
        _isRotating, [this] { setRotation(rotation() + _rotation->rotation()); });
}

void StampContainer::drag(const rt::TouchEvent& event) {
    const auto touch = event.touch(*display, rt::TouchPhase::Moved);
    if (!touch || _isZooming || _isRotating) return;
    // Measured in the parent's space, like x and y, so a turned stamp still follows the finger.
    const QPointF way = touch->movement(*parent());
    setPosition(x() + way.x(), y() + way.y());
}

void StampContainer::zoom(double change) {
    // From scale 1 a change of 1.2 gives 1.1; from 0.25 a change of 0.8 would give 0.15 and is
    // held at 0.2.
    display->setScale(std::max(display->scaleX() + (change - 1) * ZOOM_SPEED, SMALLEST_SCALE));
}

void StampContainer::dispose() {
    if (_zoom) _zoom->dispose();
    if (_rotation) _rotation->dispose();
    CustomPlumoView::dispose();
}

}  // namespace orvel::rebus
