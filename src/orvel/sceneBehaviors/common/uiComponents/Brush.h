#pragma once

#include <QImage>
#include <QLineF>

class QPainter;

namespace orvel {

/// Draws or erases one move of a finger in a picture: a straight band, the tail, with the tip at
/// its end. Lengths are the painter's units.
class Brush {
public:
    /// A solid square.
    explicit Brush(double side = 20);
    /// The band is as wide as the tip is high.
    Brush(const QImage& tip, QSizeF size);

    /// Tints the tip and colours the tail.
    void setColor(quint32 rgb);
    bool erases = false;

    /// Without a way between the two points it is only the tip.
    void update(QPointF last, QPointF current) { _move = {last, current}; }
    /// Takes the tail away.
    void clear() { _move.setP1(_move.p2()); }

    /// Answers an area outside which nothing has changed.
    QRectF draw(QPainter& painter) const;

private:
    QImage _tip, _tintedTip;
    QSizeF _size;
    QColor _color = Qt::white;
    QLineF _move;
};

}  // namespace orvel
