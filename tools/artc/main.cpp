// Turns the sources in art/ into the pictures, animations and sounds that the app loads.

#include "Atlas.h"
#include "Files.h"
#include "Picture.h"
#include "Template.h"
#include "runtime/base/Error.h"

#include <QCommandLineParser>
#include <QGuiApplication>

#include <cstdio>

namespace {

using namespace artc;

/// What the build system needs to know to run the same command again when one of them changes.
void writeDependencies(const QString& file, const QString& target, QStringList sources) {
    for (QString& source : sources)
        source.replace(' ', "\\ ");
    save(file, (target + ": " + sources.join(" \\\n ") + '\n').toUtf8());
}

void run(const QCommandLineParser& options) {
    const QStringList arguments = options.positionalArguments();
    if (arguments.size() != 3) throw rt::Error("three arguments are needed, see --help");
    const QString kind = arguments[0], source = arguments[1], target = arguments[2];
    const int scale = options.value("scale").toInt();

    QStringList used;
    if (kind == "files") {
        used = copyFolder(source, target, options.value("list"));
    } else {
        Template sources(options.value("art"));
        if (kind == "picture") {
            save(target, draw(sources.fill(source), scale));
        } else if (kind == "atlas") {
            const Atlas atlas = packAtlas(sources, source, scale);
            save(target + ".png", atlas.sheet);
            save(target + ".xml", atlas.description);
        } else {
            throw rt::Error("unknown kind " + kind);
        }
        used = sources.usedFiles() + QStringList(source);
    }
    if (options.isSet("depfile"))
        writeDependencies(options.value("depfile"), options.value("output"), used);
}

}  // namespace

int main(int argc, char* argv[]) {
    qputenv("QT_QPA_PLATFORM", "offscreen");
    // What Qt has to say of the machine's sessions does not matter here.
    qInstallMessageHandler([](QtMsgType, const QMessageLogContext&, const QString&) {});
    const QGuiApplication application(argc, argv);
    QCommandLineParser options;
    options.addHelpOption();
    options.addPositionalArgument("kind", "picture, atlas or files");
    options.addPositionalArgument("source", "the drawing or the folder");
    options.addPositionalArgument("target",
                                  "the file or folder to write; atlas: without extension");
    options.addOptions({{"art", "folder of the palette and the components", "folder", "."},
                        {"scale", "pixels for each unit of a drawing", "factor", "1"},
                        {"list", "files: remembers what was copied", "file"},
                        {"depfile", "where to write what was read", "file"},
                        {"output", "the output that the depfile speaks of", "file"}});
    options.process(application);
    try {
        run(options);
    } catch (const rt::Error& error) {
        std::fprintf(stderr, "%s\n", qPrintable(error.message()));
        return 1;
    }
    return 0;
}
