/*
 * Starts the app as one process: it sets the application's names and icon, lets an instance that
 * already runs take over the arguments, and otherwise opens a window and enters the event loop.
 * Errors of the runtime that reach main() end as a line on stderr and exit code 1.
 */
#include "app/KidoraStage.h"
#include "runtime/app/Application.h"
#include "runtime/app/SingleInstance.h"
#include "runtime/app/Window.h"
#include "runtime/base/Error.h"
#include "runtime/net/HttpClient.h"

#include <QGuiApplication>
#include <QIcon>
#include <QInputDevice>
#include <QScreen>

#include <cstdio>

namespace {

/// Empty, for the whole screen, on a tablet.
QSize windowSize() {
    const QList<const QInputDevice*> devices = QInputDevice::devices();
    const bool isTablet = std::ranges::any_of(devices, [](const QInputDevice* device) {
        return device->type() == QInputDevice::DeviceType::TouchScreen;
    });
    if (isTablet) return {};
    const QScreen* desktop = QGuiApplication::primaryScreen();
    // availableSize() counts in device-independent pixels, so the ratio turns it into real ones:
    // 1000 x 700 at ratio 2 is 2000 x 1400, and 1280 x 800 stays whole.
    return QSize(1280, 800).boundedTo(desktop->availableSize() * desktop->devicePixelRatio());
}

int run(QGuiApplication& application) {
    // A link that opens the app.
    const QStringList arguments = QGuiApplication::arguments().mid(1);
    rt::SingleInstance instance;
    // Comes before the screen and window, so a second start shows nothing.
    if (instance.handOver(arguments)) return 0;
    if (!arguments.isEmpty()) rt::application().keepForListener(arguments);

    rt::Screen screen(windowSize());
    rt::Window window(screen, QGuiApplication::applicationName());
    window.show();
    // Declared last and so destroyed first, while the screen it refers to still exists.
    const KidoraStage stage(screen);
    return application.exec();
}

}  // namespace

int main(int argc, char** argv) {
    QGuiApplication application(argc, argv);
    QGuiApplication::setApplicationName("Kidora");
    QGuiApplication::setDesktopFileName("kidora");
    QGuiApplication::setWindowIcon(QIcon(":/native/icon.png"));
    // The school server on a developer's machine has a certificate of its own.
    const QString authority = qEnvironmentVariable("KIDORA_AUTHORITY");
    if (!authority.isEmpty()) rt::trustCertificates(authority);
    try {
        return run(application);
    } catch (const rt::Error& error) {
        std::fprintf(stderr, "kidora: %s\n", qPrintable(error.message()));
        return 1;
    }
}
