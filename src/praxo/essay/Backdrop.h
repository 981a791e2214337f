#pragma once

#include "runtime/display/Shape.h"

namespace praxo::essay {

/// The ground of what is written. It has exactly the colour in which placeholders are drawn.
class Backdrop : public rt::Shape {
public:
    static constexpr double RADIUS = 10;
    /// A white rim sets it off from screens of nearly its colour.
    static constexpr double RIM = 7;

    explicit Backdrop(quint32 color) : _color(color) { setTouchable(false); }

    void cover(const QRectF& box) {
        clear();
        fill(box.adjusted(-RIM, -RIM, RIM, RIM), RADIUS + RIM, Qt::white);
        fill(box, RADIUS, rt::colorOf(_color));
    }

private:
    void fill(const QRectF& box, double radius, const QColor& color) {
        drawRoundRect(box, {radius, radius, radius, radius}, color);
    }

    quint32 _color;
};

}  // namespace praxo::essay
