#pragma once

#include "runtime/display/DisplayObject.h"

#include <vector>

namespace text {

/// Plain rectangles over a text. Unlike a Shape they need no picture as large as the text, and they
/// have no size of their own.
class Bars : public rt::DisplayObject {
public:
    struct Bar {
        QRectF rect;
        quint32 rgb;
    };

    Bars() { setTouchable(false); }

    const std::vector<Bar>& bars() const { return _bars; }
    void add(const QRectF& rect, quint32 rgb);
    void addOutline(const QRectF& rect, quint32 rgb);
    void clear();

    QRectF transformedBounds(const rt::Matrix& matrix) const override;
    void render(rt::Painter& painter) override;

private:
    std::vector<Bar> _bars;
};

}  // namespace text
