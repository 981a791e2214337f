#include "Files.h"

#include "Picture.h"
#include "runtime/base/Error.h"

#include <QDateTime>
#include <QDir>
#include <QDirIterator>
#include <QFile>
#include <QFileInfo>

namespace artc {

namespace {

bool isCurrent(const QFileInfo& source, const QFileInfo& copy) {
    return copy.exists() && copy.size() == source.size() &&
           copy.lastModified() >= source.lastModified();
}

void copyFile(const QString& source, const QString& copy) {
    QFile content(source);
    if (!content.open(QIODevice::ReadOnly)) throw rt::Error("cannot read " + source);
    save(copy, content.readAll());
}

QStringList lastList(const QString& listFile) {
    QFile list(listFile);
    if (!list.open(QIODevice::ReadOnly)) return {};
    return QString::fromUtf8(list.readAll()).split('\n', Qt::SkipEmptyParts);
}

}  // namespace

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
        if (!isCurrent(entries.fileInfo(), QFileInfo(copy))) copyFile(path, copy);
    }
    for (const QString& name : lastList(listFile))
        if (!files.contains(name)) QFile::remove(target + '/' + name);
    save(listFile, files.join('\n').toUtf8());
    return paths;
}

}  // namespace artc
