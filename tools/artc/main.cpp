// Turns the sources in art/ into the pictures, animations and sounds that the app loads.

#include "Atlas.h"
#include "Files.h"
#include "Picture.h"
#include "Skeleton.h"
#include "Sound.h"
#include "Template.h"
#include "runtime/base/Error.h"

#include <QCommandLineParser>
#include <QFileInfo>
#include <QGuiApplication>
#include <QMap>

#include <cstdio>

namespace {

using namespace artc;

struct Task {
    QString source;
    QString target;
    QString art;
    QString list;
    int scale;
};

// Each gives the files and folders that its result depends on.

QStringList makePicture(const Task& task) {
    Template sources(task.art);
    save(task.target, toPng(draw(sources.fill(task.source), task.scale)));
    return sources.usedFiles();
}

QStringList makeAtlas(const Task& task) {
    Template sources(task.art);
    const Atlas atlas = packAtlas(sources, task.source, task.scale);
    save(task.target + ".png", toPng(atlas.sheet));
    save(task.target + ".xml", atlas.description);
    return sources.usedFiles() + QStringList(task.source);
}

QStringList makeSkeleton(const Task& task) {
    Template sources(task.art);
    save(task.target, packSkeleton(sources, task.source, task.scale));
    return sources.usedFiles() +
           QStringList{task.source, task.source + "/parts", task.source + "/skeleton.xml"};
}

QStringList makeSound(const Task& task) {
    const QString instruments = QFileInfo(task.source).path() + "/instruments.txt";
    save(task.target, toMp3(play(read(task.source), read(instruments))));
    return {task.source, instruments};
}

QStringList copyFiles(const Task& task) {
    return copyFolder(task.source, task.target, task.list);
}

const QMap<QString, QStringList (*)(const Task&)> KINDS{{"picture", makePicture},
                                                        {"atlas", makeAtlas},
                                                        {"skeleton", makeSkeleton},
                                                        {"sound", makeSound},
                                                        {"files", copyFiles}};

/// Tells the build system what must run the same command again when it changes.
void writeDependencies(const QString& file, const QString& output, QStringList sources) {
    sources.replaceInStrings(" ", "\\ ");
    save(file, (output + ": " + sources.join(" \\\n ") + '\n').toUtf8());
}

void run(const QCommandLineParser& options) {
    const QStringList arguments = options.positionalArguments();
    if (arguments.size() != 3 || !KINDS.contains(arguments[0]))
        throw rt::Error("kind, source and target are needed, see --help");
    const QStringList used =
        KINDS[arguments[0]]({arguments[1], arguments[2], options.value("art"),
                             options.value("list"), options.value("scale").toInt()});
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
    options.addPositionalArgument("kind", QStringList(KINDS.keys()).join(", "));
    options.addPositionalArgument("source", "the file or the folder to read");
    options.addPositionalArgument("target", "what to write; atlas: without extension");
    options.addOptions({{"art", "folder of the palette and the components", "folder", "."},
                        {"scale", "pixels for each unit of a drawing", "factor", "1"},
                        {"list", "files: remembers what was copied", "file"},
                        {"depfile", "where to write what was read", "file"},
                        {"output", "the output that the depfile speaks of", "file"}});
    options.process(application);
    try {
        run(options);
    } catch (const rt::Error& error) {
        const QString source = options.positionalArguments().value(1);
        std::fprintf(stderr, "%s: %s\n", qPrintable(source), qPrintable(error.message()));
        return 1;
    }
    return 0;
}
