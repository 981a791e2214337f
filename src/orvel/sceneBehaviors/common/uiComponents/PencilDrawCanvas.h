#pragma once

#include "runtime/display/Image.h"
#include "runtime/display/Sprite.h"
#include "runtime/gestures/FingerFollower.h"

#include <QPolygonF>

namespace orvel {

/// A shape to colour in: a picture that takes the touches, and above it the pupil's strokes, which
/// show only where the mask has pixels.
class PencilDrawCanvas : public rt::Sprite {
public:
    using Ptr = std::shared_ptr<PencilDrawCanvas>;

    /// A stroke has ended with more than 85 % coloured. Once, until the next reset.
    static inline const QString DRAW_COMPLETE_EVENT = "draw complete event";

    /// Without a mask the picture is its own. A stroke is drawn whenever it has grown by more than
    /// `drawFrequency` points.
    explicit PencilDrawCanvas(const rt::DisplayObject::Ptr& showImage,
                              const rt::DisplayObject::Ptr& mask = nullptr,
                              quint32 color = 0x123456, int drawFrequency = 4,
                              double thickness = 30);

    // Of the strokes that follow. Pure black never counts as coloured.
    void setColor(quint32 color) { _color = color; }
    void setThickness(double thickness) { _thickness = thickness; }
    double thickness() const { return _thickness; }

    bool isFinish() const { return _isFinish; }
    void reset();

    void dispose() override;

private:
    void makeSurface(rt::DisplayObject& mask);
    void addPoint(const rt::FingerFollower::Grip& grip);
    void drawBufferedPart();
    void endStroke();

    quint32 _color;
    int _drawFrequency;
    double _thickness;
    bool _isFinish = false;
    QPolygonF _points;  // not drawn yet, in the surface's pixels

    QImage _shape;  // white where the mask shows
    qint64 _totalCount = 0;
    QImage _paint;
    rt::Image::Ptr _surface;
    rt::FingerFollower _finger;
};

}  // namespace orvel
