/*
 * Reads the folder, the beginnings of names and the options, runs the tour and turns its outcome
 * into the exit code: 0 when it went well, 1 when it failed or stopped with an error, 2 for wrong
 * arguments.
 */
#include "pupil/tablet/Studio.h"
#include "tour/Tour.h"

#include <QCommandLineParser>
#include <QGuiApplication>

#include <cstdio>

int main(int argc, char** argv) {
    // A level that the caller has set is kept.
    if (qEnvironmentVariableIsEmpty("KIDORA_LOG")) qputenv("KIDORA_LOG", "error");
    QGuiApplication application(argc, argv);
    QCommandLineParser options;
    options.addOption({"size", "The screen's width and height in pixels.", "WxH", "1024x768"});
    options.addOption({"frames", "Draws every frame, and checks that it is right and needed."});
    options.addPositionalArgument("folder", "Where the pictures go.");
    options.addPositionalArgument("names", "How their names begin; all when none.", "[NAME…]");
    options.addHelpOption();
    options.process(application);
    const QStringList arguments = options.positionalArguments();
    const QSize size = scripted::Studio::sizeOf(options.value("size"));
    // showHelp() ends the program, so first() below has a folder to return. A size with a side of
    // 0 or less counts as empty.
    if (arguments.isEmpty() || size.isEmpty()) options.showHelp(2);

    try {
        Tour tour(arguments.first(), arguments.mid(1), size);
        tour.checksFrames = options.isSet("frames");
        return tour.run() ? 0 : 1;
    } catch (const rt::Error& error) {
        std::fprintf(stderr, "the tour stopped: %s\n", qPrintable(error.message()));
        return 1;
    }
}
