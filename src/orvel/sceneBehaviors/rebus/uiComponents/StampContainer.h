#pragma once

#include "orvel/views/CustomPlumoView.h"
#include "runtime/gestures/Gesture.h"

namespace orvel::rebus {

/// Holds the stamp that floats over the drawing, for the pupil to drag, pinch and turn.
class StampContainer : public CustomPlumoView {
public:
    /// Set before it comes to the stage; its top left corner stays where the holder was put.
    rt::DisplayObject::Ptr display;
    /// Where the board begins.
    double leftX = 0, topY = 0;

    void dispose() override;

protected:
    void onInit() override;

private:
    template <class Gesture>
    std::shared_ptr<Gesture> recognise(bool& isUnderWay, std::function<void()> onChange);
    void drag(const rt::TouchEvent& event);
    void zoom(double change);

    std::shared_ptr<rt::TransformGesture> _zoom, _rotation;
    bool _isZooming = false;
    bool _isRotating = false;
};

}  // namespace orvel::rebus
