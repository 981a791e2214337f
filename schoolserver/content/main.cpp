/*
 * Builds the school's curriculum from a folder of lessons and writes it out. main() checks the two
 * folder arguments inside runTool(), and publish() then builds the curriculum, publishes it
 * through one Output and saves it as curriculum.json. The same Studio serves both building and
 * publishing.
 */
#include "schoolserver/content/Lessons.h"
#include "schoolserver/content/Publisher.h"
#include "tools/artc/Files.h"
#include "tools/artc/Tool.h"

#include <QDir>

namespace {

void publish(const QString& art, const QString& data, const QString& target) {
    const QString list = target + "/files.stamp";
    school::Studio studio(art, data);
    const rt::Value curriculum = school::writeCurriculum(studio);
    artc::Output output(target + "/files", list);
    school::Publisher(studio, output).publish(school::Curriculum::of(curriculum));
    output.write();
    artc::save(target + "/curriculum.json", curriculum.toJson());
    // The dependencies are written for files.stamp and name the data folder and the components of
    // the art.
    artc::writeDependencies(list + ".d", list, {data, art + "/components"});
}

}  // namespace

int main(int argc, char** argv) {
    QCommandLineParser options;
    options.addPositionalArgument("data", "the folder of the school's lessons");
    options.addPositionalArgument("target", "gets curriculum.json and the folder files");
    options.addOption({"art", "folder of the palette and the components", "folder", "art"});
    return artc::runTool(argc, argv, options, [&] {
        const QStringList folders = options.positionalArguments();
        if (folders.size() != 2) throw rt::Error("data and target are needed, see --help");
        publish(options.value("art"), QDir(folders[0]).absolutePath(), folders[1]);
    });
}
