#pragma once

#include "clientlib/shellui/SUContainer.h"
#include "runtime/display/Shape.h"

namespace praxo::essay {

/// The ground of what is written. It has exactly the colour in which placeholders are drawn, and
/// the skin's "sheetFrame" sets it off from screens of nearly that colour.
class Backdrop : public rt::Sprite {
public:
    /// How far a frame stands out on every side.
    static constexpr double RIM = 8;

    /// Lays one of the skin's frames over the edge of the box.
    static void surround(rt::DisplayObject& frame, const QRectF& box);

    Backdrop(const shellui::ISUContainer& skin, quint32 color);

    void cover(const QRectF& box);

private:
    rt::Shape::Ptr _ground = std::make_shared<rt::Shape>();
    rt::DisplayObject::Ptr _frame;
    quint32 _color;
};

}  // namespace praxo::essay
