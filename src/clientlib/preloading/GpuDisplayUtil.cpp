/*
 * Static helpers that release assets, put animations on the screen's frame clock or take them off,
 * and paint display objects into images. The clock helpers answer false when there is no screen,
 * while the two copy functions need a current screen to draw with.
 */
#include "clientlib/preloading/GpuDisplayUtil.h"

#include "runtime/base/Logger.h"
#include "runtime/display/Screen.h"
#include "runtime/media/Sound.h"

#include <QPainter>

void GpuDisplayUtil::dispose(const rt::Value& target) {
    const auto object = target.as<rt::SharedObject>();
    if (!object || target.as<rt::Sound>()) return;
    // An exception from the object ends here as a warning, so a caller that releases several
    // things gets through them all.
    try {
        object->dispose();
    } catch (const std::exception& error) {
        static const rt::Logger log("GpuDisplayUtil");
        log.warn("dispose: {0}", {error.what()});
    }
}

bool GpuDisplayUtil::addToJuggler(const std::shared_ptr<rt::Animatable>& animatable) {
    if (!animatable || !rt::Screen::exists()) return false;
    rt::Juggler& juggler = rt::Screen::current().juggler();
    if (juggler.contains(animatable.get())) return false;
    juggler.add(animatable);
    return true;
}

bool GpuDisplayUtil::removeFromJuggler(const std::shared_ptr<rt::Animatable>& animatable) {
    if (!animatable || !rt::Screen::exists()) return false;
    rt::Juggler& juggler = rt::Screen::current().juggler();
    if (!juggler.contains(animatable.get())) return false;
    juggler.remove(animatable);
    return true;
}

// With sclX 2 and width 0, an object 100 wide gives an image 200 wide, and the object fills at
// most the left 100 at its usual size; the rest stays white.
QImage GpuDisplayUtil::copyToBitmap(const rt::DisplayObject::Ptr& displayObject, double sclX,
                                    double sclY, double width, double height) {
    if (!displayObject) return {};
    const QRectF area(0, 0, width ? width : displayObject->width(),
                      height ? height : displayObject->height());
    QImage result(int(area.width() * sclX), int(area.height() * sclY), QImage::Format_ARGB32);
    if (result.isNull()) return result;
    result.fill(Qt::white);

    const QRectF bounds = displayObject->transformedBounds({});
    const rt::Matrix turn = displayObject->transformation();
    QPainter painter(&result);
    painter.setRenderHint(QPainter::SmoothPixmapTransform);
    // Set before the transform, so the clip is in pixels of the result and does not turn with the
    // object.
    painter.setClipRect(area);
    // The object's position is taken out of the translation; otherwise one standing at x 300 would
    // be drawn 300 pixels to the right, perhaps outside the image.
    painter.setTransform({turn.a, turn.b, turn.c, turn.d, turn.tx - displayObject->x(),
                          turn.ty - displayObject->y()});
    painter.drawImage(bounds.topLeft(), rt::Screen::current().pictureOf(*displayObject, bounds));
    return result;
}

QImage GpuDisplayUtil::copyAsBitmapData(rt::DisplayObject& displayObject,
                                        bool transparentBackground, quint32 backgroundColor) {
    const QRectF bounds = displayObject.transformedBounds({});
    QImage picture = rt::Screen::current().pictureOf(displayObject, bounds);
    if (transparentBackground || picture.isNull()) return picture;
    QPainter painter(&picture);
    // The fill goes behind the pixels already there. QColor ignores the alpha of a QRgb, so
    // 0xCCCCCC gives a solid grey.
    painter.setCompositionMode(QPainter::CompositionMode_DestinationOver);
    painter.fillRect(picture.rect(), QColor(QRgb(backgroundColor)));
    return picture;
}
