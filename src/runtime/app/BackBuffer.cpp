/*
 * Shows a part of the back buffer through a GLX extension; show() may be called only where
 * canShowParts() is true.
 */
#include "runtime/app/BackBuffer.h"

#include <QByteArray>
#include <QList>

// Last, for the macros of X11.
#include <GL/glx.h>

namespace rt::backBuffer {

bool canShowParts() {
    const GLXContext context = glXGetCurrentContext();
    if (!context) return false;
    int screen = 0;
    glXQueryContext(glXGetCurrentDisplay(), context, GLX_SCREEN, &screen);
    const QByteArray extensions = glXQueryExtensionsString(glXGetCurrentDisplay(), screen);
    // Split, so that only the whole name matches.
    return extensions.split(' ').contains("GLX_MESA_copy_sub_buffer");
}

void show(const QRect& area, int windowHeight) {
    static const auto copy = reinterpret_cast<PFNGLXCOPYSUBBUFFERMESAPROC>(
        glXGetProcAddress(reinterpret_cast<const GLubyte*>("glXCopySubBufferMESA")));
    // GLX counts from the bottom: y 10 and height 20 in a window of 100 give 70.
    copy(glXGetCurrentDisplay(), glXGetCurrentDrawable(), area.x(),
         windowHeight - area.y() - area.height(), area.width(), area.height());
}

}  // namespace rt::backBuffer
