/*
 * Pictures a part of the stage on a plain ground, and measures how much of a picture is not black.
 */
#include "orvel/utils/GpuDisplayObjectUtil.h"

#include "runtime/display/Screen.h"
#include "runtime/display/Shape.h"

#include <QPainter>

namespace orvel {

QImage GpuDisplayObjectUtil::copyAsBitmapData(const rt::DisplayObject& object, QColor ground) {
    return copyAsBitmapData(object.getBounds(object.base()), ground);
}

QImage GpuDisplayObjectUtil::copyAsBitmapData(const QRectF& areaOfStage, QColor ground) {
    rt::Screen& screen = rt::Screen::current();
    const QImage shown = screen.pictureOf(*screen.stage(), areaOfStage);
    return rt::drawnImage(areaOfStage.width(), areaOfStage.height(), [&](QPainter& painter) {
        painter.fillRect(painter.viewport(), ground);
        painter.drawImage(0, 0, shown);
    });
}

qint64 GpuDisplayObjectUtil::countColoredPixels(const QImage& picture) {
    // Premultiplying scales each colour by its alpha, which is the same as laying it on black: a
    // fully transparent white pixel becomes 0 and is not counted.
    const QImage onBlack = picture.convertToFormat(QImage::Format_ARGB32_Premultiplied);
    const auto* first = reinterpret_cast<const QRgb*>(onBlack.constBits());
    const QRgb* const end = first + qsizetype(onBlack.width()) * onBlack.height();
    qint64 count = 0;
    // The mask leaves out the alpha, so an opaque black pixel does not count either.
    for (const QRgb* pixel = first; pixel != end; ++pixel)
        count += (*pixel & RGB_MASK) != 0;
    return count;
}

}  // namespace orvel
