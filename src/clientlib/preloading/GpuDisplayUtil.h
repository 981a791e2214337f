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

    /// A picture of the object as it is drawn in its own coordinates.
    static QImage copyAsBitmapData(rt::DisplayObject& displayObject,
                                   bool transparentBackground = true,
                                   quint32 backgroundColor = 0xCCCCCC);
};
