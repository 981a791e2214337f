/*
 * Builds a temporary tablet whose "app" folder is at first a single link to the built files, and
 * points the runtime at it. Replacing a file turns the linked folders on its way into real ones,
 * so the built files stay as they are and are shared by all tests.
 */
#include "testing/AppFiles.h"

#include "runtime/base/Directories.h"
#include "runtime/base/Error.h"

#include <QDir>
#include <QFile>

namespace {

/// A link to a folder becomes a folder of links, so that one of its files can be another one.
void unfold(const QString& folder) {
    const QString shipped = QFile::symLinkTarget(folder);
    // Not a link, so the folder is a real one already and may hold replaced files that have to
    // stay.
    if (shipped.isEmpty()) return;
    // Removes the link only, not the folder behind it.
    QFile::remove(folder);
    QDir().mkpath(folder);
    for (const QString& name : QDir(shipped).entryList(QDir::AllEntries | QDir::NoDotAndDotDot))
        QFile::link(shipped + "/" + name, folder + "/" + name);
}

}  // namespace

AppFiles::AppFiles(const rt::Value& environment) {
    QFile file(APP_FILES "/configs/env-config.json");
    if (!file.open(QFile::ReadOnly)) throw rt::Error("the app's files are not built");
    const rt::Value shipped = rt::Value::fromJson(file.readAll());
    rt::Value section = shipped["env"]["ipad-production"];
    for (const auto& [name, value] : environment.members())
        section.set(name, value);

    // Has to come before replace(), which works its way down from this link.
    QFile::link(APP_FILES, _tablet.filePath("app"));
    rt::setDirectories(_tablet.filePath("app"), _tablet.path());
    replace("configs/env-config.json", shipped.toJson());
}

// The runtime lets go of the folder before _tablet, destroyed after this body, deletes it.
AppFiles::~AppFiles() {
    rt::setDirectories({}, {});
}

void AppFiles::replace(const QString& path, const QByteArray& content) {
    QString place = _tablet.filePath("app");
    // For "configs/env-config.json" this unfolds "app", then "app/configs", and ends with the
    // place of the file itself, which is not unfolded.
    for (const QString& name : path.split('/')) {
        unfold(place);
        place += "/" + name;
    }
    // The link has to go first, or writing could pass through it into the built file.
    QFile::remove(place);
    // A null content leaves the file out, while an empty one that is not null makes an empty file.
    if (!content.isNull()) rt::writeFile(place, content);
}
