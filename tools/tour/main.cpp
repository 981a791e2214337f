#include "Gallery.h"
#include "Lobby.h"
#include "Tour.h"

#include "runtime/app/Window.h"
#include "runtime/base/Directories.h"
#include "runtime/base/Error.h"
#include "runtime/base/Logger.h"

#include <QDir>
#include <QGuiApplication>
#include <QTemporaryDir>

#include <cstdio>

int main(int argc, char** argv) {
    QGuiApplication application(argc, argv);
    const QStringList arguments = application.arguments();
    if (arguments.size() < 2) {
        std::fprintf(stderr, "usage: kidora-tour FOLDER [SCREEN…]\n");
        return 2;
    }
    rt::Logger::setLevel(rt::LogLevel::Error);
    const QTemporaryDir storage;
    rt::setDirectories(APP_FILES, storage.path());
    QDir().mkpath(arguments[1]);
    Tour tour(arguments[1], arguments.mid(2));
    try {
        rt::Screen screen({1024, 768});
        rt::Window window(screen, "Kidora");
        window.show();
        visitGallery(tour);
        if (tour.goesOn()) visitApp(tour);
    } catch (const rt::Error& error) {
        std::fprintf(stderr, "the tour stopped: %s\n", qPrintable(error.message()));
        return 1;
    }
    return 0;
}
