// Turns the sources in art/ into the pictures, animations, sounds and layouts that the app loads.

#include "runtime/base/Value.h"
#include "tools/artc/ArtTree.h"
#include "tools/artc/Files.h"
#include "tools/artc/Picture.h"
#include "tools/artc/Tool.h"

#include <QFile>

namespace {

using namespace artc;

// The shipped files and the art both go into one output, which is written only after everything
// has been planned. The dependencies come last, so a failure before them leaves them as they were.
void makeApp(const QCommandLineParser& options, const QString& files, const QString& target) {
    const QString art = options.value("art");
    const QString list = options.value("list");
    Output output(target, list);
    output.addFolder(files);
    ArtTree(art, output).plan();
    output.write();
    writeDependencies(list + ".d", list, {art, files});
}

void makePicture(const QCommandLineParser& options, const QString& source, const QString& target) {
    Names names;
    // Only the first '=' divides, so sum=a=b gives the name sum the value a=b.
    for (const QString& pair : options.values("let"))
        names[pair.section('=', 0, 0)] = pair.section('=', 1);
    const Template sources(options.value("art"));
    // variants() returns at least the plain variant, so front() exists. A source with several
    // variants is drawn as its first; the names from the command line are put in again afterwards,
    // as they win over those of the variant.
    Names all = sources.variants(source, {{}, names}).front().names;
    all.insert(names);
    const Work picture = pictureWork(sources.fill(source, all), options.value("scale").toDouble());
    const QByteArray png = blaming(source, picture).make();
    // What is built from the picture need not be built again.
    if (!QFile::exists(target) || read(target) != png) save(target, png);
}

/// By the reader that the app has.
void checkJson(const QString& file) {
    // The value is thrown away; only the error for a bad file counts.
    within(file, [&] { return rt::Value::fromJson(read(file)); });
}

void run(const QCommandLineParser& options) {
    const QStringList arguments = options.positionalArguments();
    if (arguments.size() == 2 && arguments[0] == "json") return checkJson(arguments[1]);
    // With a wrong number of arguments the kind stays empty and ends in the complaint below, as
    // does app without its list.
    const QString kind = arguments.size() == 3 ? arguments[0] : QString();
    if (kind == "app" && options.isSet("list"))
        makeApp(options, arguments[1], arguments[2]);
    else if (kind == "picture")
        makePicture(options, arguments[1], arguments[2]);
    else
        throw rt::Error("kind, source and target are needed, see --help");
}

}  // namespace

int main(int argc, char* argv[]) {
    // The options must be complete before runTool(), which parses them and only then calls run().
    QCommandLineParser options;
    options.addPositionalArgument("kind", "app: all the art; picture: one drawing; json: a check");
    options.addPositionalArgument(
        "source", "the files that are shipped as they are; the drawing; the JSON file");
    options.addPositionalArgument("target", "the folder to fill; the PNG file");
    options.addOptions({{"art", "folder of the palette and the components", "folder", "."},
                        {"list", "app: remembers what was made (needed)", "file"},
                        {"scale", "picture: pixels for each unit", "factor", "1"},
                        {"let", "picture: a name of its variant", "name=value"}});
    return runTool(argc, argv, options, [&] { run(options); });
}
