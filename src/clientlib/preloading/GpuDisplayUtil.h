#pragma once

#include "runtime/base/Value.h"
#include "runtime/display/DisplayObject.h"
#include "runtime/display/Juggler.h"

#include <QImage>

class GpuDisplayUtil {
public:
    /// Ends the use of an asset or a display object of any kind; none and plain values are ignored.
    /// Never fails. A sound stays as it is: whoever plays it holds it.
    static void dispose(const rt::Value& target);

    /// False when the frame clock holds it already.
    static bool addToJuggler(const std::shared_ptr<rt::Animatable>& animatable);
    /// False when the frame clock does not hold it.
    static bool removeFromJuggler(const std::shared_ptr<rt::Animatable>& animatable);

    /// The object as it is turned and scaled, from its own place on, over white. The factors make
    /// the picture larger or smaller but not the object; a size of 0 is the object's own.
    static QImage copyToBitmap(const rt::DisplayObject::Ptr& displayObject, double sclX = 1,
                               double sclY = 1, double width = 0, double height = 0);
    /// A picture of the object as it is drawn in its own coordinates.
    static QImage copyAsBitmapData(rt::DisplayObject& displayObject,
                                   bool transparentBackground = true,
                                   quint32 backgroundColor = 0xCCCCCC);
};
