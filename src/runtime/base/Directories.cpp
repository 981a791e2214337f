/*
 * Decides where the program's files lie and turns addresses into paths there. The roots kept by
 * setDirectories take the place of the system's locations, and directoryPath looks at them on each
 * call, so a change holds from the next call on. localFile sends relative addresses through
 * pathInside, which keeps them below the application's folder. writeFile and freeSpace take a path
 * as it is and ask for no root.
 */
#include "runtime/base/Directories.h"

#include "runtime/base/Error.h"
#include "runtime/base/Logger.h"

#include <QCoreApplication>
#include <QDir>
#include <QFileInfo>
#include <QSaveFile>
#include <QStandardPaths>
#include <QTemporaryDir>
#include <QUrl>

#include <filesystem>
#include <memory>

namespace rt {

namespace {

struct Roots {
    QString application;
    QString writable;
    std::unique_ptr<QTemporaryDir> temporary;
};

Roots& roots() {
    static Roots instance;
    return instance;
}

QString standardPath(Directory directory) {
    switch (directory) {
        case Directory::ApplicationStorage:
            return QStandardPaths::writableLocation(QStandardPaths::AppDataLocation);
        case Directory::Desktop:
            return QStandardPaths::writableLocation(QStandardPaths::DesktopLocation);
        case Directory::Document:
            return QStandardPaths::writableLocation(QStandardPaths::DocumentsLocation);
        case Directory::Cache:
            return QStandardPaths::writableLocation(QStandardPaths::CacheLocation);
        // Only User gets here, since directoryPath answers Application and Temporary itself.
        default:
            return QDir::homePath();
    }
}

// Indexed by the value of Directory, so the order must be that of the enum. The empty names stand
// for Application and Temporary, which never reach this table.
const char* const folderNames[] = {"", "storage", "desktop", "documents", "home", "cache", ""};

}  // namespace

void setDirectories(const QString& application, const QString& writable) {
    const auto absolute = [](const QString& path) {
        // QDir takes an empty path for the current directory, so empty has to stay empty to mean
        // the system's place.
        return path.isEmpty() ? QString() : QDir(path).absolutePath();
    };
    roots().application = absolute(application);
    roots().writable = absolute(writable);
    // QTemporaryDir deletes its directory here; the next request for Temporary makes a new one.
    roots().temporary.reset();
}

QString directoryPath(Directory directory) {
    Roots& all = roots();
    if (directory == Directory::Application)
        return all.application.isEmpty() ? QCoreApplication::applicationDirPath() + "/app"
                                         : all.application;
    if (directory == Directory::Temporary) {
        if (!all.temporary) all.temporary = std::make_unique<QTemporaryDir>();
        return all.temporary->path();
    }
    const QString path = all.writable.isEmpty() ? standardPath(directory)
                                                : all.writable + "/" + folderNames[int(directory)];
    QDir().mkpath(path);
    return path;
}

QString pathInside(const QString& folder, const QString& path) {
    // cleanPath resolves ".." in the text alone, so the file need not exist. With the folder
    // "/data/app", "../app2/x" becomes "/data/app2/x", which only the slash in the comparison
    // below tells from a path inside. The folder itself must come clean and without a slash at its
    // end.
    const QString file = QDir::cleanPath(folder + "/" + path);
    const bool isInside = file == folder || file.startsWith(folder + "/");
    return isInside ? file : QString();
}

QString localFile(const QString& address) {
    if (address.startsWith("file:")) return QUrl(address).toLocalFile();
    if (address.startsWith("/")) return address;
    const bool isAppUrl = address.startsWith("app:");
    if (!isAppUrl && address.contains("://")) return {};

    // "app:/a.png?v=2" loses its query and then the four signs of "app:"; the slash that is left
    // doubles the one in pathInside, and cleanPath merges them.
    const QString path = address.section('?', 0, 0).mid(isAppUrl ? 4 : 0);
    return pathInside(directoryPath(Directory::Application), path);
}

bool writeFile(const QString& path, const QByteArray& content, Readers readers) {
    static const Logger log("files");
    QDir().mkpath(QFileInfo(path).absolutePath());
    // QSaveFile writes to a temporary file that commit() renames; without a commit the old file
    // stays. The permissions are narrowed before the content is written, so that it is at no time
    // readable by others.
    QSaveFile file(path);
    const bool isOpen =
        file.open(QIODevice::WriteOnly) &&
        (readers == Readers::Anybody || file.setPermissions(QFile::ReadOwner | QFile::WriteOwner));
    // commit() flushes too, but takes the file for good when that fails.
    if (isOpen && file.write(content) == content.size() && file.flush() && file.commit())
        return true;
    log.error("cannot write {0}: {1}", {path, file.errorString()});
    return false;
}

qint64 freeSpace(const QString& path) {
    // QStorageInfo looks the volume up in the list of mounts, which can lack it in a container.
    std::error_code error;
    const std::filesystem::space_info space = std::filesystem::space(path.toStdString(), error);
    return error ? 0 : qint64(space.available);
}

}  // namespace rt
