#include "schoolserver/server/Files.h"

#include "runtime/base/Directories.h"

#include <QCryptographicHash>
#include <QDir>
#include <QFile>
#include <QFileInfo>
#include <QRegularExpression>

namespace school {

namespace {

/// The names under which a path may lie on the disk. A page needs no ".html", a folder shows its
/// index, and a file for one version of the app ("vorizeviz_1.0.5.json") may be the one for all
/// ("vorizeviz.json").
QStringList candidates(const QString& path) {
    static const QRegularExpression version("_\\d+(\\.\\d+)*(?=\\.json$)");
    QString forAllVersions = path;
    forAllVersions.remove(version);
    return {path, path + ".html", path + "index.html", forAllVersions};
}

bool leavesFolder(const QString& path) {
    return path.split('/').contains("..");
}

}  // namespace

Files::Files(QString schoolFolder, QString ownFolder)
    : _schoolFolder(std::move(schoolFolder)), _ownFolder(std::move(ownFolder)) {}

QString Files::find(const QString& path) const {
    if (leavesFolder(path)) return {};
    for (const QString& folder : {_ownFolder, _schoolFolder})
        for (const QString& name : candidates(path))
            if (QFileInfo(folder + name).isFile()) return folder + name;
    return {};
}

std::optional<QByteArray> Files::read(const QString& path) const {
    QFile file(find(path));
    if (file.fileName().isEmpty() || !file.open(QIODevice::ReadOnly)) return {};
    return file.readAll();
}

QString Files::md5(const QString& path) {
    const QString name = find(path);
    if (name.isEmpty()) return {};
    Digest& digest = _digests[name];
    const QDateTime modified = QFileInfo(name).lastModified();
    if (digest.modified != modified) {
        const QByteArray content = read(path).value_or(QByteArray());
        digest = {modified, QCryptographicHash::hash(content, QCryptographicHash::Md5).toHex()};
    }
    return digest.md5;
}

bool Files::put(const QString& path, const QByteArray& content) {
    if (leavesFolder(path)) return false;
    _digests.remove(_ownFolder + path);
    return rt::writeFile(_ownFolder + path, content);
}

QString Files::keepWork(const QString& passportId, const QByteArray& content, const QString& type) {
    const QString name = QCryptographicHash::hash(content, QCryptographicHash::Md5).toHex();
    const QString path = "/ugcasset/" + passportId + "/" + name + "." + type;
    return put(path, content) ? path : QString();
}

QByteArray Files::contentType(const QString& path) {
    static const QHash<QString, QByteArray> types{{"json", "application/json"},
                                                  {"conf", "application/json"},
                                                  {"png", "image/png"},
                                                  {"jpg", "image/jpeg"},
                                                  {"mp4", "video/mp4"},
                                                  {"mp3", "audio/mpeg"},
                                                  {"zip", "application/zip"},
                                                  {"xml", "text/xml"},
                                                  {"txt", "text/plain"},
                                                  {"html", "text/html"},
                                                  {"css", "text/css"},
                                                  {"wav", "audio/wav"},
                                                  {"", "text/html"}};
    return types.value(QFileInfo(path).suffix(), "application/octet-stream");
}

QString packagePath(int packageId, int scale) {
    return QString("/resources/package-output/%1_%2x.zip").arg(packageId).arg(scale);
}

QString bookPath(int bookId, int scale) {
    return QString("/resources/library-package-output/%1_%2x.bin").arg(bookId).arg(scale);
}

}  // namespace school
