#pragma once

#include "runtime/display/Shape.h"

namespace text {

/// A ground behind a run of characters: one piece with rounded ends for each line.
class Band : public rt::Shape {
public:
    /// In place of what it showed.
    void cover(const std::vector<QRectF>& characterBoxes, const QBrush& fill);
    const std::vector<QRectF>& pieces() const { return _pieces; }
    bool covers(QPointF point) const;

private:
    std::vector<QRectF> _pieces;
};

}  // namespace text
