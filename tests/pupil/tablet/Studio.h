#pragma once

#include "pupil/tablet/Tablet.h"
#include "runtime/display/Screen.h"

#include <QOffscreenSurface>
#include <QOpenGLContext>

namespace scripted {

/// A tablet for programs that are no tests: with a clock and a screen of its own, which is drawn
/// without a window and so can have any size.
class Studio {
public:
    /// Throws rt::Error when there is no OpenGL.
    explicit Studio(QSize pixels, quint32 seed = 1);

    Tablet& tablet() { return _tablet; }

    /// "1024x768"; empty for anything else.
    static QSize sizeOf(const QString& text);

private:
    QOffscreenSurface _surface;
    QOpenGLContext _context;
    rt::ManualClock _clock;
    rt::Screen _screen;
    Tablet _tablet;
};

}  // namespace scripted
