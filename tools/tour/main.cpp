#include "Gallery.h"
#include "Lobby.h"
#include "Tour.h"
#include "runtime/app/Window.h"
#include "runtime/base/Directories.h"
#include "runtime/base/Error.h"
#include "runtime/base/Logger.h"

#include <QCommandLineParser>
#include <QDir>
#include <QGuiApplication>
#include <QTemporaryDir>

#include <cstdio>

int main(int argc, char** argv) {
    QGuiApplication application(argc, argv);
    QCommandLineParser options;
    options.addOption({"size", "The window's width and height in pixels.", "WxH", "1024x768"});
    options.addPositionalArgument("folder", "Where the pictures go.");
    options.addPositionalArgument("screens", "All when none is named.", "[SCREEN…]");
    options.addHelpOption();
    options.process(application);
    const QStringList arguments = options.positionalArguments();
    const QStringList sides = options.value("size").split('x');
    const QSize size(sides.first().toInt(), sides.last().toInt());
    if (arguments.isEmpty() || size.isEmpty()) options.showHelp(2);

    rt::Logger::setLevel(rt::LogLevel::Error);
    const QTemporaryDir storage;
    rt::setDirectories(APP_FILES, storage.path());
    QDir().mkpath(arguments.first());
    Tour tour(arguments.first(), arguments.mid(1));
    try {
        rt::Screen screen(size);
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
