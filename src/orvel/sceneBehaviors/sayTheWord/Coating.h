#pragma once

#include "orvel/sceneBehaviors/common/uiComponents/Brush.h"

namespace orvel::sayTheWord {

/// What a finger rubs with, unless it is given another.
struct STWBrush : Brush {
    STWBrush() : Brush(10) {}
};

/// The cover of a scratch card, and how much of it is left. Lengths are design units.
class Coating {
public:
    static constexpr double PIXELS_PER_UNIT = 2;

    /// `letter` is the area whose uncovering is enough; it may be empty.
    Coating(const QImage& cover, const QRectF& letter, Brush brush = STWBrush());

    /// From a point to itself it is one dab.
    void rub(QPointF from, QPointF to);
    bool countsAsGone() const;
    const QImage& image() const { return _image; }

private:
    qint64 leftOnLetter() const;

    QImage _image;
    QRect _letter;
    Brush _brush;
    qint64 _total, _letterTotal;
};

}  // namespace orvel::sayTheWord
