#pragma once

#include "plumo/ShapeUtil.h"
#include "runtime/display/DisplayObject.h"

#include <QColor>

namespace orvel {

struct GpuDisplayObjectUtil {
    /// What the stage shows where the object is, on the ground, one pixel for each design unit.
    /// Only the ground without a graphics processor.
    static QImage copyAsBitmapData(const rt::DisplayObject& object, QColor ground = Qt::white);
    static QImage copyAsBitmapData(const QRectF& areaOfStage, QColor ground = Qt::white);

    /// The pixels that are not pure black when the picture is laid on black.
    static qint64 countColoredPixels(const QImage& picture);
};

/// For getDottedLine().
using GpuShapeUtil = plumo::ShapeUtil;

}  // namespace orvel
