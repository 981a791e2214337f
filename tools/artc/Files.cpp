#include "Files.h"

#include "runtime/base/Error.h"

#include <QDir>
#include <QDirIterator>
#include <QFile>
#include <QFileInfo>
#include <QSaveFile>

namespace artc {

namespace {

QStringList lastList(const QString& listFile) {
    if (!QFile::exists(listFile)) return {};
    return QString::fromUtf8(read(listFile)).split('\n', Qt::SkipEmptyParts);
}

}  // namespace

QByteArray read(const QString& file) {
    QFile source(file);
    if (!source.open(QIODevice::ReadOnly)) throw rt::Error("cannot read " + file);
    return source.readAll();
}

void save(const QString& file, const QByteArray& content) {
    QDir().mkpath(QFileInfo(file).path());
    QSaveFile target(file);
    if (!target.open(QIODevice::WriteOnly) || target.write(content) != content.size() ||
        !target.commit())
        throw rt::Error("cannot write " + file + ": " + target.errorString());
}

QStringList copyFolder(const QString& folder, const QString& target, const QString& listFile) {
    QStringList paths{folder};
    QStringList files;
    QDirIterator entries(folder, QDir::AllEntries | QDir::Hidden | QDir::NoDotAndDotDot,
                         QDirIterator::Subdirectories);
    while (entries.hasNext()) {
        const QString path = entries.next();
        paths += path;
        if (entries.fileInfo().isDir()) continue;
        const QString name = QDir(folder).relativeFilePath(path);
        files += name;
        const QString copy = target + '/' + name;
        const QByteArray content = read(path);
        if (!QFile::exists(copy) || read(copy) != content) save(copy, content);
    }
    for (const QString& name : lastList(listFile))
        if (!files.contains(name)) QFile::remove(target + '/' + name);
    save(listFile, files.join('\n').toUtf8());
    return paths;
}

}  // namespace artc
