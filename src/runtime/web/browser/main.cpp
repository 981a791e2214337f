#include "runtime/base/Heap.h"
#include "runtime/web/browser/Browser.h"

#include <QApplication>

#include <unistd.h>

int main(int argc, char** argv) {
    qputenv("QT_QPA_PLATFORM", "offscreen");
    qputenv("QT_QUICK_BACKEND", "software");
    qputenv("QTWEBENGINE_CHROMIUM_FLAGS",
            "--disable-gpu --no-unsandboxed-zygote --enable-low-end-device-mode");
    // With a display Qt would load an OpenGL driver that nothing here draws with.
    qunsetenv("DISPLAY");
    // The app counts in pixels, and tells the zoom.
    qputenv("QT_ENABLE_HIGHDPI_SCALING", "0");
    qunsetenv("QT_SCALE_FACTOR");
    // The sandbox refuses to start as root.
    if (geteuid() == 0)
        qputenv("QTWEBENGINE_DISABLE_SANDBOX", "1");
    else
        qunsetenv("QTWEBENGINE_DISABLE_SANDBOX");

    rt::returnLargeBlocksAtOnce();
    QApplication application(argc, argv);
    Browser browser;
    return application.exec();
}
