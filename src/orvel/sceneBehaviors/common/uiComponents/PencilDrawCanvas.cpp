/*
 * Collects the points of a finger, draws them in parts into an image and cuts each part to the
 * mask's shape. _shape, _paint and the surface's texture have the same size, one pixel for each
 * unit of the mask, so a point on the surface is also a pixel in all of them. When a stroke ends,
 * the coloured pixels are compared with those of the shape to see whether the picture is finished.
 */
#include "orvel/sceneBehaviors/common/uiComponents/PencilDrawCanvas.h"

#include "orvel/utils/GpuDisplayObjectUtil.h"
#include "runtime/display/Screen.h"
#include "runtime/display/Shape.h"

#include <QPainter>

namespace orvel {
namespace {

using Grip = rt::FingerFollower::Grip;

constexpr double ENOUGH = 0.85;

/// White where the mask has pixels inside the area, one pixel for each of its units.
QImage shapeOf(rt::DisplayObject& mask, const QRectF& area) {
    const auto* image = dynamic_cast<const rt::Image*>(&mask);
    const rt::Texture::Ptr texture = image ? image->texture() : nullptr;
    const QRectF whole({0, 0}, area.size());
    return rt::drawnImage(
        std::max(area.width(), 1.0), std::max(area.height(), 1.0), [&](QPainter& painter) {
            painter.setRenderHint(QPainter::SmoothPixmapTransform);
            if (texture) {
                painter.save();
                // A texture 200 wide is drawn at half size for an area 100 wide.
                painter.scale(area.width() / texture->width(), area.height() / texture->height());
                painter.drawImage(texture->content(), texture->image());
                painter.restore();
            } else {
                painter.drawImage(0, 0, rt::Screen::current().pictureOf(mask, area));
            }
            // Makes every pixel white but keeps its alpha, so that dark parts of the mask count as
            // well.
            painter.setCompositionMode(QPainter::CompositionMode_SourceIn);
            painter.fillRect(whole.toAlignedRect(), Qt::white);
        });
}

}  // namespace

PencilDrawCanvas::PencilDrawCanvas(const rt::DisplayObject::Ptr& showImage,
                                   const rt::DisplayObject::Ptr& mask, quint32 color,
                                   int drawFrequency, double thickness)
    : _color(color), _drawFrequency(drawFrequency), _thickness(thickness) {
    addChild(showImage);
    makeSurface(mask ? *mask : *showImage);

    _finger.carries = false;
    _finger.slop = 0;
    _finger.onGrab = _finger.onMove = [this](const Grip& grip) { addPoint(grip); };
    _finger.onDrop = _finger.onCancel = [this](const Grip& grip) {
        addPoint(grip);
        endStroke();
    };
    _finger.watch(showImage);
}

void PencilDrawCanvas::makeSurface(rt::DisplayObject& mask) {
    // The bounds are in the mask's own space, so they may start away from 0. The surface is moved
    // by that offset first and then takes the mask's transformation, which lays its pixels over
    // the mask.
    const QRectF area = mask.getBounds(&mask);
    _shape = shapeOf(mask, area);
    _totalCount = GpuDisplayObjectUtil::countColoredPixels(_shape);
    _paint = QImage(_shape.size(), QImage::Format_ARGB32_Premultiplied);
    _paint.fill(Qt::transparent);

    _surface = std::make_shared<rt::Image>(rt::Texture::fromImage(_paint));
    _surface->setTouchable(false);
    _surface->setTransformation(
        rt::Matrix::translation(area.x(), area.y()).then(mask.transformation()));
    addChild(_surface);
}

void PencilDrawCanvas::dispose() {
    // A second call must not reach for the texture again.
    if (isDisposed()) return;
    _surface->texture()->dispose();
    _shape = _paint = {};
    rt::Sprite::dispose();
}

void PencilDrawCanvas::reset() {
    if (isDisposed()) return;
    _finger.letGo();
    _points.clear();
    _isFinish = false;
    _paint.fill(Qt::transparent);
    _surface->texture()->setImage(_paint);
}

void PencilDrawCanvas::addPoint(const Grip& grip) {
    _points << grip.in(*_surface);
    // With a frequency of 4 the fifth point sets off the drawing.
    if (_points.size() <= _drawFrequency) return;
    drawBufferedPart();
    // The last point also begins the next part; without it there would be a gap between the two.
    _points = {_points.last()};
}

// Needs at least one point, which addPoint() has always left behind before this runs.
void PencilDrawCanvas::drawBufferedPart() {
    // Half the pen and one more pixel for its smooth edge: 16 for a thickness of 30.
    const double reach = _thickness / 2 + 1;
    const QRect touched =
        _points.boundingRect().adjusted(-reach, -reach, reach, reach).toAlignedRect() &
        _paint.rect();
    if (touched.isEmpty()) return;

    const QImage stroke = rt::drawnImage(touched.width(), touched.height(), [&](QPainter& painter) {
        painter.translate(-touched.topLeft());
        painter.setPen(
            QPen(QColor(_color), _thickness, Qt::SolidLine, Qt::RoundCap, Qt::RoundJoin));
        // A tap leaves a single point, for which a polyline draws nothing.
        painter.drawPoint(_points.first());
        painter.drawPolyline(_points);
        // Keeps the stroke only where the shape has alpha. This happens in an image of its own,
        // because on _paint it would thin the earlier strokes again wherever the mask is half
        // transparent.
        painter.setCompositionMode(QPainter::CompositionMode_DestinationIn);
        painter.drawImage(touched.topLeft(), _shape, touched);
    });
    QPainter(&_paint).drawImage(touched.topLeft(), stroke);
    _surface->texture()->setImage(_paint);
}

void PencilDrawCanvas::endStroke() {
    drawBufferedPart();
    _points.clear();
    // The event goes out once, and an empty shape would divide by zero.
    if (_isFinish || _totalCount == 0) return;
    const qint64 covered = GpuDisplayObjectUtil::countColoredPixels(_paint);
    // Of 1000 pixels 850 are not enough, 851 are. The flag is set before the event, so that a
    // listener may call reset().
    _isFinish = double(covered) / double(_totalCount) > ENOUGH;
    if (_isFinish) dispatchEventWith(DRAW_COMPLETE_EVENT);
}

}  // namespace orvel
