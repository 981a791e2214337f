/*
 * Paints one move as a filled band that ends in an image tip, both in the same colour. The tinted
 * tip is made once in setColor(), so draw() only has to place it. The two points come from
 * update(), and draw() leaves the painter's state as it was.
 */
#include "orvel/sceneBehaviors/common/uiComponents/Brush.h"

#include "runtime/display/Shape.h"

#include <QPainter>

namespace orvel {
namespace {

QImage solid(double side) {
    return rt::drawnImage(
        side, side, [](QPainter& painter) { painter.fillRect(painter.viewport(), Qt::white); });
}

}  // namespace

Brush::Brush(double side) : Brush(solid(side), {side, side}) {}

Brush::Brush(const QImage& tip, QSizeF size) : _tip(tip), _tintedTip(tip), _size(size) {}

void Brush::setColor(quint32 rgb) {
    _color = rt::colorOf(rgb);
    _tintedTip = rt::drawnImage(_tip.width(), _tip.height(), [this](QPainter& painter) {
        painter.drawImage(0, 0, _tip);
        // SourceIn keeps the tip's alpha and replaces its colour. Starting from the untinted _tip
        // keeps earlier colours out.
        painter.setCompositionMode(QPainter::CompositionMode_SourceIn);
        painter.fillRect(_tip.rect(), _color);
    });
}

QRectF Brush::draw(QPainter& painter) const {
    const double length = _move.length();
    const QPointF half(int(_size.width()) / 2, int(_size.height()) / 2);
    painter.save();
    painter.setRenderHints(QPainter::Antialiasing | QPainter::SmoothPixmapTransform);
    if (erases) painter.setCompositionMode(QPainter::CompositionMode_DestinationOut);
    painter.translate(_move.p1());
    // From here x runs along the move: for a move of (3, 4) the band reaches from 0 to 5, and the
    // tip is centred on (5, 0).
    painter.rotate(qRadiansToDegrees(std::atan2(_move.dy(), _move.dx())));
    if (length > 0)
        painter.fillRect(QRectF(0, -half.y(), std::max(length, 1.0), _size.height()), _color);
    painter.drawImage(QRectF(QPointF(length, 0) - half, _size), _tintedTip);
    painter.restore();

    // The whole longer side also covers a turned tip: a square of 20 reaches about 14 from its
    // centre to a corner.
    const double reach = std::max(_size.width(), _size.height());
    return QRectF(_move.p1(), _move.p2()).normalized().adjusted(-reach, -reach, reach, reach);
}

}  // namespace orvel
