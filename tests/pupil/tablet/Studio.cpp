/*
 * Sets up OpenGL on an offscreen surface and gives it to the screen that the tablet shows on.
 */
#include "pupil/tablet/Studio.h"

#include "runtime/display/CutoutGpu.h"

namespace scripted {

Studio::Studio(QSize pixels, quint32 seed) : _screen(pixels), _tablet(_clock, seed) {
    _surface.create();
    if (!_context.create() || !_context.makeCurrent(&_surface))
        throw rt::Error("no OpenGL here; run this through tools/with-display");
    // This comes last because it needs the context to be current.
    _screen.setGpu(rt::CutoutGpu::ifSoftware(rt::createOpenGlGpu()));
}

QSize Studio::sizeOf(const QString& text) {
    // A text without an x gives 0 for the height, and so an empty size.
    return {text.section('x', 0, 0).toInt(), text.section('x', 1).toInt()};
}

}  // namespace scripted
